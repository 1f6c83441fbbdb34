using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The face of the player whose things a machine shows: several may sit at one screen.</summary>
public sealed class UIHeroHead : Component
{
    public void UpdatePlayer(Player player) =>
        GetComponent<Image>().Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[player.Data.heroIndex]);
}

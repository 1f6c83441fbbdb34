using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The face of the player whose things a machine shows: several may sit at one screen.</summary>
public sealed class UIHeroHead : Component
{
    /// <summary>Two of them may play the same agent.</summary>
    public Label seat;

    public void UpdatePlayer(Player player)
    {
        GetComponent<Image>().Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[player.Data.heroIndex]);
        seat.Text = GameLogic.GameManager.Instance.IsLocalMultiPlay ? $"{player.PlayerIndex + 1}P" : "";
    }
}

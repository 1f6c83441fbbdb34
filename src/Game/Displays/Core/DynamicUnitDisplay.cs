using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The picture of something that a unit has put into the world.</summary>
public class DynamicUnitDisplay : DungeonUnitDisplay
{
    public new DynamicUnit Entity => base.Entity as DynamicUnit;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        Tween.RestartAll(GameObject);
        if (Entity?.Data is { } data && AllAudioCollection.Instance.dynamicUnit.TryGetValue(data.DataId, out var audio))
        {
            FmodPlayer.PlayEventOnObjOneShot(Position, GameObject, audio.start);
        }
    }
}

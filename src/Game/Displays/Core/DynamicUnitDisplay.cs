using GameLogic;

namespace Brindlex;

/// <summary>The picture of something that a unit has put into the world.</summary>
public class DynamicUnitDisplay : DungeonUnitDisplay<DynamicUnit>
{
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

/// <summary>The same for one kind of unit.</summary>
public abstract class DynamicUnitDisplay<TUnit> : DynamicUnitDisplay where TUnit : DungeonUnit
{
    public new TUnit Entity => base.Entity as TUnit;
}

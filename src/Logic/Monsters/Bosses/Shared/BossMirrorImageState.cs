using CustomEvents;

namespace GameLogic;

public class BossMirrorImageStateData : MonsterStateData
{
    [ActionRef] public string actionData;
    [Ref(typeof(MonsterDatabase))] public int mirrorImage;

    /// <summary>Seconds that an image lives; 0 until somebody destroys it.</summary>
    public FP existTime;

    public int num = 1;

    /// <summary>Where the boss and its images may stand, from the middle of the room; at least two.</summary>
    public LSVector2[] positions = [LSVector2.zero, LSVector2.zero];
}

/// <summary>The boss appears again in another place, and so do others that look like it.</summary>
public class BossMirrorImageState : MonsterState<BossMirrorImageStateData>
{
    /// <summary>All kinds of buffs.</summary>
    private const int everyType = -1;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.BuffContainer.ClearAllBuff(BuffClearLevel.Hard, everyType, true);
        PlayOnce(ConfigData.actionData, Scatter);
    }

    private void Scatter(FinalActionData action)
    {
        if (ConfigData.positions is not { Length: > 1 })
        {
            // Nothing to choose from; it must not stand there for ever.
            FSM.Think(true);
            return;
        }

        var free = new List<LSVector2>(ConfigData.positions);
        Owner.Position = TakePlace(free);
        FSM.ChangeStateTo(FSM.Data.spawn);
        Owner.InvokeEvent(default(ActorUpdateTransform));
        if (MonsterDatabase.Instance.Get(ConfigData.mirrorImage) is not { } data)
        {
            return;
        }

        for (var left = LSMath.Min(ConfigData.num, free.Count); left > 0; left--)
        {
            var image = Owner.SummonMinionByData(TakePlace(free), data, ConfigData.existTime, MinionType.MirrorImage, -1);
            image.IsApparentDeath = true;
            image.HideHPBar = true;
        }
    }

    private LSVector2 TakePlace(List<LSVector2> free)
    {
        var chosen = LSRandom.Range(0, free.Count);
        var place = free[chosen] + Owner.Scene.WorldOffset;
        free.RemoveAt(chosen);
        return place;
    }
}

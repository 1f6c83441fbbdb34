namespace GameLogic;

public class BuffImmuteDebuffData : SimpleBuffData;

/// <summary>Takes every debuff away and keeps them off until the owner enters another room.</summary>
public class BuffImmuteDebuff : SimpleBuff<BuffImmuteDebuffData>
{
    private readonly List<int> deBuffId = [];

    public override void OnStart()
    {
        base.OnStart();
        foreach (var (id, data) in BuffDatabase.Instance.objects)
        {
            if (data is SimpleBuffData { type: BuffType.Debuff })
            {
                deBuffId.Add(id);
                Container.RemoveBuffByID(id, true);
            }
        }

        Owner.immuneBuffs.AddRange(deBuffId);
    }

    public override void OnRemove()
    {
        LetGo();
        base.OnRemove();
    }

    /// <summary>At once: the air of the new room meets the owner in this very frame.</summary>
    public override void OnEnterScene(Scene oldScene, Scene newScene)
    {
        LetGo();
        RemoveSelf();
    }

    private void LetGo()
    {
        // One entry each: another buff may have put the same ids there.
        foreach (var id in deBuffId)
        {
            Owner.immuneBuffs.Remove(id);
        }

        deBuffId.Clear();
    }
}

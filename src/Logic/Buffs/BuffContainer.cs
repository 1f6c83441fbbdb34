using CustomEvents;

namespace GameLogic;

/// <summary>The buffs of one actor, in the order they came. How they are removed stands in BuffContainer.Removal.</summary>
public partial class BuffContainer(Actor owner) : ISaveable<List<BuffSaveData>>
{
    private readonly Dictionary<int, FP> buffProbability = [];
    private readonly List<SimpleBuff> buffList = [];

    /// <summary>Time stands still for the buffs.</summary>
    public bool Pause { get; set; }

    public Actor Owner { get; } = owner;

    /// <summary>Attaches a buff, unless chance or an immunity refuses it.</summary>
    public void AddBuff(int buffDataID, BuffExtraEnhance enhance, TransmitDamageData setDmg, bool sendChangeEvent)
    {
        // Drawn first and always, also for what is certain or not there: every client stays in step.
        var accepted = LSRandom.TestRandom(LSMath.Clamp01(Probability(buffDataID)));
        if (!accepted || BuffDatabase.Instance.Get(buffDataID) is not { } data || IsImmune(data, enhance))
        {
            return;
        }

        Attach(data, enhance, setDmg);
        if (sendChangeEvent)
        {
            SendBuffChangeEvent();
        }
    }

    public void OnUpdate(FP deltaTime)
    {
        if (Pause)
        {
            return;
        }

        for (var i = buffList.Count - 1; i >= 0; i--)
        {
            // A buff that goes may take others along.
            if (GetBuffAtIndex(i) is { ShouldBeDestroy: true } ended)
            {
                Remove(ended);
                SendBuffChangeEvent();
            }
            else
            {
                GetBuffAtIndex(i)?.OnUpdate(deltaTime);
            }
        }
    }

    public void OnEnterScene(Scene oldScene, Scene newScene)
    {
        for (var i = 0; i < buffList.Count; i++)
        {
            if (!buffList[i].ShouldBeDestroy)
            {
                buffList[i].OnEnterScene(oldScene, newScene);
            }
        }
    }

    /// <summary>Makes a buff more or less likely to take hold.</summary>
    public void ChangeBuffProbility(int id, FP probility) => buffProbability[id] = Probability(id) + probility;

    public List<SimpleBuff> GetAllBuff() => buffList;

    public SimpleBuff GetBuffAtIndex(int index) => index >= 0 && index < buffList.Count ? buffList[index] : null;

    /// <summary>All that is held of a buff, of a composed one every part.</summary>
    public List<SimpleBuff> GetBuffByID(int buffID) =>
        BuffDatabase.Instance.Get(buffID) is { } data ? buffList.FindAll(buff => data.ContainBuffID(buff.ConfigData.DataId)) : [];

    /// <summary>Whether anything of a buff is held.</summary>
    public bool Holds(int buffID) => First(buffID) != null;

    /// <summary>Attached once more, it would add nothing.</summary>
    public bool HoldsWhole(int buffID) => BuffDatabase.Instance.Get(buffID) is { } data
        && data.GetSimpleBuff().TrueForAll(part => buffList.Exists(held => !held.ShouldBeDestroy && held.ConfigData == part && held.IsWhole));

    public int StacksOf(int buffID) => First(buffID)?.StackNum ?? 0;

    public List<BuffSaveData> Save() => buffList.ConvertAll(static buff => buff.Save());

    /// <summary>What was held is held again: neither chance nor an immunity that came later takes it away.</summary>
    public void RestoreAfterStart(List<BuffSaveData> records)
    {
        foreach (var record in records ?? [])
        {
            LSRandom.TestRandom(FP.One);
            if (BuffDatabase.Instance.Get(record.id) is not { } data)
            {
                continue;
            }

            Attach(data, record.extraEnhance, default);
            foreach (var buff in GetBuffByID(record.id))
            {
                buff.RestoreAfterStart(record);
            }
        }

        SendBuffChangeEvent();
    }

    /// <summary>A player who goes on from a checkpoint is as strong as before only now: what its boons do is done in its name.</summary>
    public void TakeOverBoons()
    {
        foreach (var buff in buffList)
        {
            buff.SetDamageData = buff.ConfigData.type == BuffType.Buff ? Owner.GetTransmitDamage(false, false) : buff.SetDamageData;
        }
    }

    public void SendBuffChangeEvent() => Owner.InvokeEvent(new BuffContainerChanged { container = this });

    private SimpleBuff First(int buffID)
    {
        if (buffList.Count == 0 || BuffDatabase.Instance.Get(buffID) is not { } data)
        {
            return null;
        }

        foreach (var buff in buffList)
        {
            if (data.ContainBuffID(buff.ConfigData.DataId))
            {
                return buff;
            }
        }

        return null;
    }

    private FP Probability(int id) => buffProbability.GetValueOrDefault(id, FP.One);

    private bool IsImmune(BuffData data, BuffExtraEnhance enhance)
    {
        if (!Owner.immuneBuffs.Contains(data.DataId))
        {
            return data.DoImmune(Owner, enhance);
        }

        Owner.ShowFXOnBody(GameConfig.Instance.immuneOtherFX, true, Owner.Data.headPositionOffset, null, true);
        return true;
    }

    private void Attach(BuffData data, BuffExtraEnhance enhance, TransmitDamageData setDmg)
    {
        if (!enhance.notExecuteCallback)
        {
            Owner.OnAttachBuff(data.DataId);
        }

        foreach (var simple in data.GetSimpleBuff())
        {
            // A buff that has ended waits only to be dropped: what is added to it would be lost.
            var same = buffList.Find(held => !held.ShouldBeDestroy && IsSame(held.ConfigData, simple));
            if (same == null)
            {
                AddBuffDirectly(simple, setDmg, enhance);
            }
            else
            {
                StackBuff(same, simple, setDmg, enhance);
            }
        }
    }

    private void AddBuffDirectly(SimpleBuffData data, TransmitDamageData setDmg, BuffExtraEnhance enhance)
    {
        if (data.CreateEntity<SimpleBuff>() is not { } buff)
        {
            return;
        }

        buffList.Add(buff);
        buff.Container = this;
        buff.SetDamageData = setDmg;
        buff.ExtraEnhance = enhance;
        buff.OnStart();
    }

    private void StackBuff(SimpleBuff held, SimpleBuffData added, TransmitDamageData setDmg, BuffExtraEnhance enhance)
    {
        switch (added.stackType)
        {
            case BuffStackType.RefreshPrevious:
                held.ResetTime();
                held.OnRefreshPrevious();
                break;
            case BuffStackType.Stack:
                held.Stack();
                break;
            case BuffStackType.Replace:
                Remove(held);
                AddBuffDirectly(added, setDmg, enhance);
                break;
        }
    }

    /// <summary>The held buff says what counts as itself.</summary>
    private static bool IsSame(SimpleBuffData held, SimpleBuffData added) => held.uniqueType switch
    {
        BuffUniqueType.ByID => held.DataId == added.DataId,
        BuffUniqueType.ByScriptType => held.GetType() == added.GetType(),
        _ => false,
    };
}

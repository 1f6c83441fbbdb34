namespace GameLogic;

public partial class BuffContainer
{
    /// <summary>Removes one held buff for each that the id stands for.</summary>
    public void RemoveBuffByID(int buffID, bool sendChangeEvent)
    {
        if (BuffDatabase.Instance.Get(buffID) is not { } data)
        {
            return;
        }

        foreach (var simple in data.GetSimpleBuff())
        {
            if (buffList.Find(buff => buff.ConfigData.DataId == simple.DataId) is { } held)
            {
                Remove(held);
            }
        }

        Changed(sendChangeEvent);
    }

    public void RemoveBuffAtIndex(int index, bool sendChangeEvent)
    {
        if (GetBuffAtIndex(index) is { } buff)
        {
            Remove(buff);
            Changed(sendChangeEvent);
        }
    }

    /// <summary>Removes the buffs of exactly that class.</summary>
    public void RemoveBuffByType(Type type, bool sendChangeEvent) => RemoveLatest(int.MaxValue, buff => buff.GetType() == type, sendChangeEvent);

    /// <summary>Removes the latest buffs that the clear reaches.</summary>
    /// <param name="number">At most so many.</param>
    /// <param name="clearType">Bit set of the kinds: bit 0 buffs, bit 1 debuffs.</param>
    public void ClearBuff(int number, BuffClearLevel clearLevel, int clearType, bool sendChangeEvent)
    {
        // Nearly every hit asks this, of actors without a buff.
        if (buffList.Count > 0)
        {
            ClearHeldBuff(number, clearLevel, clearType, sendChangeEvent);
        }
        else
        {
            Changed(sendChangeEvent);
        }
    }

    private void ClearHeldBuff(int number, BuffClearLevel clearLevel, int clearType, bool sendChangeEvent) =>
        RemoveLatest(number, buff => buff.ConfigData.clearLevel <= clearLevel && MethodExtension.LayerInMask((int)buff.ConfigData.type, clearType), sendChangeEvent);

    public void ClearAllBuff(BuffClearLevel clearLevel, int clearType, bool sendChangeEvent) =>
        ClearBuff(int.MaxValue, clearLevel, clearType, sendChangeEvent);

    private void RemoveLatest(int number, Predicate<SimpleBuff> which, bool sendChangeEvent)
    {
        for (var i = buffList.Count - 1; i >= 0 && number > 0; i--)
        {
            // A buff that goes may take others along.
            if (i < buffList.Count && which(buffList[i]))
            {
                Remove(buffList[i]);
                number--;
            }
        }

        Changed(sendChangeEvent);
    }

    private void Remove(SimpleBuff buff)
    {
        buff.OnRemove();
        buffList.Remove(buff);
    }

    private void Changed(bool sendChangeEvent)
    {
        if (sendChangeEvent)
        {
            SendBuffChangeEvent();
        }
    }
}

/*
 * Changes a hero's hit points, energy, bombs and item slots. The setters of MaxHp and Bomb compare
 * clamped values before and after, and show the difference through Hint. A rise in Energy runs
 * through GainEnergy, which scales it, turns filled levels into choices of chips on Owner and
 * starts the countdown for them. AddItemSlot and ReduceItemSlot call Owner once for each slot, so
 * it must be set.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>Hit points, energy, bombs and item slots.</summary>
public partial class PlayerAttribute
{
    private const int maxItemSlots = 4;

    /// <summary>Raising the maximum heals by the raise.</summary>
    public override int MaxHp
    {
        get => maxHp;
        set
        {
            var before = ClampMaxHp;
            maxHp = value;
            var gain = ClampMaxHp - before;
            if (gain > 0)
            {
                Hint(gain, HintNumberType.MaxHp);
            }

            // From 100 to 120, a hero with 70 goes to 90. A lower maximum brings no gain, and Hp
            // is just set again.
            SetHp(Hp + LSMath.Max(gain, 0), false);
        }
    }

    /// <summary>Filled levels of energy owe the player a choice of chips each.</summary>
    public int Energy
    {
        get => LSMath.Clamp(energy, 0, limitMaxEnergy);
        set
        {
            value = LSMath.Clamp(value, 0, limitMaxEnergy);
            var before = Energy;
            if (value < before)
            {
                OVEvent.ViewLayerEvent.Invoke(default(OnEnergyValueChange));
                energy = value;
                Hint(value - before, HintNumberType.Energy);
                UnlockManager.Instance.OnEnergyChange(before, energy, Owner);
            }
            else if (value > before)
            {
                // The rise is scaled, so the result can differ from value: going from 10 to 14 at
                // a rate of 1.5 gives 16.
                GainEnergy(before, value - before);
            }
        }
    }

    public int Bomb
    {
        get => LSMath.Clamp(bomb, MinBomb, ClampMaxBomb);
        set
        {
            var before = Bomb;
            bomb = LSMath.Clamp(value, MinBomb, ClampMaxBomb);
            if (bomb != before)
            {
                Hint(bomb - before, HintNumberType.Bomb);
            }
        }
    }

    /// <summary>Without a word: the run has not begun.</summary>
    public void BeginWithoutBombs() => bomb = MinBomb;

    public int MaxBomb
    {
        get => maxBomb;
        set
        {
            maxBomb = value;
            // maxBomb is already new when Bomb compares, so bombs lost to a lower maximum show no
            // hint.
            Bomb = bomb;
        }
    }

    public int ClampMaxBomb => LSMath.Clamp(maxBomb, limitMinMaxBomb, limitMaxMaxBomb);

    public int ItemSlot
    {
        get => itemSlot;
        set => itemSlot = value;
    }

    /// <summary>Whether so much energy, with what he gains on it, brings him a choice of chips.</summary>
    public bool CheckChooseChip(int addEnergy) => GainOn(addEnergy) + Energy >= NextChip();

    public void AddItemSlot(int value)
    {
        // With 3 slots in place, a value of 2 adds 1.
        for (var left = LSMath.Min(value, maxItemSlots - itemSlot); left > 0; left--)
        {
            Owner.AddItemSlot();
        }
    }

    /// <summary>Removes slots from the end; what lay in them falls to the floor.</summary>
    public void ReduceItemSlot(int value)
    {
        for (var left = LSMath.Min(value, itemSlot); left > 0; left--)
        {
            // Relies on RemoveItemSlot to lower itemSlot, so that the next round meets the new
            // last slot.
            Owner.DropItem(itemSlot - 1, true);
            Owner.RemoveItemSlot();
        }
    }

    private void GainEnergy(int before, int rise)
    {
        var gain = GainOn(rise);
        extraEnergyNextTime = 0;
        // The cut to limitMaxEnergy comes before levels are paid, so energy above it is lost.
        energy = LSMath.Clamp(energy + gain, 0, limitMaxEnergy);
        Hint(gain, HintNumberType.Energy);
        UnlockManager.Instance.OnEnergyChange(before, energy, Owner);
        OVEvent.ViewLayerEvent.Invoke(default(OnEnergyValueChange));
        if (Owner == null)
        {
            return;
        }

        // A level that needs nothing would owe choices for ever.
        for (var need = NextChip(); need > 0 && energy >= need; need = NextChip())
        {
            // With 25 energy and needs of 10 and then 12, two choices are owed and 3 energy
            // remain.
            Owner.CurrentEnergyLevel = LSMath.Clamp(Owner.CurrentEnergyLevel + 1, 1, ChipSelectManager.Instance.MaxEnergyLevel);
            energy -= need;
            Owner.LeftChooseChipCount++;
        }

        Owner.CurrMaxChooseChipCount = Owner.LeftChooseChipCount;
        if (Owner.CurrMaxChooseChipCount > 0 && !Owner.IsTakingChip)
        {
            ChoiceProcessManager.Instance.AddChipSelectCountDown(Owner);
        }
    }

    /// <summary>
    /// The bonus is not multiplied: a rise of 4 at 1.5 with a bonus of 2 makes 8.
    /// </summary>
    private int GainOn(int rise) => LSMath.Whole((FP)rise * energyIncreateRate + extraEnergyNextTime);

    private int NextChip() => ChipSelectManager.Instance.GetCurrentMaxEnergyStackNum(Owner);
}

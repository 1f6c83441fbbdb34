/*
 * Three modifiers, each a settings record and a class tied to it by IConfiguredBy; DoWorkInternal
 * casts Data back to that record, so the pairs must match. AMBuff merges and AMDamageEnhance only
 * switches on, while AMClearBuff overwrites, so of several on the same damage the last wins.
 */
namespace GameLogic;

/// <summary>Adds buffs to the hit.</summary>
public class AMBuffData : AttackModifierData
{
    [Ref(typeof(BuffDatabase))] public int[] attachBuffs;
}

public class AMBuff : AttackModifier, IConfiguredBy<AMBuffData>
{
    protected override void DoWorkInternal(DamageData dmgData)
    {
        if (((AMBuffData)Data).attachBuffs is not { } added)
        {
            return;
        }

        // Builds a new array instead of writing to the old one, which DamageData.Clone shares
        // between copies. With [3, 5] present and [5, 7] added, the hit carries [3, 5, 7].
        var all = new List<int>(dmgData.attachBuffs ?? []);
        foreach (var id in added)
        {
            if (!all.Contains(id))
            {
                all.Add(id);
            }
        }

        dmgData.attachBuffs = [.. all];
    }
}

/// <summary>Makes the hit critical, clears shields or breaks chunks.</summary>
public class AMDamageEnhanceData : AttackModifierData
{
    public bool toCritical;
    public bool clearShield;
    public bool breakChunk;
}

public class AMDamageEnhance : AttackModifier, IConfiguredBy<AMDamageEnhanceData>
{
    protected override void DoWorkInternal(DamageData dmgData)
    {
        var data = (AMDamageEnhanceData)Data;
        // Or-ed, so that a false setting leaves on what was on.
        dmgData.IsCritical |= data.toCritical;
        dmgData.clearShield |= data.clearShield;
        dmgData.breakChunk |= data.breakChunk;
    }
}

/// <summary>Lets the hit clear buffs.</summary>
public class AMClearBuffData : AttackModifierData
{
    public BuffClearLevel clearLevel;
    /// <summary>
    /// -1 has all bits set: without a setting, no kind of buff is left out.
    /// </summary>
    public int buffTypeMask = -1;
}

public class AMClearBuff : AttackModifier, IConfiguredBy<AMClearBuffData>
{
    protected override void DoWorkInternal(DamageData dmgData)
    {
        var data = (AMClearBuffData)Data;
        dmgData.clearLevel = data.clearLevel;
        dmgData.buffTypeMask = data.buffTypeMask;
    }
}

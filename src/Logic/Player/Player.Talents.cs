using Brindlex.Table;

namespace GameLogic;

/// <summary>What the hero's talents tell each other.</summary>
public partial class Player
{
    /// <summary>What the weapon mastery and those who build on it share.</summary>
    public sealed class EffectWang
    {
        /// <summary>The mastery is on.</summary>
        public bool effectActive;

        /// <summary>What circles a monster has hit it and healed the hero.</summary>
        public Action onHitMonsterByCube;
    }

    public readonly EffectWang effectWang = new();

    /// <summary>The mode at good health.</summary>
    public bool InOutOfEnergyMode { get; set; }

    /// <summary>The hero's bombs seek enemies.</summary>
    public bool ZoeBombTraceMode { get; set; }

    /// <summary>The mode at bad health.</summary>
    public bool InRockMode { get; set; }

    /// <summary>Share of the damage that links with others spare the hero now.</summary>
    public FP MaxDmgImmFromAnne { get; private set; }

    /// <summary>Whole steps of an energy.</summary>
    public int GetEnergySteps(VoidArtifactType type, int energyForOne)
    {
        var kind = type is >= VoidArtifactType.Arms and <= VoidArtifactType.Explore ? (VoidArtifactEnergyType)type : VoidArtifactEnergyType.ArtifactEnergyCommon;
        return energyForOne == 0 ? 0 : GetVoidArtifactEnergy(kind) / energyForOne;
    }

    public void ShareLinkGuard(FP change)
    {
        MaxDmgImmFromAnne += change;
        Attr.receiveDamageRatio -= change;
    }

    public void RegainVitality(FP share)
    {
        if (Attr.Vitality < Attr.ClampMaxVitality)
        {
            Attr.AddVitality(LSMath.Whole(Attr.ClampMaxVitality * share), false, true);
        }
    }

    /// <summary>A line from this hero to another; nothing when the record is not that of a line.</summary>
    internal DUBuffLine DrawBuffLine(int id, Player target)
    {
        if (DynamicUnitDatabase.Instance.Get(id) is not DUBuffLineData)
        {
            return null;
        }

        var line = (DUBuffLine)SpawnDynamicUnit(id, BodyPosition, GetTransmitDamage(false, false));
        line.SetUnit(this, target);
        return line;
    }

    internal void EndBuffLine(DUBuffLine line)
    {
        if (line != null)
        {
            DungeonUnitManager.Destroy(line);
        }
    }
}

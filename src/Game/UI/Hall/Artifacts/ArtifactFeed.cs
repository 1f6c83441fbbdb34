using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using purchase;
using FeedKind = Brindlex.UI.PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState;

namespace Brindlex.UI;

/// <summary>What a relic is given: another relic, or one shard.</summary>
public readonly record struct Fodder(VoidArtifactValue Relic, int Shard)
{
    public int Exp => Relic != null ? Relic.GetArtifactExp()?.ProvideExp ?? 0 : ItemManager.Instance.GetItem(Shard).TargetID;
}

/// <summary>The places for what a relic is given, and what will become of it. The server decides when it is done.</summary>
public sealed class ArtifactFeed
{
    private readonly FeedKind kind;
    private readonly VoidArtifactData data;
    private readonly Fodder?[] places;

    public ArtifactFeed(VoidArtifactValue target, FeedKind kind)
    {
        (Target, this.kind, data) = (target, kind, target.GetArtifactData());
        places = new Fodder?[kind switch
        {
            FeedKind.LevelUp => BrindlexConfig.Instance.artifactLevelUpSlotCount,
            FeedKind.StepUp => NextStar?.CostSameStarNum ?? 0,
            FeedKind.AwakeUp => target.GetNextAwake()?.CostSameIDNum ?? 0,
            _ => 0,
        }];
    }

    public VoidArtifactValue Target { get; }

    public IReadOnlyList<Fodder?> Places => places;

    public int Free => Array.IndexOf(places, null);

    public int Count => places.Count(static place => place != null);

    public int AddedExp => places.Sum(static place => place?.Exp ?? 0);

    public IEnumerable<VoidArtifactValue> Relics => places.Where(static place => place?.Relic != null).Select(static place => place.Value.Relic);

    /// <summary>Shards by kind.</summary>
    public Dictionary<int, int> Shards => places.Where(static place => place is { Relic: null }).CountBy(static place => place.Value.Shard).ToDictionary();

    /// <summary>Where experience carries it with the stars that it has.</summary>
    public ArtifactGrowth Growth => Grown(0);

    /// <summary>Its stars allow no more levels than it will have.</summary>
    public bool IsAtCap => Growth.Level >= Target.GetMaxLevel();

    /// <summary>Experience that is left over although the next level would take less.</summary>
    public int Overflow
    {
        get
        {
            var cap = Target.GetMaxLevel();
            var next = VoidArtifactExpManager.Instance.GetItem(cap + 1, data.rarity, data.fodderType) ?? VoidArtifactExpManager.Instance.GetItem(cap, data.rarity, data.fodderType);
            return next == null ? 0 : Math.Max(0, Growth.Exp - next.CostExp);
        }
    }

    /// <summary>Experience for which the next star has no levels either.</summary>
    public int WastedByStar
    {
        get
        {
            var next = new VoidArtifactValue { id = Target.id, itemID = Target.itemID, startNum = Target.startNum + 1 };
            var growth = ArtifactGrowth.Of(Target.level, Target.exp + AddedExp, data.rarity, data.fodderType, int.MaxValue);
            var beyond = next.GetMaxLevel() + 1;
            return growth.Level < beyond ? 0 : growth.Exp + ArtifactGrowth.WorthOf(growth.Level, data.rarity, data.fodderType) - ArtifactGrowth.WorthOf(beyond, data.rarity, data.fodderType);
        }
    }

    public int Cassettes => kind switch
    {
        FeedKind.StepUp => NextStar?.CostCassette ?? 0,
        FeedKind.AwakeUp => Target.GetNextAwake()?.CostCassette ?? 0,
        _ => Growth.Cassettes,
    };

    /// <summary>The relic as it will be.</summary>
    public VoidArtifactValue Next
    {
        get
        {
            var next = new VoidArtifactValue { id = Target.id, itemID = Target.itemID, startNum = Target.startNum, awakeLevel = Target.awakeLevel };
            next.startNum += kind == FeedKind.StepUp ? 1 : 0;
            next.awakeLevel += kind == FeedKind.AwakeUp ? 1 : 0;
            var exp = kind == FeedKind.AwakeUp ? 0 : AddedExp;
            (next.level, next.exp, _) = ArtifactGrowth.Of(Target.level, Target.exp + exp, data.rarity, data.fodderType, next.GetMaxLevel());
            return next;
        }
    }

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private VoidArtifactAscend NextStar => VoidArtifactAscendManager.Instance.GetItem(Target.startNum + 1, data.rarity);

    /// <summary>Whether it is of any use here.</summary>
    public bool Takes(VoidArtifactValue relic) => kind switch
    {
        FeedKind.LevelUp => relic.CanBeLevelUp() && relic.GetArtifactExp() != null,
        FeedKind.StepUp => Target.CompareStepUp(relic),
        FeedKind.AwakeUp => Target.CompareAwake(relic),

        // It can be grown instead.
        _ => relic.GetArtifactData() is { fodderType: VAFodderType.VAFodderTypeNormal },
    };

    public int PlaceOf(VoidArtifactValue relic) => Array.FindIndex(places, place => place?.Relic?.id == relic.id);

    /// <summary>The shard of that kind that came last.</summary>
    public int PlaceOf(int shard) => Array.FindLastIndex(places, place => place is { Relic: null } one && one.Shard == shard);

    public int CountOf(int shard) => places.Count(place => place is { Relic: null } one && one.Shard == shard);

    public bool TryPut(Fodder fodder)
    {
        if (Free is not (>= 0 and var place))
        {
            return false;
        }

        places[place] = fodder;
        return true;
    }

    public void Remove(int place) => places[place] = null;

    /// <summary>Fills the places with what the player misses least. Nothing that is worn goes in.</summary>
    /// <returns>Why nothing could be put in; else null.</returns>
    public string Fill()
    {
        if (Free < 0)
        {
            return "NoticeError_Artifact_Upgrade_FullSlot";
        }

        return kind == FeedKind.LevelUp ? FillWithExp() : FillWithRelics();
    }

    /// <summary>Shards while there are any, else relics that could be worn. Those that are for nothing else the player puts in himself.</summary>
    private string FillWithExp()
    {
        var fodder = GameConfig.VoidChunk.SelectMany(shard => Enumerable.Repeat(new Fodder(null, shard), Math.Min(places.Length, Save.GetItemNum(shard) - CountOf(shard)))).ToArray();
        if (fodder.Length == 0)
        {
            fodder = [.. Bag().Where(static relic => relic.GetArtifactData().fodderType == VAFodderType.VAFodderTypeNormal).Select(static relic => new Fodder(relic, 0)).Where(static one => one.Exp > 0)];
        }

        if (fodder.Length > 0 && !CanPay(fodder[0]))
        {
            return "NoticeError_No_EnoughCassette";
        }

        if (fodder.Length == 0)
        {
            return "NoticeError_No_EnoughVoidChunkMaterial";
        }

        if (IsAtCap)
        {
            return "Notice_Artifact_Upgrade_DoneSelect";
        }

        foreach (var one in fodder)
        {
            if (IsAtCap || !CanPay(one) || !TryPut(one))
            {
                break;
            }
        }

        return null;

        bool CanPay(Fodder one) => Grown(one.Exp).Cassettes <= Save.cassette.Value;
    }

    /// <summary>Rare ones first, then those that are for nothing else.</summary>
    private string FillWithRelics()
    {
        if (Save.cassette.Value < Cassettes)
        {
            return "NoticeError_No_EnoughCassette";
        }

        var fodder = Bag().OrderBy(static relic => relic.GetArtifactData() switch
        {
            { fodderType: VAFodderType.VAFodderTypeAscend } => 1,
            { rarity: VoidArtifactRarity.Rare } => 0,
            _ => 2,
        });
        foreach (var relic in fodder.Take(places.Length - Count))
        {
            TryPut(new Fodder(relic, 0));
        }

        return null;
    }

    /// <summary>What the bag still has to offer, the least valuable first.</summary>
    private IEnumerable<VoidArtifactValue> Bag() => Save.voidArtifactInBag.Values
        .Where(relic => relic.id != Target.id && relic.GetArtifactData() != null && Takes(relic) && PlaceOf(relic) < 0)
        .OrderBy(static relic => relic.GetArtifactData().rarity).ThenBy(static relic => relic.level).ThenBy(static relic => relic.id);

    private ArtifactGrowth Grown(int more) => ArtifactGrowth.Of(Target.level, Target.exp + AddedExp + more, data.rarity, data.fodderType, Target.GetMaxLevel());
}

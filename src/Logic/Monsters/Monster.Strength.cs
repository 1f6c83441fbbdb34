/*
 * Works out a monster's starting hit points, damage, toughness and resistances, and times its
 * attacks. Start calls TakeStrength, which takes base values from BaseStrength and multiplies them
 * by the floor's ratios and the difficulty. Missing table entries are logged and replaced by
 * fallback values, so a monster still gets some strength. ResetAttackCd picks the wait before an
 * attack, and Update fills the matching bar through FillAttackBar.
 */
using Brindlex.Table;

namespace GameLogic;

/// <summary>How strong a monster starts: its row, the place in the run, the players, the difficulty.</summary>
public partial class Monster
{
    private const int percent = 100;

    /// <summary>
    /// Turns true at the first draw, so the machine's firstAttackCd is used at most once.
    /// TakeStrength makes that draw if the machine has its data by then.
    /// </summary>
    private bool firstAttacked;

    /// <summary>Scales the hit points it starts with; whoever summons it sets this before its start.</summary>
    public FP HPRatio { get; set; } = FP.One;

    /// <summary>Draws the time to the next attack and empties the bar that shows it.</summary>
    public void ResetAttackCd()
    {
        if (FSM is not MonsterStrategyEx2FSM { Data: { } machine })
        {
            return;
        }

        // A firstAttackCd of -1 means no special first wait, and the range is used from the start.
        if (!firstAttacked && machine.firstAttackCd != -FP.One)
        {
            Attr.currentAttackCd = machine.firstAttackCd;
        }
        else
        {
            var draw = LSRandom.value;
            // Blends the two ends of the range: from 2 to 4, a draw of 0.25 gives 0.75 * 2 + 0.25
            // * 4 = 2.5.
            Attr.currentAttackCd = (FP.One - draw) * machine.attackCdRange.x + draw * machine.attackCdRange.y;
        }

        firstAttacked = true;
        Attr.attackCdRatio = FP.Zero;
    }

    private void FillAttackBar(FP deltaTime)
    {
        // Also true without a machine. During an attack the bar keeps its value rather than
        // emptying; ResetAttackCd does that.
        if (FSM is not { IsInAttackStrategy: false })
        {
            return;
        }

        var attr = Attr;
        // With a wait of 2, a step of 0.5 adds 0.25, up to a full bar at 1. A wait of zero or less
        // fills it at once and avoids the division.
        attr.attackCdRatio = attr.currentAttackCd > FP.Zero
            ? LSMath.Min(attr.attackCdRatio + deltaTime / attr.currentAttackCd, FP.One)
            : FP.One;
    }

    /// <summary>
    /// Without a row the attributes keep the values they already had, and only the steps after the
    /// block apply.
    /// </summary>
    private void TakeStrength()
    {
        var attr = Attr;
        if (MonsterDatabase.Instance.Get(DataID) is { } row)
        {
            var (hp, damage) = BaseStrength(row);
            ResetAttackCd();
            HideAttackCdBar = FSM is not MonsterStrategyEx2FSM;
            var (hpRatio, damageRatio) = FloorRatios(row.monsterType == ActorType.Boss);
            var difficulty = GameConfig.Instance.GetDifficultyRate();
            // HPRatio scales hit points but not damage. A base of 200 with a floor ratio of 1.5,
            // difficulty 1 and HPRatio 0.5 gives 150.
            attr.SetMaxHp(LSMath.Whole(hp * hpRatio * difficulty.hp * HPRatio));
            attr.damage = LSMath.Whole(damage * damageRatio * difficulty.damage);
            attr.toughness = row.toughness;
            attr.forceReduceRate = row.forceReduceRate;
            attr.speed = row.speed;
        }

        // Comes after SetMaxHp, so it starts full at the new maximum, and before the batch total
        // below, which adds these hit points.
        attr.SetHp(attr.ClampMaxHp, false);
        attr.toughness = LSMath.WholeUp(attr.toughness * GameManager.Instance.MonsterToughnessRate);
        Toughness = attr.toughness;
        Scene.CurrentBatchMonsterStartTotalHP += attr.Hp;
        AddResistance();
    }

    /// <summary>
    /// Tries three sources in turn: the endless table, the entry for this monster, chapter and
    /// episode, and last the row's own values grown by formula, which is logged as an error.
    /// </summary>
    private (FP Hp, FP Damage) BaseStrength(MonsterData row)
    {
        var floor = LogicSceneChangeManager.Instance;
        var chapters = ChapterDataManager.Instance;
        if (chapters.GetBattleType(floor.Chapter) == BattleType.Endless)
        {
            return EndlessStrength(row.hpGrowType, floor.Chapter);
        }

        // The strength table goes by this index, whereas the endless and floor tables take the
        // chapter itself.
        var chapter = chapters.GetChapterIndex(floor.Chapter);
        if (MonsterAttrManager.Instance.GetItem(DataID, chapter, floor.Episode) is { } strength)
        {
            return (strength.HP, strength.Damage);
        }

        var isBoss = row.monsterType == ActorType.Boss;
        var database = MonsterDatabase.Instance;
        var hp = database.GetFinalOriginMaxHP(row.originMaxHP, row.hpGrowType, chapter, floor.Episode, isBoss);
        var damage = database.GetFinalOriginDamage(row.originDamage, row.hpGrowType, chapter, floor.Episode, isBoss);
        Log.Error($"monster id {DataID} attribute not find in chapter {floor.Chapter} episode {floor.Episode}");
        return (hp, damage);
    }

    /// <summary>
    /// An unknown chapter gives 1 and 1; a known one without this growth type falls back to its
    /// melee values.
    /// </summary>
    private (FP Hp, FP Damage) EndlessStrength(MonsterHPGrowType type, int chapter)
    {
        if (ChapterDataManager.Instance.GetEndLessBattleData(chapter) is not { } level)
        {
            Log.Error($"chapter {chapter} endless data not find");
            return (1, 1);
        }

        if (level.GetMonster((int)type) is { } strength)
        {
            return (strength.HP, strength.Damage);
        }

        Log.Error($"monster id : {DataID} ,grow type : {type} not find in endlessMode chapter : {chapter}");
        return (level.MeleeHp, level.MeleeDmg);
    }

    private static (FP Hp, FP Damage) FloorRatios(bool isBoss)
    {
        var (floor, players) = (LogicSceneChangeManager.Instance, GameManager.Instance.OpposedPlayerCount);
        // The ratios also depend on the number of players. Without an entry they are 1 and leave
        // the base values unchanged.
        if (ChapterCollectionManager.Instance.GetItem(floor.Chapter, floor.Episode, players) is not { } row)
        {
            Log.Error($"Brindlex.Table.ChapterCollectionManager.Instance.GetItem章节{floor.Chapter}小节{floor.Episode}BattleData.playCount{players}怪物config为空");
            return (FP.One, FP.One);
        }

        return isBoss
            ? (Ratio(row.BossHPRatio), Ratio(row.BossDamageRatio))
            : (Ratio(row.MonsterHPRatio), Ratio(row.MonsterDamageRatio));
    }

    /// <summary>
    /// Turns 150 into 1.5; without the cast, integer division would make it 1.
    /// </summary>
    private static FP Ratio(int percentage) => percentage / (float)percent;

    /// <summary>
    /// Adds to what is there, so a second call would stack. Types other than boss and elite gain
    /// nothing.
    /// </summary>
    private void AddResistance()
    {
        var (attr, config) = (Attr, GameConfig.Instance);
        if (Data.actorType == ActorType.Boss)
        {
            attr.PoisonResistRatio += config.poisonResistForBoss;
            attr.FireResistRatio += config.fireResistForBoss;
            attr.TrapResistRatio += config.trapResistForBoss;
        }
        else if (Data.actorType == ActorType.Elite)
        {
            attr.PoisonResistRatio += config.poisonResistForElite;
            attr.FireResistRatio += config.fireResistForElite;
            attr.TrapResistRatio += config.trapResistForElite;
        }
    }
}

/*
 * Computes a monster's value for a floor and remembers it. The first question for a start value,
 * type and boss flag fills in every floor of all chapters, since each chapter builds on the one
 * before; later questions only look up. Hit points and damage differ only in their rates and
 * relief.
 */
namespace GameLogic;

/// <summary>How a monster's base value grows over the floors of all chapters: by a factor and a step from floor to floor.</summary>
public sealed class MonsterGrowth
{
    private readonly Dictionary<Floor, int> values = [];
    private readonly Func<MonsterHPGrowType, bool, (FP Factor, FP Step)> rates;

    /// <summary>A chapter begins below the end of the last one, by that chapter's growth divided by this.</summary>
    private readonly int relief;

    private MonsterGrowth(int relief, Func<MonsterHPGrowType, bool, (FP Factor, FP Step)> rates) => (this.relief, this.rates) = (relief, rates);

    /// <summary>
    /// The boss flag overrides the type; types without a row of their own, Fodder among them, share
    /// the last one.
    /// </summary>
    public static MonsterGrowth OfHitPoints() => new(4, static (type, isBoss) => isBoss ? (1.1f, 2000) : type switch
    {
        MonsterHPGrowType.Cannon => (1.125f, 480),
        MonsterHPGrowType.Ass => (1.125f, 120),
        MonsterHPGrowType.Ranger => (1.125f, 240),
        MonsterHPGrowType.Melee => (1.125f, 360),
        MonsterHPGrowType.Strong => (1.125f, 600),
        MonsterHPGrowType.SuperStrong => (1.155f, 660),
        _ => (1.09f, 10),
    });

    public static MonsterGrowth OfDamage() =>
        new(3, static (type, isBoss) => isBoss ? (1.1f, 20) : (1.2f, type == MonsterHPGrowType.Fodder ? 0 : 24));

    public void Clear() => values.Clear();

    /// <param name="chapters">Number of floors of each chapter.</param>
    public int Get(int[] chapters, int start, MonsterHPGrowType type, bool isBoss, int chapter, int episode)
    {
        // Chapters and episodes count from 1. The chapter is tested first because the episode test
        // uses it as an index.
        if (chapter > chapters.Length || episode > chapters[chapter - 1])
        {
            Log.Error($"章节号{chapter}.{episode}超出范围，最大{chapters.Length}.{chapters[^1]}");
            return start;
        }

        // The floor counts are not part of the key, so stored values outlive a change of them
        // until Clear.
        var floor = new Floor(start, type, isBoss, chapter, episode);
        if (!values.ContainsKey(floor))
        {
            Fill(chapters, floor);
        }

        return values[floor];
    }

    private void Fill(int[] chapters, Floor floor)
    {
        var (factor, step) = rates(floor.Type, floor.IsBoss);
        var value = floor.Start;
        for (var chapter = 1; chapter <= chapters.Length; chapter++)
        {
            // With first 100, last 180 and relief 4, the next chapter starts at 180 - 80 / 4 =
            // 160. After a chapter without floors, the value carries over unchanged.
            if (chapter > 1 && chapters[chapter - 2] is >= 1 and var floors)
            {
                var first = values[floor with { Chapter = chapter - 1, Episode = 1 }];
                var last = values[floor with { Chapter = chapter - 1, Episode = floors }];
                value = LSMath.Whole(last - (FP)(last - first) / relief);
            }

            for (var episode = 1; episode <= chapters[chapter - 1]; episode++)
            {
                // The first floor gets the chapter's starting value itself; a boss's damage of 10
                // becomes 10 * 1.1 + 20 = 31 on the second.
                values[floor with { Chapter = chapter, Episode = episode }] = LSMath.Whole(value * LSMath.Pow(factor, episode - 1) + (episode - 1) * step);
            }
        }
    }

    private readonly record struct Floor(int Start, MonsterHPGrowType Type, bool IsBoss, int Chapter, int Episode);
}

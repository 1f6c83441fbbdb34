/*
 * Names the kinds of value written to the battle's trace: the tag goes first and the raw value
 * follows, as AttackModifier.ReadConfig does through SyncBinFile.WriteBin, so two traces can be
 * compared only while both devices use the same numbers.
 */
namespace GameLogic;

/// <summary>Values worth comparing when two devices' battles have parted, by their tags in the call trace.</summary>
public static class TraceTags
{
    public const uint ProbabilityMapRegenerated = 0xBBBB0002;
    public const uint AffixDropProbability = 0xBBBB0003;
    public const uint AttackModifierProbability = 0xBBBB0004;
    public const uint DodgeRate = 0xBBBB0005;
    public const uint CriticalRate = 0xBBBB0006;
    public const uint VitalityAdditionRate = 0xBBBB0009;
    public const uint FloorSeed = 0xBBBB000A;
    public const uint Hp = 0xBBBC0001;
    public const uint LockMaxHp = 0xBBBC0004;
    public const uint MaxHp = 0xBBBC0005;
    public const uint MaxHpSet = 0xBBBC0006;
    public const uint PlayerDamageValue = 0x1E1E1E1E;
    public const uint MonsterDamageValue = 0x1F1F1F1F;
    public const uint PlayerState = 0xCCCCCC01;
    public const uint PlayerStateEnd = 0xCCCCCC02;
}

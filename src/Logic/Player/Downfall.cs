namespace GameLogic;

/// <summary>What felled a hero, for the end of his run to tell.</summary>
/// <param name="Monster">The kind of monster; 0 for anything else.</param>
/// <param name="Thing">The trap, keg or machine.</param>
/// <param name="IsOwn">It was his own doing.</param>
/// <param name="Buff">The fire or poison that went on in their name; 0 for a blow.</param>
public readonly record struct Downfall(int Monster, PrefabData Thing, bool IsOwn, int Buff)
{
    public static Downfall Of(Player hero)
    {
        var hit = hero.LastHurtInfo;
        var source = hit.damage?.Source;
        return new Downfall((source as Monster)?.DataID ?? 0, source is Actor ? null : source?.Data as PrefabData, source == hero, hit.debuffID);
    }

    /// <summary>Who did it, with the fire or poison that went on for him; nothing when it cannot be told.</summary>
    public string LocalizedName()
    {
        var who = MonsterDatabase.Instance.Get(Monster)?.LocalizedName()
            ?? (IsOwn ? Localization.Get("GameOver_Own") : Thing?.identifyName == null ? null : Thing.LocalizedName());
        var what = BuffDatabase.Instance.Get(Buff) is SimpleBuffData { identifyName: not null } buff ? buff.LocalizedName() : null;
        return who == null || what == null ? who ?? what : $"{who} ({what})";
    }
}

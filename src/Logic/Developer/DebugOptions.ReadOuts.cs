/*
 * Gives debug displays their values in two ways. The first is a list of labels with reader
 * functions: a caller asks by index from 0 until it gets null, then calls each reader with a
 * player. The second is a static lookup by member name, which goes through reflection and does not
 * use the list. The private methods below build the longer texts for some of the readers.
 */
using Brindlex.Table;
using purchase;

namespace GameLogic;

/// <summary>What developers want to know about the player: labels, each with a number or a list of texts.</summary>
public sealed partial class DebugOptions
{
    private const int LongestAffix = 15;

    /// <summary>
    /// Functions are stored rather than values, so each reading shows the player as he is at that
    /// moment. The list belongs to its instance: an entry registered on one is not seen in another.
    /// Order here is the index order.
    /// </summary>
    private readonly List<(string Name, Func<Player, object> Read)> playerInfos =
    [
        ("最大血量", static player => player.Attr.ClampMaxHp),
        ("血量", static player => player.Attr.Hp),
        ("最大活力", static player => player.Attr.ClampMaxVitality),
        ("活力", static player => player.Attr.Vitality),
        ("攻击力", static player => player.PanelDamageInGame),
        ("增伤", static player => player.Attr.extrDamageRatio),
        ("炸弹伤害", static player => player.Attr.BombDamageRatio),
        ("移速", static player => player.Attr.SpeedRatio),
        ("爆伤", static player => player.Attr.ClampCriticalDamageRatio),
        ("受伤比率", static player => player.Attr.receiveDamageRatio),
        ("免费道具次数", static player => player.useItemFreeCount),
        ("buff", static player => player.BuffContainer.GetAllBuff().ConvertAll(static buff => buff.ConfigData.name)),
        ("天赋", static player => player.Talents.ConvertAll(static talent => talent.ConfigData.LocalizedName("schinese"))),
        ("秘宝词缀", static player => player.VoidArtifacts.ConvertAll(AffixOf)),
        ("秘宝能量", DumpPlayerVoidArtifactEnergy),
        ("联携", static player => player.Brands.ConvertAll(static brand =>
            brand.ConfigData.editorName is { Length: > 0 } name ? name + brand.ConfigData.costBrandNum : brand.ConfigData.LocalizedName("schinese"))),
        ("秘宝加成", DumpAttrFromVA),
    ];

    /// <summary>
    /// Goes to the end and leaves earlier indexes as they are; a name used twice gives two entries.
    /// </summary>
    public void RegistPlayerDebugInfo(string name, Func<Player, object> read) => playerInfos.Add((name, read));

    /// <summary>
    /// Removes the built-in entries too, and nothing here puts them back.
    /// </summary>
    public void ClearPlayerDebugInfo() => playerInfos.Clear();

    /// <summary>Nothing past the last one.</summary>
    public (string Name, Func<Player, object> Read)? GetPlayerDebugInfo(int index) => index < playerInfos.Count ? playerInfos[index] : null;

    /// <summary>A field or property of the local player by its name, or one of his attributes: "Attr.damage". Nothing without a player or for any other name.</summary>
    public static object GetPlayerDebugInfo(string key)
    {
        if (GameManager.Instance.GetLocalPlayer() is not { } player)
        {
            return null;
        }

        // "Attr.damage" looks for damage on the attributes, and further parts are ignored. "Attr"
        // alone has no second part, so it is looked up on the player and gives the whole
        // attributes object. Any other dotted key is searched for undivided and finds nothing.
        var (owner, name) = key.Split('.') is ["Attr", var attribute, ..] ? ((object)player.Attr, attribute) : (player, key);
        // Finds public members only, by exact case. The property is tried when there is no such
        // field or when the field holds null.
        return owner.GetType().GetField(name)?.GetValue(owner) ?? owner.GetType().GetProperty(name)?.GetValue(owner);
    }

    private static string AffixOf(VoidArtifact artifact)
    {
        var data = artifact.ConfigData;
        var affix = Localization.Get($"VoidArtifact/{data.identifyName}.AffixDesc");
        // The cut keeps the line short and must check the length first, as a range past the end
        // would throw: 20 characters become 15, and 9 stay 9.
        return $"{data.LocalizedName()}:{(affix.Length > LongestAffix ? affix[..LongestAffix] : affix)}";
    }

    private static List<string> DumpPlayerVoidArtifactEnergy(Player player) =>
    [
        $"Arms:{player.GetVoidArtifactEnergy(VoidArtifactEnergyType.ArtifactEnergyArms)}",
        $"Explore:{player.GetVoidArtifactEnergy(VoidArtifactEnergyType.ArtifactEnergyExplore)}",
        $"Protect:{player.GetVoidArtifactEnergy(VoidArtifactEnergyType.ArtifactEnergyProtect)}",
    ];

    /// <summary>Hit points and damage from worn artifacts, and how much of them is owed to mods, the super level and awakening.</summary>
    private static List<string> DumpAttrFromVA(Player player)
    {
        // The account may be null. Then the loop below has nothing to go through and all totals
        // stay zero, which is also why account.heroMods needs no check inside it.
        var account = GameManager.Instance.allPlayerUnlockData[player.PlayerIndex];
        var super = SuperLevelManager.Instance.GetItem(account?.superLevel ?? -1);
        var (hpAll, hpMod, hpSuper, hpAwake) = (FP.Zero, FP.Zero, FP.Zero, FP.Zero);
        var (damageAll, damageMod, damageSuper, damageAwake) = (FP.Zero, FP.Zero, FP.Zero, FP.Zero);
        foreach (var value in account?.voidArtifact?.Values ?? (IEnumerable<VoidArtifactValue>)[])
        {
            // A value without an upgrade adds to none of the totals.
            if (Player.UpgradeOf(value) is not { } upgrade)
            {
                continue;
            }

            // A missing row counts as a ratio of 0. The same awakening ratio is used for hit
            // points and for damage, while mods and the super level have one for each.
            var awake = (FP)(VoidArtifactAwakeConfigManager.Instance.GetItem(value.awakeLevel, upgrade.Type, upgrade.Rarity)?.AddAttrRatio ?? 0);
            var mod = Player.GetModEnhanceForArtifact(upgrade.Type, account.heroMods);
            Add(upgrade.AddHP, mod.addHPRatio, super?.AddHPRatio ?? 0, awake, ref hpAll, ref hpMod, ref hpSuper, ref hpAwake);
            Add(upgrade.AddDamage, mod.addDamageRatio, super?.AddDamageRatio ?? 0, awake, ref damageAll, ref damageMod, ref damageSuper, ref damageAwake);
        }

        return
        [
            $"HP-ALL:{hpAll}", $"Dmg-ALL:{damageAll}", $"HP-Mod:{hpMod}", $"Dmg-Mod:{damageMod}",
            $"HP-SLevel:{hpSuper}", $"Dmg-SLevel:{damageSuper}", $"HP-Awake:{hpAwake}", $"Dmg-Awake:{damageAwake}",
        ];

        // Adds one artifact to the running totals. Ratios are summed, not multiplied with each
        // other: 100 plain with 0.1, 0.2 and 0.3 adds 10, 20 and 30 to the shares and 160 to the
        // whole. So the whole less its three shares is the plain sum, apart from rounding; a new
        // ratio needs its place in both.
        static void Add(int plain, FP byMod, FP bySuper, FP byAwake, ref FP all, ref FP mod, ref FP super, ref FP awake)
        {
            mod += plain * byMod;
            super += plain * bySuper;
            awake += plain * byAwake;
            all += plain * (FP.One + byMod + bySuper + byAwake);
        }
    }
}

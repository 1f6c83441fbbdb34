using Brindlex.Table;
using purchase;

namespace GameLogic;

/// <summary>What developers want to know about the player: labels, each with a number or a list of texts.</summary>
public sealed partial class DebugOptions
{
    private const int LongestAffix = 15;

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

    public void RegistPlayerDebugInfo(string name, Func<Player, object> read) => playerInfos.Add((name, read));

    public void ClearPlayerDebugInfo() => playerInfos.Clear();

    /// <summary>Nothing past the last one.</summary>
    public (string Name, Func<Player, object> Read)? GetPlayerDebugInfo(int index) => index < playerInfos.Count ? playerInfos[index] : null;

    private static string AffixOf(VoidArtifact artifact)
    {
        var data = artifact.ConfigData;
        var affix = Localization.Get($"VoidArtifact/{data.identifyName}.AffixDesc");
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
        var account = GameManager.Instance.allPlayerUnlockData[player.PlayerIndex];
        var (all, mod, super, awake) = ((Hp: 0, Damage: 0), (Hp: 0, Damage: 0), (Hp: 0, Damage: 0), (Hp: 0, Damage: 0));
        foreach (var value in account?.voidArtifact?.Values ?? (IEnumerable<VoidArtifactValue>)[])
        {
            Player.GetVoidArtifactAttrEnhance(value, account.superLevel, account.heroMods, out var hp, out var damage);
            all = (all.Hp + hp, all.Damage + damage);
            Player.GetVoidArtifactAttrEnhance(value, account.superLevel, null, out var hpLess, out var damageLess);
            mod = (mod.Hp + hp - hpLess, mod.Damage + damage - damageLess);
            Player.GetVoidArtifactAttrEnhance(value, -1, account.heroMods, out hpLess, out damageLess);
            super = (super.Hp + hp - hpLess, super.Damage + damage - damageLess);
            var asleep = new VoidArtifactValue { itemID = value.itemID, level = value.level, startNum = value.startNum };
            Player.GetVoidArtifactAttrEnhance(asleep, account.superLevel, account.heroMods, out hpLess, out damageLess);
            awake = (awake.Hp + hp - hpLess, awake.Damage + damage - damageLess);
        }

        return
        [
            $"HP-ALL:{all.Hp}", $"Dmg-ALL:{all.Damage}", $"HP-Mod:{mod.Hp}", $"Dmg-Mod:{mod.Damage}",
            $"HP-SLevel:{super.Hp}", $"Dmg-SLevel:{super.Damage}", $"HP-Awake:{awake.Hp}", $"Dmg-Awake:{awake.Damage}",
        ];
    }
}

/*
 * Dresses the hero's skeleton and loads the assets his looks need. When the display is spawned,
 * the common effects go on first, then the skin and dust of his hero, and last the look of his
 * weapon if he has one. Weapon animations are a separate step, which gathers the files of all
 * players and hands them to the skeleton data together.
 */
using System.Collections.Generic;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// A hero is one skeleton in the skin of the agent, holding what is equipped.
public sealed partial class PlayerDisplay
{
    private const string AliveSkin = "role_01";
    private const string GhostSkin = "role_01_ghost";
    private const string SkinLooks = "SpineManualData/Skin/";
    private const string WeaponAnimations = "BuildWeaponData/";

    /// <summary>
    /// No hero has -1, so the first ChangeSkin is not taken for a repeat.
    /// </summary>
    private int currentHeroSkinIndex = -1;

    /// <summary>
    /// Folders count from one, in three digits: index 0 gives role/001/ and index 11 gives
    /// role/012/.
    /// </summary>
    public static string GetSkinNameByHeroIndex(int heroIndex) => $"role/{heroIndex + 1:D3}/";

    public static string GetGhostSkinNameByHeroIndex(int heroIndex) => $"ghost/{heroIndex + 1:D3}/";

    public override void PreLoadUnitAssets()
    {
        base.PreLoadUnitAssets();
        var assets = new PreLoadAssetData();
        assets.PreLoad(Entity.GetFSMData());
        foreach (var card in Entity.UpgradeCards)
        {
            assets.PreLoad(card.ConfigData);
        }

        Entity.VoidArtifacts.ForEach(relic => assets.PreLoad(relic.ConfigData));
        Entity.Talents.ForEach(talent => assets.PreLoad(talent.ConfigData));

        ResourceCacheManager.Instance.PreLoadByPreLoadAssetData(assets);
    }

    public void ChangeCommonFX()
    {
        var config = BrindlexConfig.Instance;
        // An ID of zero or less means that there are no common effects to put on.
        if (config.heroCommonDisplayID > 0)
        {
            ChangeDisplay("SpineManualData/Common/", config.heroCommonDisplayID, "001/", null, AttachReplaceType.Common);
        }
    }

    public void ChangeSkin(int heroIndex)
    {
        if (heroIndex == currentHeroSkinIndex)
        {
            return;
        }

        var config = BrindlexConfig.Instance;
        var data = skeletonAnimation.Data;
        // Living and ghost looks are both changed here, each with its own base skin, so neither
        // keeps the former hero's parts.
        ChangeDisplay(SkinLooks, config.heroSkinDisplayID, GetSkinNameByHeroIndex(heroIndex), data.FindSkin(AliveSkin), AttachReplaceType.Skin);
        ChangeDisplay(SkinLooks, config.heroGhostSkinDisplayID, GetGhostSkinNameByHeroIndex(heroIndex), data.FindSkin(GhostSkin), AttachReplaceType.Skin);
        currentHeroSkinIndex = heroIndex;
    }

    /// <summary>Skeletons that load their animations by weapon get those of all players' weapons; the data is shared.</summary>
    public void LoadAnimationDataByEquip()
    {
        if (!skeletonAnimation.Data.manualLoadAnimations)
        {
            return;
        }

        // Keyed by path, so a weapon that two players carry is read and handed over once.
        var files = new Dictionary<string, byte[]>();
        foreach (var player in Game.allPlayers)
        {
            if (player.Weapon?.ConfigData is { } weapon)
            {
                Add(WeaponAnimations + weapon.AssetDataID);
                // A skill with DataId 0 counts as none, and no file is looked for.
                if (weapon.weaponSkill is { DataId: not 0 } skill)
                {
                    Add(WeaponAnimations + "WeaponSkill_" + skill.DataId);
                }
            }
        }

        // Added whatever the players carry, even if nobody has a weapon.
        Add(WeaponAnimations + "Common");
        skeletonAnimation.Data.ReloadSkeletonDataAnimations([.. files.Values]);

        void Add(string path)
        {
            if (files.ContainsKey(path))
            {
                return;
            }

            if (Resources.ReadBytes(path) is { } file)
            {
                files.Add(path, file);
            }
            else
            {
                // A missing file is logged and left out; the others are still loaded.
                Log.Error("武器的动画文件不存在:" + path);
            }
        }
    }

    private void ShowEquip(EquipData equip)
    {
        ChangeWeaponDisplay(equip.displayID, equip.displayPrefix);
        ChangeWeaponFXDisplay(BrindlexConfig.Instance.heroFXDisplayID, equip.fxDisplayPrefix);
        actionPlayer.SkinPreFix = equip.displayPrefix;
    }

    private void ShowDust(int heroIndex)
    {
        // Only the last hero index has its own dust. Where annieDust is not assigned he keeps the
        // normal one, or he would raise none.
        var special = heroIndex == GameLogic.GameManager.MAX_HERO_COUNT - 1 && annieDust != null;
        annieDust?.SetActive(special);
        normalDust?.SetActive(!special);
    }
}

using System.Collections.Generic;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;

namespace Brindlex;

// The heroes as the hall tells of them: with everything the account gives them, outside of any run.
public sealed partial class PortailtHallUIManager
{
    private PlayerAttribute playerAttrOutGame;

    /// <summary>The hero that the player has chosen.</summary>
    public int CurrentPlayerIndex => PlayerSaveData.Current.lastSelectIndex;

    public void SetPlayerIndex(int index)
    {
        PlayerSaveData.Current.SetLastSelectIndex(index);

        // Who walks through the hall becomes him at once.
        var walker = Scenes.Current == GameScene.WalkedHall ? GameLogic.GameManager.Instance.GetLocalPlayer() : null;
        PlatformSaveDataManager.Instance.ChangeHero(walker, PrefabDataPlayer.GetPlayerData(index), index);

        // A wide window has the map beside him.
        GetWindow<PortrailUIMobileLevelMapPage>()?.RefreshPlanets();
    }

    public PlayerAttribute GetPlayerAttributeOutGame() => GetPlayerAttributeOutGame(PlayerSaveData.Current.lastSelectIndex);

    /// <summary>One record serves all heroes: the next call changes it.</summary>
    /// <param name="heroLevel">None for the one that he has.</param>
    public PlayerAttribute GetPlayerAttributeOutGame(int heroID, int? heroLevel = null)
    {
        var save = PlayerSaveData.Current;
        var attributes = playerAttrOutGame ??= new PlayerAttribute();
        attributes.CloneData(PrefabDataPlayer.GetPlayerAttribute(heroID));
        foreach (var (id, level) in save.commonUpgradeLevelMap)
        {
            CommonUpgradeDatabase.Instance.Get(id)?.AppyToAttributeOutGame(attributes, level + 1);
        }

        CalculateArtifactAdditon(heroID, out var life, out var attack);
        var row = HeroLevelManager.Instance.GetItem(heroLevel ?? save.heroLevel.GetValueOrDefault(heroID)?.level ?? 1);
        attributes.maxHp += life + (row?.AddHP ?? 0);
        attributes.damage += attack + (row?.AddDamage ?? 0);
        return attributes;
    }

    /// <summary>What the worn artifacts give; the hero's mods make more of them.</summary>
    public void CalculateArtifactAdditon(int heroID, out int life, out int attack)
    {
        var save = PlayerSaveData.Current;
        (life, attack) = (0, 0);
        foreach (var artifact in save.voidArtifactOnBody.Values)
        {
            Player.GetVoidArtifactAttrEnhance(artifact, save.superLevel.level, save.heroModInSlot.GetValueOrDefault(heroID) ?? [], out var addHP, out var addDamage);
            life += addHP;
            attack += addDamage;
        }
    }

    /// <param name="valife">The part of the artifacts, which is not in <paramref name="life"/>.</param>
    /// <param name="heroLevel">None for the one that he has.</param>
    public void GetPlayerLiftAndDmg(int heroIndex, out int life, out int dmg, out int valife, out int vadmg, int? heroLevel = null)
    {
        CalculateArtifactAdditon(heroIndex, out valife, out vadmg);
        var attributes = GetPlayerAttributeOutGame(heroIndex, heroLevel);
        life = attributes.ClampMaxHp - valife;
        dmg = attributes.GetPanelDamageOutGame() - vadmg;
    }
}

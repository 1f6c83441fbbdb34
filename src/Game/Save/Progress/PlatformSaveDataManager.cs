using System;
using GameLogic;
using purchase;

namespace Brindlex;

/// <summary>What a talent's slot in the hall looks like.</summary>
public enum SlotLockType
{
    Unlock = 0,
    Unlockable = 1,
    Lock = 2,
}

/// <summary>Changes the player's progress, wherever it is kept.</summary>
public abstract class PlatformSaveDataManager
{
    private static readonly PlatformSaveDataManager device = new CommonSaveDataManager();
    private static readonly PlatformSaveDataManager server = new MobileSaveDataManager(ServiceNetworkManager.Instance.Service);

    /// <summary>The logic server for a player who has logged in, else his own device.</summary>
    public static PlatformSaveDataManager Instance => ServiceNetworkManager.Instance.HasAccount ? server : device;

    protected static PlayerSaveData Save => PlayerSaveData.Current;

    /// <param name="player">Who stands in the hall as a hero, if anyone does.</param>
    public abstract void ChangeHero(Player player, PrefabDataPlayer hero, int heroIndex);

    /// <param name="done">Told the upgrade when it has been bought.</param>
    public abstract void CommonUpgrade(Action<int> done, int upgradeDataID);

    /// <summary>A box in the hall has sold something for the next run; this device has taken the cassettes already.</summary>
    public virtual void PaySupply(int cassettes)
    {
    }

    public abstract void GetPlayerFullInfoAsync(Action<CallbackGetPlayerFullInfo> succeed, Action failed);

    public abstract void TalentUpgrade(Action<int> done, TalentData talent, int heroIndex, SlotLockType lockType, int level);

    /// <param name="inGame">The run's end shows it.</param>
    public abstract void UnlockAsset(bool inGame, int assetID);

    public abstract void UnlockHero(bool inGame, int heroIndex);

    public abstract void UnlockUpgradeCard(bool inGame, int cardID);

    /// <summary>The run is over; what it brought follows.</summary>
    public abstract void GameOver(GameLogic.GameManager manager, bool passed);

    /// <summary>A battle with others has ended while the player was away.</summary>
    /// <param name="paid">What he had done in it is his now.</param>
    public virtual void LoseBattle(Action paid)
    {
    }

    /// <param name="done">Told 0 and a text when the chip has risen.</param>
    public abstract void UpgradeChip(UpgradeCardData card, Action<int, string> done);

    public abstract void UpgradeAsset(AssetData asset, Action<int, string> done);

    public abstract void UnlockUnluckyVendor();

    /// <param name="done">Told what the step gives.</param>
    public abstract void StartTutorialStep(TutorialFinishStep step, Action<GetItemInfo> done, Action failed);

    public abstract void FinishTutorialStep(TutorialFinishStep step, Action done = null, Action failed = null);

    /// <param name="levelGap">An experienced player takes beginners along.</param>
    public abstract void GameStart(int chapter, int playerNum, bool levelGap);

    /// <summary>Keeps a copy of the settings for the player's other devices.</summary>
    public virtual void SaveConfigData(ConfigSaveData settings)
    {
    }

    protected static void AddUnlockedAsset(bool inGame, int assetID)
    {
        Save.statData.UnlockRootAsset(assetID);
        if (inGame)
        {
            Common.Log.Info("解锁道具啦:" + assetID);
            StatSaveData.AddOnce(Save.statData.stat_OneGameUnlockAssetID, assetID);
        }
    }

    protected static void AddUnlockedHero(bool inGame, int heroIndex)
    {
        StatSaveData.AddOnce(Save.unlockHeroIndex, heroIndex);
        if (inGame)
        {
            Common.Log.Info("解锁英雄啦:" + heroIndex);
            StatSaveData.AddOnce(Save.statData.stat_OneGameUnlockHeroIndex, heroIndex);
        }
    }

    protected static void AddUnlockedCard(bool inGame, int cardID)
    {
        Save.statData.UnlockRootUpgradeCard(cardID);
        if (inGame)
        {
            Common.Log.Info("解锁芯片啦:" + cardID);
            StatSaveData.AddOnce(Save.statData.stat_OneGameUnlockUpgradeCardID, cardID);
        }
    }

    /// <summary>The chosen hero's figure leaves its place in the hall, and the player becomes him.</summary>
    protected static void BecomeHero(Player player, PrefabDataPlayer hero, int heroIndex)
    {
        var game = GameLogic.GameManager.Instance;
        foreach (var (index, figure) in game.allHeros)
        {
            if (figure.TriggerBox != null)
            {
                figure.TriggerBox.Body.Enabled = index != heroIndex;
            }

            figure.InvokeEvent(new CustomEvents.UnitHide { hide = index == heroIndex });
            if (index != heroIndex && player?.InteractItem == figure)
            {
                // He has chosen in a window while he stood there.
                figure.ShowTip(player, true);
            }
        }

        GameManager.Instance.GameStartPresetDataInstance.SelectedHeroIndex = heroIndex;
        Save.SetLastSelectIndex(heroIndex);
        if (UI.RedDotManager.TreeBuilded)
        {
            // It speaks for his mods.
            UI.RedDotManager.MarkNodeDirty(UI.RedDotManager.Path_Root_Agent_Mod);
        }

        hero.heroIndex = heroIndex;
        if (player == null)
        {
            return;
        }

        // The weapon stays in his hand.
        var weapon = player.Attr.WeaponDamageScale;
        player.ReplaceData(hero);
        player.Attr.WeaponDamageScale = weapon;
        player.Attr.Owner = player;
        player.InvokeEvent(new CustomEvents.ActorSkinChanged { liveState = ActorLiveState.Alive, heroIndex = heroIndex });
        player.InvokeEvent(default(CustomEvents.CameraTransition));
        player.InvokeEvent(new CustomEvents.HeroIndexChanged { heroIndex = heroIndex });
        player.OnChangeHeroIndexInHall(heroIndex);
        GameLogic.GameManager.PlayAudioOneShot(player.BodyPosition, GameConfig.Instance.commonAudio.switchHero, player);
    }
}

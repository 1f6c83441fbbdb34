using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using Quillon.General.UI;

namespace Brindlex;

// What the player finds on coming home.
public sealed partial class PortailtHallUIManager
{
    /// <summary>The player's data is here and the first windows stand.</summary>
    public bool playerDataGeted { get; private set; }

    private void Open()
    {
        SceneChangeManager.Instance.ChangeSceneState(SceneState.InMainMenuScene);
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.Hall;
        UIWindow.Opener = static window =>
        {
            instance?.Show(window);
            return instance != null;
        };
        AwakeLogic();
        FmodPlayer.PlayBGMByCurrentLevel();
    }

    /// <summary>A run may have changed much, so the player's state is asked for anew on every return.</summary>
    public void AwakeLogic()
    {
        if (!ServiceNetworkManager.Instance.HasAccount)
        {
            Enter();
            return;
        }

        UIManager.Instance.ShowNormalLoading(true, null);
        PlatformSaveDataManager.Instance.GetPlayerFullInfoAsync(
            info =>
            {
                PlayerSaveData.Current.CopyPlayerFullInfoToSaveData(info);
                Enter();
            },
            Enter);
    }

    /// <summary>With what is known by now: without an answer that is the state before.</summary>
    private void Enter()
    {
        if (this.IsAlive() && !playerDataGeted)
        {
            RedDotManager.ReBuildNodeTree();
            CreatePrefabs();
            playerDataGeted = true;
            UIManager.Instance.ShowNormalLoading(false, null);
            ShowNews();
            CheckReconnect();
            DelayDoAction(CheckAndShowOffATKPanel);
            DelayDoAction(ShowGameOverJumpPanel);
            PortraitMainMenuTutorialManager.Create(Transform);
            PortraitMainMenuTutorialManager.instance.TryStartTutorial();
        }
    }

    /// <summary>What has become open since the player was last here; the first in this list is seen last.</summary>
    private void ShowNews()
    {
        var save = PlayerSaveData.Current;
        if (save.newUnlockAssets is { Count: > 0 } || save.newUnlockChips is { Count: > 0 })
        {
            OpenIfMade("MP_New_Weapon_Chip_Unlock", ShowNewAssetChipPanel);
        }

        if (save.newUnlockFunctions is { Count: > 0 })
        {
            ShowNewFunctionPanel();
        }

        if (save.newUnlockHeros is { Count: > 0 } heroes)
        {
            OpenIfMade("MP_New_Hero_Unlock", () => ShowNewHerosUnlock([.. heroes]));
        }
    }

    /// <summary>A gift shows itself when it is new.</summary>
    public void AnnounceGift(ShopGiftData gift) => OpenIfMade("Limited_Time_Package_Panel", () => ShowShopGiftPanel(gift));

    public void CreatePrefabs()
    {
        CreateWindowSync<UIWindowBase>("MP_TopBar", true).window.Show();
        CreateWindowSync<UIWindowBase>("MP_BottomBar", true).window.Show();
        InternalShow(CreateWindowSync<PortrailUIMobileLevelMapPage>("MP_LevelMap_Page", true));
        Select(static bar => bar.levelMapBtn);
    }
}

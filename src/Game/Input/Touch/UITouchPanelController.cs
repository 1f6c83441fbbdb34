using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex;

/// <summary>The touch controls of a player in a run: his slots, and the buttons for what he can do where he stands.</summary>
public sealed partial class UITouchPanelController : Component
{
    private const int RescuerMinHp = 10;

    public UIPlayerRollSlot skillSlot;
    public UIBombSlot bombSlot;
    public UIWeaponSlot weaponSlot;
    public ItemSlot itemSlot;
    public ValueBar itemVitalyBar;
    public GameObject interactiveButton;
    public GameObject sellButton;
    public GameObject rescueButton;

    private Player player;
    private PlayerDisplay playerDisplay;
    private bool bShow;
    private Player tooWeak;

    /// <summary>What the button says, and in which language.</summary>
    private (int Price, int Language) rescueWords;

    /// <summary>The player moves his controls about; what he can do does not matter now.</summary>
    public bool InEditMode { get; set; }

    /// <summary>Nothing was put there for the player to choose from.</summary>
    public bool DontShowInteractHint => player?.InteractItem switch
    {
        AssetUnit unit => unit.Data.spawnType == EAssetSpawnType.Normal,
        UpgradeCardUnit card => ((UpgradeCardData)card.Data).spawnType == EAssetSpawnType.Normal,
        BossTrigger trigger => trigger.CurrentState != BossTriggerState.Active,
        _ => false,
    };

    /// <summary>Lessons show the roll when they come to it.</summary>
    private static bool CanRoll => GameLogic.GameManager.Instance.gameMode != GameLogic.GameManager.GameMode.Tutorial || GameLogic.TutorialManager.CanUsePlayerSkill;

    private static bool InHall => GameLogic.GameManager.Instance.gameMode == GameLogic.GameManager.GameMode.Hall;

    public void Show(Player owner)
    {
        bShow = true;
        GameObject.SetActive(true);
        skillSlot.GameObject.SetActive(CanRoll);
        bombSlot.GameObject.SetActive(true);
        weaponSlot.GameObject.SetActive(true);
        itemSlot.GameObject.SetActive(true);
        HideAllTutorialAni();

        // Friends may lead on to the next floor while he arranges them.
        rescueButton.SetActive(InEditMode);
        interactiveButton.SetActive(InEditMode);
        sellButton.SetActive(!InHall);

        player = owner;
        foreach (var display in GameManager.Instance.playerDisplays.Values)
        {
            if (display.Entity == owner)
            {
                playerDisplay = display;
            }
        }

        // Every floor has new players.
        weaponSlot.DeInit();
        weaponSlot.Init(playerDisplay);
        itemSlot.Init(playerDisplay);
        skillSlot.Init(owner);
        bombSlot.Init(playerDisplay);
        ShowItems();
    }

    public void Hide()
    {
        bShow = false;
        skillSlot.GameObject.SetActive(false);
        bombSlot.GameObject.SetActive(false);
        weaponSlot.DeInit();
        weaponSlot.GameObject.SetActive(false);
        itemSlot.GameObject.SetActive(false);
    }

    public void DeInit() => weaponSlot.DeInit();

    /// <summary>Only who has nothing else to use helps a teammate. What comes to lie beside him afterwards does not call him away.</summary>
    private static Player FindFallen(Player player)
    {
        if (IsHelping(player))
        {
            return Player.rescueInfo.GetValueOrDefault(player);
        }

        if (player.HasSomethingToUse || player.FSM.Data.rescue is not { } rescue)
        {
            return null;
        }

        // Of several he will help one whom nobody helps yet.
        Player fallen = null;
        foreach (var other in GameLogic.GameManager.Instance.allPlayers)
        {
            if (other != player && other.NeedRescue && LSVector2.Distance(other.BodyPosition, player.BodyPosition) <= rescue.rescueDistance
                && (fallen == null || (fallen.Rescuer != null && other.Rescuer == null)))
            {
                fallen = other;
            }
        }

        return fallen;
    }

    /// <summary>Whoever has begun may go below what it takes to begin.</summary>
    private static bool HasLifeToGive(Player player) => player.Attr.Hp > RescuerMinHp || IsHelping(player);

    private static bool IsHelping(Player player) => player.FSM.CurrentState is PlayerRescueState;

    protected override void Update()
    {
        if (!bShow || player == null || !playerDisplay.IsAlive())
        {
            return;
        }

        if (!InEditMode)
        {
            RefreshInteractBtnDisplay();
            RefreshSellBtnDisplay();
            RefreshRescueBtnDisplay();
        }

        ShowItems();
        skillSlot.GameObject.SetActive(CanRoll);
        itemSlot.GameObject.SetActive(InGameUIManager.CanShowItemIcon);
        itemVitalyBar.Max = player.Attr.ClampMaxVitality;
        itemVitalyBar.Value = player.Attr.Vitality;
        bombSlot.RefreshDisplay();
    }

    public void RefreshInteractBtnDisplay()
    {
        // For keys the two signs have one place.
        var usable = !IsHelping(player) && !playerDisplay.RewiredInput.GetButton("Fire1") && player.InteractItem is { } unit && player.CanTriggerUnitInCurrentState(unit) && unit.CanUse(player);
        interactiveButton.SetActive(usable);
        interactHandNode.SetActive(usable && Hands.Touch && !DontShowInteractHint);
    }

    public void RefreshSellBtnDisplay() => sellButton.SetActive(
        !InHall && GameLogic.GameManager.Instance.commonUnlockData.SellAssetUnitAnyWhere > FP.Zero
        && !player.InReload() && !player.IsGhost && player.InteractItem is AssetUnit { Data.CanBeDecompose: true });

    /// <summary>The button says what help still costs, also where it is hidden with all others.</summary>
    public void RefreshRescueBtnDisplay()
    {
        TellWhoIsTooWeak();
        var fallen = player.IsAlive ? FindFallen(player) : null;
        var canHelp = fallen != null && HasLifeToGive(player);
        rescueButton.SetActive(canHelp);
        if (canHelp && player.CostOfRescue(fallen) is var price && (price, Texts.Version) != rescueWords)
        {
            rescueWords = (price, Texts.Version);
            rescueButton.GetComponentInChildren<Label>(inactive: true).Text = Texts.Format("Rescue_Hold", price);
        }
    }

    /// <summary>Any of those at this device.</summary>
    private void TellWhoIsTooWeak()
    {
        Player weak = null;
        var game = GameLogic.GameManager.Instance;
        foreach (var other in game.allPlayers)
        {
            if (other.IsAlive && !HasLifeToGive(other) && game.IsCanInteract(other) && FindFallen(other) != null)
            {
                weak = other;
            }
        }

        if (weak != null && weak != tooWeak)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Format("Rescue_TooWeak", RescuerMinHp));
        }

        tooWeak = weak;
    }

    private void ShowItems()
    {
        weaponSlot.Attr = player.Equips.TryGetValue(weaponSlot.slotType, out var equip) ? equip : null;
        itemSlot.Attr = player.FirstItem;
    }
}

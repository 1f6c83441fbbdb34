/*
 * Shows one agent with his figure, levels, stats and buttons, and below him a roster, a relic tab
 * or a mod tab. SetData picks the agent and ShowPage the tab; both end in RefreshDisplay, which
 * draws everything anew from PlayerSaveData, so a change is saved first and drawn afterwards.
 * While the window is open it listens to the cassette count and redraws shortly after a change.
 * Lists are filled apart from the rest by RefreshDownList, for the open tab only. Buying an agent
 * goes through a question, a request and then the same refresh.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The hall's page of the agents: one of them large, the others below; on two more tabs what they wear.</summary>
public sealed partial class PortraitUIMobileAgentDetailPanel : UIWindowBase, ISampled
{
    /// <summary>
    /// Indexed by hero index and used for the pedestal here and the face on the level-up panel, so
    /// an agent without an entry makes PictureOf throw.
    /// </summary>
    private static readonly string[] pictures = ["wick", "sedge", "hob", "rill", "moth"];

    public SkeletonGraphic figure;
    public Image pedestal;
    public Label heroNameLabel;
    public Label sloganLabel;
    public GameObject heroLevelNode;
    public Label agentLevel;
    public GameObject superLevelNode;
    public Label superLevel;
    public AgentStat life;
    public AgentStat damage;
    public UIMobileTalentUpgradeSlot[] slots;
    public PortraitUIMobileAgentSlot[] agentSlots;

    // The figure has the room that the tabs below leave, and less of it beside a list.
    [Optional] public UIRect wall;
    [Optional] public UIRect stage;
    [Optional] public UIRect lower;
    [Optional] public GameObject[] agentOnly;

    /// <summary>Upright the tabs below lead on.</summary>
    [Optional] public Button closeButton;

    // What lies below the figure: the agents, the relics they wear, the mods of this one.
    public Toggle heroTab;
    public Toggle artifactTab;
    public Toggle modTab;
    public GameObject agentPage;
    public GameObject artifactPage;
    public GameObject modPage;
    public GameObject ruleBtn;

    /// <summary>How an agent is won who is not here yet.</summary>
    public GameObject unlockInfoNode;
    public Label unlockInfoLabel;
    public GameObject upgradeSuperLevelBtnObj;
    public GameObject levelUpHint;
    public GameObject selectAndUse;
    public PortraitUIMobileBuyButton buyHeroBtn;

    /// <summary>The one who goes out is shown.</summary>
    public GameObject inUse;

    /// <summary>
    /// At this room the stage has scale 1; FitFigure scales it and its foot in proportion to any
    /// other room.
    /// </summary>
    private const float FigureRoom = 1080;
    private const float FigureFoot = 950;
    private const float RoomBesideList = 640;
    private const float RosterRoom = 840;
    private const float refreshDelay = 0.1f;

    /// <summary>
    /// Window height of the last fit, which Update compares so that the layout is redone on a
    /// change.
    /// </summary>
    private float fittedHeight;
    /// <summary>
    /// Not null exactly while the page is subscribed to the cassette count.
    /// </summary>
    private IDisposable listener;
    private int page;

    public int CurrentHeroIndex { get; private set; }

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    private bool IsLocked => !Save.unlockHeroIndex.Contains(CurrentHeroIndex);

    private HeroUnlockConfig Offer => HeroUnlockConfigManager.Instance.GetItem(CurrentHeroIndex);

    public static string PictureOf(int heroIndex) => pictures[heroIndex];

    /// <summary>
    /// The name in the player data is a localization key, not the text to show. RefreshDisplay
    /// makes the slogan's key from it by replacing ".Name" with ".Description".
    /// </summary>
    public static string GetHeroName(int heroIndex) => GameLogic.Localization.Get(PrefabDataPlayer.GetPlayerData(heroIndex).name);

    public void ShowSample()
    {
        SetData(0);
        ShowPage(0);
    }

    public void SetData(int heroIndex)
    {
        CurrentHeroIndex = heroIndex;
        RefreshDisplay();
    }

    /// <summary>Who is shown already is pressed again: keys go on to what can be done with him.</summary>
    public void GoOn()
    {
        // The order of the array is the order of preference: going out with him, raising him,
        // buying him. Hidden buttons are passed over, and with none active the selection stays
        // where it is.
        if (Array.Find([selectAndUse, upgradeSuperLevelBtnObj, buyHeroBtn.GameObject], static button => button.ActiveInHierarchy) is { } next)
        {
            UIEvents.SelectFirst(next);
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // The ??= keeps a second show without a hide between from subscribing twice.
        listener ??= Save.cassette.Subscribe(() => StartRoutine(DelayRefresh()));
        artifactList.Moving = EndArtifactOffer;
        artifactList.filter.Changed = artifactList.order.Changed = () =>
        {
            EndArtifactOffer();
            RefreshArtifactList(true);
        };
        modList.filter.Changed = () => RefreshModList(true);
        RefreshDisplay();
        artifactList.Reset();
        modList.Reset();
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        // A delayed refresh still waiting would otherwise redraw the page after it was hidden.
        StopAllRoutines();
        StopListening();
    }

    /// <summary>The hall may go while the page is open.</summary>
    protected override void OnDestroy() => StopListening();

    /// <summary>
    /// Runs on hide and again on destroy; setting the field to null makes the second call do
    /// nothing and lets the next WindowOnShow subscribe anew.
    /// </summary>
    private void StopListening()
    {
        listener?.Dispose();
        listener = null;
    }

    /// <summary>Several things often come at once.</summary>
    private IEnumerator<Wait> DelayRefresh()
    {
        yield return Wait.Seconds(refreshDelay);
        OnWindowRefresh();
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        RefreshDisplay();
        // With false the list is asked to keep its place, so that a refresh in the middle of
        // scrolling does not throw the player back to the top.
        RefreshDownList(false);
    }

    /// <summary>From now on the agent shown goes out.</summary>
    public void SelectTheHero()
    {
        Hall.SetPlayerIndex(CurrentHeroIndex);
        RefreshDisplay();

        // The button has gone, and what lies beside it is not meant by the next press.
        UIEvents.SelectFirst(GameObject);
    }

    public void ShowHero() => ShowPage(0);

    public void ShowArtifact() => ShowPage(1);

    public void ShowMod() => ShowPage(2);

    /// <param name="page">0 the agents, 1 relics, 2 mods.</param>
    public void ShowPage(int page)
    {
        // Set first, because FitFigure and RefreshDownList below read the field to choose the room
        // and the list.
        this.page = page;
        heroTab.SetSilently(page == 0);
        artifactTab.SetSilently(page == 1);
        modTab.SetSilently(page == 2);
        agentPage.SetActive(page == 0);
        artifactPage.SetActive(page == 1);
        modPage.SetActive(page == 2);
        ruleBtn.SetActive(page > 0);
        Array.ForEach(agentOnly, part => part.SetActive(page == 0));
        FitFigure();
        RefreshDisplay();
        RefreshDownList(true);
    }

    protected override void Update()
    {
        if (GetComponent<UIRect>().Rect.Height != fittedHeight)
        {
            FitFigure();
        }
    }

    private void FitFigure()
    {
        // The stage is optional, and without it nothing is fitted. Where there is one, wall and
        // lower must be set too, as they are used below without a test.
        if (stage == null)
        {
            return;
        }

        fittedHeight = GetComponent<UIRect>().Rect.Height;
        // On the agents' tab the figure gets what the roster leaves, but at least 1080. A height
        // of 2340 gives 1500 and a scale of about 1.39; a height of 1800 would leave 960 and so
        // gives 1080 and scale 1. Beside a list it is 640 at any height, a scale of about 0.59.
        var room = page == 0 ? Math.Max(FigureRoom, fittedHeight - RosterRoom) : RoomBesideList;
        var scale = room / FigureRoom;
        wall.Size = wall.Size with { Y = room };
        stage.Position = new(0, -FigureFoot * scale);
        stage.Transform.LocalScale = new(scale);
        // The lower part starts where the wall ends, so its top margin has to be the same room.
        lower.SetMargins(new(0, room, 0, 0));
    }

    public void ShowAgentLevelUp() => Hall.ShowAgnetLevelUpPanel(CurrentHeroIndex);

    public void ShowStory() => Hall.ShowAgentStoryPanel(CurrentHeroIndex);

    public void ShowCommonUpgrade() => Hall.ShowCommonUpgradePanel(true);

    /// <summary>What relics or mods are for.</summary>
    public void ShowDetail()
    {
        if (page == 1)
        {
            Hall.ShowArtifactCorePanel();
        }
        else
        {
            UIManager.Instance.confirmationDialog.ShowDialog(null, Texts.Get("Textbox_RuleHint_Mod_Title"), Texts.Get("Textbox_RuleHint_Mod"), null, null);
        }
    }

    /// <summary>
    /// Purchase is only passed on here as the answer to the question; nothing is requested before
    /// that.
    /// </summary>
    public void BuyHero() => UIManager.Instance.confirmationDialog.Ask(
        Texts.Format("Dialog_Confirm_Buy_This_Hero", buyHeroBtn.CurrencyText, heroNameLabel.Text), Purchase, Texts.Get("Dialog_Buy_Confirm"), positive: false);

    /// <summary>
    /// Draws the slots of all tabs, hidden ones too, so changing tabs never shows those of the
    /// agent before. The scrolling lists are not part of it.
    /// </summary>
    public void RefreshDisplay()
    {
        var data = PrefabDataPlayer.GetPlayerData(CurrentHeroIndex);
        ShowRoster();
        ShowFigure();
        heroNameLabel.Text = GetHeroName(CurrentHeroIndex);
        sloganLabel.Text = GameLogic.Localization.Get(data.name.Replace(".Name", ".Description"));
        ShowLevels();
        ShowButtons();
        // Both rows of relic slots share one index, so coreArtifactSlots must be at least as long
        // as bodySlots.
        for (var i = 0; i < bodySlots.Length; i++)
        {
            bodySlots[i].RefreshUI(i);
            coreArtifactSlots[i].RefreshUI(i);
        }

        ShowModSlots();
        ShowEnergy();
        CalculateBrands();
        for (var i = 0; i < slots.Length; i++)
        {
            // An agent whose talents are null counts as having none, and all his talent slots are
            // hidden.
            var shown = i < (data.talents?.Length ?? 0);
            slots[i].GameObject.SetActive(shown);
            if (shown)
            {
                slots[i].SetData(CurrentHeroIndex, i);
            }
        }
    }

    private void RefreshDownList(bool toTop)
    {
        if (page == 1)
        {
            RefreshArtifactList(toTop);
        }
        else if (page == 2)
        {
            RefreshModList(toTop);
        }
    }

    private void ShowRoster()
    {
        // Slots take agents by their place in this order, not by hero index. There must be at
        // least as many agents as agentSlots, or order[i] throws.
        var order = PlayerSaveData.allHeroIndex.OrderBy(static hero => PrefabDataPlayer.GetPlayerData(hero).heroDisplayOrder).ToArray();
        for (var i = 0; i < agentSlots.Length; i++)
        {
            agentSlots[i].RefreshUI(order[i], order[i] == CurrentHeroIndex);
        }
    }

    private void ShowFigure()
    {
        UIMobilePlayerDisplay.Show(figure, CurrentHeroIndex);
        figure.Color = IsLocked ? Palette.Deep : Color.White;
        pedestal.Sprite = Sprites.Get("hall/pedestal_" + PictureOf(CurrentHeroIndex));
    }

    private void ShowLevels()
    {
        heroLevelNode.SetActive(!IsLocked);
        superLevelNode.SetActive(!IsLocked && Save.superLevel.level > 0);
        // An agent without a saved level reads as level 1.
        agentLevel.Text = Texts.Format("UI_Level", Save.heroLevel.GetValueOrDefault(CurrentHeroIndex)?.level ?? 1);
        superLevel.Text = Texts.Format("Agent_Super_Level", Save.superLevel.level);
        // Without a hall nobody can reckon the stats, and the two labels keep what they last
        // showed.
        if (Hall is { } hall)
        {
            hall.GetPlayerLiftAndDmg(CurrentHeroIndex, out var hp, out var attack, out var artifactHp, out var artifactAttack);
            life.Show(hp, artifactHp);
            damage.Show(attack, artifactAttack);
        }
    }

    private void ShowButtons()
    {
        // Price is 0 for an agent who is owned, has no offer or has an offer with PriceID 0. A
        // locked one with 0 gets the text on how he is won, and one with a price above 0 gets the
        // buy button instead, so the two are never shown together.
        var price = IsLocked ? Offer?.PriceID ?? 0 : 0;
        unlockInfoNode.SetActive(IsLocked && price == 0);
        // The offer's own text goes first; the agent's data fills in when there is no offer or its
        // text is null.
        unlockInfoLabel.Text = Offer?.UnlockDesc ?? GameLogic.Localization.Get(PrefabDataPlayer.GetPlayerData(CurrentHeroIndex).unlockInfor);
        upgradeSuperLevelBtnObj.SetActive(!IsLocked && PortraitUIMobileAgentLevelUpPanel.CanRise(CurrentHeroIndex));
        levelUpHint.SetActive(GetLevelUpRedDotNum(CurrentHeroIndex) > 0);
        selectAndUse.SetActive(!IsLocked && CurrentHeroIndex != Save.lastSelectIndex);
        inUse.SetActive(CurrentHeroIndex == Save.lastSelectIndex);
        buyHeroBtn.GameObject.SetActive(price > 0);
        buyHeroBtn.RefreshUI(price);
    }

    /// <summary>
    /// The request has two forms. With paid false it names the agent to buy; with paid true it
    /// sends hero 0 and asks for what the last paid order brings.
    /// </summary>
    private void Purchase() => PurchaseRoad.Go<CallbackBuyUnlockHero>(
        (paid, done) => ServiceNetworkManager.Instance.Service.BuyUnlockHeroAsync(new() { heroID = paid ? 0 : CurrentHeroIndex, getLastPayedOrderAwardInfo = paid }, done),
        static reply => reply.product,
        reply =>
        {
            // The items must be saved before OnWindowRefresh, which draws from the save.
            Save.SaveAllItemValue(reply.leftItems);
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Unlock_Hero_Succeed"));
            Hall?.ShowNewHeroUnlock(CurrentHeroIndex);
            OnWindowRefresh();
        });
}

/// <summary>One value of an agent, and the part of it that his relics give.</summary>
public sealed class AgentStat : Component
{
    public Label value;
    public Label gain;

    /// <summary>
    /// The gain is written beside the own value, not added to it, and the label is emptied when
    /// relics give nothing.
    /// </summary>
    public void Show(int own, int artifacts)
    {
        value.Text = own.ToCurrencyFormat();
        gain.Text = artifacts > 0 ? "+" + artifacts.ToCurrencyFormat() : "";
    }
}

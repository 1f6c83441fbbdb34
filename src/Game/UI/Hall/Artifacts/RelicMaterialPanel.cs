/*
 * Drives a window in which a relic takes in others for a star or an awakening. SetData must come
 * first: it makes the Feed that holds target, places and choices, and without it WindowOnShow
 * draws nothing. RefreshUI then shows target, price, chosen relics and the list from Offer. A tap
 * on a cell runs through ClickDownArtifact to Choose, which puts the relic into the Feed and lets
 * it fly, with Flying barring further taps on the list until it lands. Subclasses say what is
 * offered and how choices look, and call Send to spend them.
 */
using System.Linq;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A relic gains something for good, and others are used up for it: what the windows of stars and awakenings have in common.</summary>
public abstract class RelicMaterialPanel : UIWindowBase, ISampled
{
    public PortraitUIMobileUnitDisplay targetSlot;
    public Label vaNameLabel;
    public Label rarityLabel;
    public Label levelLabel;
    public Image vaTypeIcon;
    public Image[] beforeStarNumImgs;
    public Image[] afterStarNumImgs;

    /// <summary>What it takes.</summary>
    public Label vaNeedLabel;
    public PortraitUIMobileWeaponUpgradeAsset cassetteAsset;
    public PortraitUIMobileGrayButton stepUpBtn;
    public ScrollList gridView;
    public Label emptyView;
    /// <summary>
    /// One item serves all flights, which is why a second relic can't set off before the first has
    /// landed.
    /// </summary>
    public PortraitUIMobileVAFlyItem flyItem;

    /// <summary>
    /// The list as last drawn. ShowCell looks its index up here, so this changes only in ShowList,
    /// together with the grid.
    /// </summary>
    private VoidArtifactValue[] offered = [];

    protected static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>What is chosen.</summary>
    protected ArtifactFeed Feed { get; private set; }

    protected VoidArtifactValue Target => Feed.Target;

    /// <summary>The place that a relic is on its way to; -1 for none. Until it is there nothing else is chosen.</summary>
    protected int Flying { get; private set; } = -1;

    /// <summary>It can have no more.</summary>
    protected bool IsDone => Feed.Places.Count == 0;

    protected abstract PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState Kind { get; }

    /// <summary>Key of the text that tells how it works.</summary>
    protected abstract string Rule { get; }

    /// <summary>
    /// Starts over with a new Feed, and frees the window for taps even if a relic was still flying.
    /// It draws nothing; the caller refreshes afterwards.
    /// </summary>
    public void SetData(VoidArtifactValue relic)
    {
        Feed = new ArtifactFeed(relic, Kind);
        Flying = -1;
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        if (Feed != null)
        {
            // A flight cut short by closing the window may have left the item visible.
            flyItem.GameObject.SetActive(false);
            RefreshUI(false);
        }
    }

    /// <summary>A relic that was worn may have come into the bag.</summary>
    public override void OnWindowRefresh() => RefreshUI(true);

    public void ShowDetail() => UIManager.Instance.confirmationDialog.ShowDialog(null, Texts.Get("Relic_" + Kind), Texts.Get(Rule), null, null);

    public void Close() => window.OnBtnBack();

    public abstract void ShowSample();

    protected static void Refuse(string key) => UIManager.Instance.commonHint.ShowErrorHint(Texts.Get(key));

    /// <summary>What there is to choose from, in its order.</summary>
    protected abstract VoidArtifactValue[] Offer();

    /// <summary>
    /// Draws the choices from Feed and Flying. It runs twice per chosen relic, at take-off and at
    /// landing, so it must bear being repeated.
    /// </summary>
    protected abstract void ShowChosen();

    /// <summary>Where a chosen relic flies to.</summary>
    protected abstract GameObject PlaceOf(int place);

    protected virtual void RefreshUI(bool keepPosition)
    {
        var data = Target.GetArtifactData();
        targetSlot.RefreshUI(Target, 0, true);
        vaNameLabel.Text = data.LocalizedName();
        rarityLabel.Text = Texts.Get("Relic_" + data.rarity);
        levelLabel.Text = Texts.Format("UI_Level", Target.level);
        vaTypeIcon.Sprite = Sprites.Get(PortraitUIMobileArtifactDetailPanel.TypeIconOf(data.type));
        PortraitUIMobileArtifactDetailPanel.ShowStars(beforeStarNumImgs, Target);
        // With nothing left to gain there is no next state to ask for, so both rows show the same
        // stars.
        PortraitUIMobileArtifactDetailPanel.ShowStars(afterStarNumImgs, IsDone ? Target : Feed.Next);
        cassetteAsset.GameObject.SetActive(!IsDone);
        cassetteAsset.RefreshUI(GameConfig.Item_Material_Cassette_ID, Feed.Cassettes);
        stepUpBtn.GameObject.SetActive(!IsDone);
        // Free is the next open place or -1, so the button is grey at 0 or above, and also at -1
        // while the cassettes fall short.
        stepUpBtn.SetGray(Feed.Free >= 0 || !cassetteAsset.Enough);
        ShowChosen();
        ShowList(keepPosition);
    }

    protected void ShowList(bool keepPosition)
    {
        offered = Offer();
        gridView.Show(offered.Length, ShowCell, keepPosition);
        emptyView.GameObject.SetActive(offered.Length == 0);
        emptyView.Text = Texts.Get("Relic_No_" + Kind);
    }

    /// <summary>The next free place; -1 when all are full.</summary>
    protected virtual int FindPlace() => Feed.Free;

    protected virtual void TakeBack(int place)
    {
        Feed.Remove(place);
        RefreshUI(true);
    }

    /// <summary>
    /// The relic is held in a local because Target follows the Feed, which may belong to another
    /// relic by the time the answer comes.
    /// </summary>
    protected void Send(UpgradeVoidArtifactType kind)
    {
        var before = Target;
        ArtifactRequests.Grow(before, [.. Feed.Relics.Select(static relic => relic.id)], null, kind, now =>
        {
            UIManager.Instance.PlayUpgradeSuccessSFX();

            // All ways back from the congratulation lead to the relic.
            PortailtHallUIManager.instance?.CloseDownTo(window);
            PortailtHallUIManager.instance?.ShowVAUpCongratulationPanel(before, now);
        });
    }

    protected static void PlayClick() => FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.clickArtifactSound);

    private void ShowCell(GameObject cell, int index)
    {
        // The click keeps this relic rather than the index, which could mean another one after the
        // list is offered anew.
        var relic = offered[index];
        cell.GetComponent<PortraitUIMobileArtifactLevelStepUpDownSlot>().RefreshUI(relic, Feed.PlaceOf(relic) >= 0, !Feed.Takes(relic), () => ClickDownArtifact(relic, cell));
    }

    private void ClickDownArtifact(VoidArtifactValue relic, GameObject cell)
    {
        if (Flying >= 0)
        {
            return;
        }

        // Asked before the other tests, so that a chosen relic can be given back whatever they
        // would say of it.
        if (Feed.PlaceOf(relic) is >= 0 and var chosen)
        {
            TakeBack(chosen);
        }
        else if (!Feed.Takes(relic))
        {
            Refuse("NoticeError_Artifact_Upgrade_NotStepMaterial");
        }
        else if (relic.level >= relic.GetRarityMaxLevel())
        {
            Refuse("NoticeError_Artifact_Upgrade_LevelMaxed");
        }
        else if (relic.CheckInEquip(out var slot))
        {
            // Taking it off does not choose it; the list is redrawn and the player taps again.
            UIManager.Instance.confirmationDialog.Ask(Texts.Get("Dialog_Sure_UnEquipThis"), () => ArtifactRequests.UnEquip(slot, () => RefreshUI(true)), positive: false);
        }
        else
        {
            PlayClick();
            Choose(relic, cell);
        }
    }

    private void Choose(VoidArtifactValue relic, GameObject cell)
    {
        // Must be read before TryPut fills a place: with only place 0 taken this gives 1,
        // afterwards it would give the next one.
        var place = FindPlace();
        if (!Feed.TryPut(new Fodder(relic, 0)))
        {
            Refuse(IsDone ? "Notice_Artifact_Upgrade_DoneSelect" : "NoticeError_Artifact_Upgrade_FullSlot");
            return;
        }

        // Set before the refresh, so that ShowChosen can leave out the relic in flight: with two
        // chosen the awakening window says 1 until landing, then 2.
        Flying = place;
        RefreshUI(true);
        flyItem.Fly2Target(relic, cell, PlaceOf(place), () =>
        {
            // List and button have counted the relic since take-off, so the chosen ones alone are
            // redrawn.
            Flying = -1;
            ShowChosen();
        });
    }
}

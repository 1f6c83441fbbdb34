/*
 * Moves relics and shards between the list and the places. A tap in the list goes through
 * ClickRelic or ClickShard to Put, which hands the fodder to feed and redraws through Changed;
 * TakeOut is the way back. For levels the fodder is in its place at once, while for stars and
 * awakening a relic flies there first, and until it lands the flying field holds off filling,
 * relic taps and removal.
 */
using System.Numerics;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

// How things come into the places and out of them again.
public sealed partial class PortraitUIMobileArtifactLevelAndStepUpPanel
{
    private const float fewScale = 1.8f;

    /// <summary>Larger while there are few places.</summary>
    public Transform spawnRoot;
    public PortraitUIMobileArtifactLevelStepUpSlot template;
    public PortraitUIMobileVAFlyItem flyItem;

    /// <summary>
    /// Made by the first ShowPlaces, which must have run before Put can aim a flight at one of its
    /// cells.
    /// </summary>
    private CellPool<PortraitUIMobileArtifactLevelStepUpSlot> artifactSlots;

    /// <summary>The place that a relic is on its way to; -1 for none.</summary>
    private int flying = -1;

    public void OneClickFill()
    {
        if (flying >= 0)
        {
            return;
        }

        // Taken before Fill, because Changed shows only the difference.
        var before = (feed.AddedExp, feed.Growth.Level);
        if (feed.Fill() is { } problem)
        {
            Refuse(problem);
        }

        Changed(before);
    }

    private static void Refuse(string key) => UIManager.Instance.commonHint.ShowErrorHint(Texts.Get(key));

    private void ClickShard(int shard)
    {
        if (state != PanelState.LevelUp)
        {
            Refuse("NoticeError_Artifact_Upgrade_NotStepMaterial");
        }
        else if (feed.CountOf(shard) < Save.GetItemNum(shard))
        {
            // No cell is needed: shards get here only for levels, where Put returns before the
            // flight that would read it.
            Put(new Fodder(null, shard), null);
        }
    }

    private void ClickSub(int shard) => TakeOut(feed.PlaceOf(shard));

    private void ClickRelic(VoidArtifactValue relic, GameObject cell)
    {
        if (flying >= 0)
        {
            return;
        }

        // Asked first, so that a tap on a relic already placed takes it out instead of being
        // judged as new fodder.
        if (feed.PlaceOf(relic) is >= 0 and var place)
        {
            if (state != PanelState.AwakeUp)
            {
                PlayClick();
            }

            TakeOut(place);
        }
        else if (!feed.Takes(relic))
        {
            Refuse("NoticeError_Artifact_Upgrade_NotStepMaterial");
        }
        else if (state == PanelState.Empty)
        {
            PlayClick();
            // With nothing chosen yet, the tap picks the relic that is to grow, not one to feed
            // it.
            Begin(relic, PanelState.LevelUp);
            PortailtHallUIManager.instance?.Below<PortraitUIMobileArtifactDetailPanel>(window)?.TurnTo(relic);
            RefreshUI();
        }
        else if (relic.CheckInEquip(out var slot))
        {
            // Agreeing only takes it off; it needs another tap to be put in.
            UIManager.Instance.confirmationDialog.Ask(Texts.Get("Dialog_Sure_UnEquipThis"), () => ArtifactRequests.UnEquip(slot, RefreshUI), positive: false);
        }
        else if (state != PanelState.LevelUp && relic.level >= relic.GetRarityMaxLevel())
        {
            Refuse("NoticeError_Artifact_Upgrade_LevelMaxed");
        }
        else
        {
            PlayClick();
            Put(new Fodder(relic, 0), cell);
        }
    }

    private static void PlayClick() => FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.clickArtifactSound);

    /// <param name="cell">It flies from there; without one it is there at once.</param>
    private void Put(Fodder fodder, GameObject cell)
    {
        // When the places are full but the target is below its limit, this lets the fodder
        // through, so that TryPut refuses it and the player reads about full places instead.
        if (state == PanelState.LevelUp && feed.IsAtCap && (feed.Free >= 0 || Target.level >= Target.GetMaxLevel()))
        {
            Refuse(Target.level < Target.GetMaxLevel() ? "Notice_Artifact_Upgrade_DoneSelect" : "Notice_Artifact_Reach_Max");
            return;
        }

        // Read before TryPut, which uses up the free place.
        var (place, before) = (feed.Free, (feed.AddedExp, feed.Growth.Level));
        if (!feed.TryPut(fodder))
        {
            Refuse("NoticeError_Artifact_Upgrade_FullSlot");
            return;
        }

        if (state == PanelState.LevelUp)
        {
            Changed(before);
            // For a relic ClickRelic has already played the click.
            if (fodder.Relic == null)
            {
                PlayClick();
            }

            return;
        }

        // Set before the redraw, so that ShowPlaces leaves this place empty until the relic lands,
        // although feed already counts it.
        flying = place;
        Changed(before);
        flyItem.Fly2Target(fodder.Relic, cell, artifactSlots[place].GameObject, () =>
        {
            flying = -1;
            ShowPlaces();
        });
    }

    private void TakeOut(int place)
    {
        // A place of -1 means that the thing lies in none, and the tap does nothing.
        if (place >= 0 && flying < 0)
        {
            feed.Remove(place);
            addedCountLabel.GameObject.SetActive(false);
            RefreshUI();
        }
    }

    /// <summary>The experience that has come leaps up over the bar.</summary>
    private void Changed((int Exp, int Level) before)
    {
        RefreshUI();
        // Going from 300 to 450 shows +150; without a gain there is neither sound nor number.
        if (state == PanelState.LevelUp && feed.AddedExp > before.Exp)
        {
            FeedingSounds.Play(feed.Growth.Level > before.Level, expBar.Share);
            addedCountLabel.Text = $"+{feed.AddedExp - before.Exp}";
            addedCountLabel.GameObject.SetActive(true);
            Tween.RestartAll(addedCountLabel.GameObject);
        }
    }

    private void ShowPlaces()
    {
        artifactSlots ??= new(template);
        spawnRoot.LocalScale = new Vector2(state == PanelState.LevelUp ? 1 : fewScale);
        var cells = artifactSlots.Show(feed.Places.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            // The loop variable is shared by all the lambdas, so without a copy each tap would
            // name the place after the last.
            var place = i;
            cells[i].RefreshUI(i == flying ? null : feed.Places[i], () => TakeOut(place));
        }
    }
}

/*
 * Turns a press of the upgrade button into a refusal, a question or a request, and takes in the
 * relic that comes back. Upgrade looks at the cassettes first and then at the material; stars and
 * awakenings go on to the confirm window, while levels are sent from here. Grown and
 * OnSteUpSuccess both start over through Begin and then redraw.
 */
using System.Collections.Generic;
using System.Linq;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

// The button that uses up what was put in, and the server's answer.
public sealed partial class PortraitUIMobileArtifactLevelAndStepUpPanel
{
    public void Upgrade()
    {
        if (!cassette.Enough)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_No_EnoughCassette"));
        }
        else if (!HasEnough)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get(state == PanelState.StepUp ? "NoticeError_Need_Full_Slot" : "NoticeError_No_EnoughUpMaterial"));
        }
        else if (state != PanelState.LevelUp)
        {
            PortailtHallUIManager.instance.ShowArtifactStepUpConfirm(Chosen, Target, feed.Next.level, state == PanelState.AwakeUp);
        }
        else if (feed.Overflow > 0 && ArtifactRequests.MissedAmong(Chosen, UpgradeVoidArtifactType.Normal).Length == 0)
        {
            // Send is passed as the callback, so no request goes out here.
            UIManager.Instance.confirmationDialog.Ask(Texts.Format("Notice_Artifact_Upgrade_Overflow", feed.Overflow), Send, positive: false);
        }
        else
        {
            Send();
        }
    }

    private List<int> Chosen => [.. feed.Relics.Select(static relic => relic.id)];

    private void Send() => ArtifactRequests.Grow(Target, Chosen, feed.Shards, UpgradeVoidArtifactType.Normal, Grown);

    private void Grown(VoidArtifactValue now)
    {
        // Target reads from the feed, which Begin replaces, so the old relic is kept for the level
        // comparison below.
        var before = Target;
        UIManager.Instance.PlayUpgradeSuccessSFX();
        Begin(now, state);
        addedCountLabel.GameObject.SetActive(false);
        RefreshUI();
        Tween.RestartAll(targetSlot.GameObject);
        if (Target.level > before.level)
        {
            grown.Show(Target.level);
        }
    }

    /// <summary>A star or an awakening came from the window that asks for it.</summary>
    public void OnSteUpSuccess()
    {
        Begin(ArtifactRequests.AsItIs(Target), state);
        RefreshUI();
    }
}

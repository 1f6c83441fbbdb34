using System;
using System.Linq;
using Brindlex.Table;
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
        else if (Question is { } question)
        {
            UIManager.Instance.confirmationDialog.ShowDialog(null, "", question, _ => Send(), static _ => { }, true, false);
        }
        else
        {
            Send();
        }
    }

    /// <summary>The lesson says what to do.</summary>
    private static bool InLesson => PortraitMainMenuTutorialManager.instance?.InTutorial == true;

    /// <summary>What the player should think about first.</summary>
    private string Question => state switch
    {
        PanelState.LevelUp when !InLesson && feed.Relics.Any() => Texts.Get("Notice_Artifact_Upgrade_RareArti"),
        PanelState.LevelUp when feed.Overflow > 0 => Texts.Format("Notice_Artifact_Upgrade_Overflow", feed.Overflow),
        PanelState.StepUp when !InLesson && feed.Relics.Any(static relic => relic.GetArtifactData() is { rarity: not VoidArtifactRarity.Rare, fodderType: VAFodderType.VAFodderTypeNormal }) =>
            Texts.Get("Notice_Artifact_Stepup_RareArti"),
        _ => null,
    };

    private void Send()
    {
        var service = ServiceNetworkManager.Instance.Service;
        var (target, relics, shards) = (Target, feed.Relics.Select(static relic => relic.id).ToList(), feed.Shards);
        var kind = state switch
        {
            PanelState.StepUp => UpgradeVoidArtifactType.Ascend,
            PanelState.AwakeUp => UpgradeVoidArtifactType.Awake,
            _ => UpgradeVoidArtifactType.Normal,
        };
        if (target.CheckInEquip(out var slot))
        {
            service.UpgradeVoidArtifactOnBodyAsync(new PlayerRequestUpgradeVoidArtifactOnBody { slotIndex = slot, useArtifacts = relics, useItems = shards, operateType = kind }, (head, reply) =>
            {
                if (head.Errno == 0)
                {
                    Save.voidArtifactInBag.CopyFrom(reply.voidArtifactInBag);
                    Save.voidArtifactOnBody.CopyFrom(reply.voidArtifactOnBody);
                    Grown(reply.items, target, () => Save.voidArtifactOnBody[slot]);
                }
            });
        }
        else
        {
            service.UpgradeVoidArtifactInBagAsync(new PlayerRequestUpgradeVoidArtifactInBag { artifactID = target.id, useArtifacts = relics, useItems = shards, operateType = kind }, (head, reply) =>
            {
                if (head.Errno == 0)
                {
                    Grown(reply.items, target, () => Save.voidArtifactInBag[target.id]);
                }
            });
        }
    }

    /// <summary>A new star or awakening is shown large; levels only here.</summary>
    private void Grown(AllItemValue items, VoidArtifactValue before, Func<VoidArtifactValue> read)
    {
        Save.SaveAllItemValue(items);
        UIManager.Instance.PlayUpgradeSuccessSFX();
        Begin(read(), state);
        if (state is PanelState.StepUp or PanelState.AwakeUp)
        {
            PortailtHallUIManager.instance?.ShowVAUpCongratulationPanel(before, Target);
            return;
        }

        addedCountLabel.GameObject.SetActive(false);
        RefreshUI();
        Tween.RestartAll(targetSlot.GameObject);
        if (Target.level > before.level)
        {
            grown.Show(Target.level);
        }
    }
}

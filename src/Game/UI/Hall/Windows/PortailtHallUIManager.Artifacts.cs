/*
 * Opens the windows for relics and runs the draws that bring new ones. The Show methods pair a
 * window with the data that it is given through Open. OneGacha, TenGacha and AdFodderGacha each
 * build a request and pass it to Draw, which sends it, stores the items of a good reply and opens
 * the reveal through ShowOpenGachaPanel. The relics held before the draw are noted first, so that
 * the reveal gets the earlier set. Some steps also push the tutorial forward, if there is one.
 */
using System.Collections.Generic;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using purchase;

namespace Brindlex;

// The void artifacts and the machine that draws them.
public sealed partial class PortailtHallUIManager
{
    public void ShowGachaPanel()
    {
        // When Ask refuses, nothing opens and the red dot is not marked as clicked.
        if (PortraitUIMoblieFunctionButton.Ask(UnlockFunction.UFGacha))
        {
            RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Gacha);
            Open<PortraitUIMobileGachaPanel>("MP_Artifact", null, _ => Select(static bar => bar.gachaArtifactBtn));
        }
    }

    public void ShowArtifactCorePanel() => Open<PortraitUIMobileArtifactCorePanel>("Artifact_Core_Panel");

    /// <param name="showTalent">The window leads on to the talent that the relic changes.</param>
    public void ShowArtifactDetailPanel(VoidArtifactValue data, FromType from = FromType.FromSlotCanEquip, bool showTalent = true)
    {
        // One panel class serves two windows: a relic from the draw is shown in the look window,
        // one of any other origin in the detail window.
        Open<PortraitUIMobileArtifactDetailPanel>(from == FromType.FromGacha ? "Artifact_Look_Panel" : "Artifact_Detail_Panel", panel => panel.SetData(data, from, showTalent));
        if (from != FromType.FromGacha)
        {
            PortraitMainMenuTutorialManager.instance?.ForceGoNextInCode(7, TutorialStepType.Gacha);
            PortraitMainMenuTutorialManager.instance?.ForceGoNextInCode(1, TutorialStepType.VAEquip);
        }
    }

    public void ShowArtifactLevelStepUpPanel(VoidArtifactValue data, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState state, bool onlyFodder = false) =>
        Open<PortraitUIMobileArtifactLevelAndStepUpPanel>("Artifact_Level_Up_Step_Up_Panel_New", panel => panel.SetData(data, state, onlyFodder));

    public void ShowStepUpPanel(VoidArtifactValue data) => Open<PortraitUIMobileVAStepUpPanel>("Artifact_Star_Up_Panel", panel => panel.SetData(data));

    public void ShowWakeUpPanel(VoidArtifactValue data) => Open<PortraitUIMobileVAwakePanel>("Artifact_Wake_Panel", panel => panel.SetData(data));

    /// <param name="selected">Relics of the bag that are used up.</param>
    /// <param name="forWake">Else for a star.</param>
    public void ShowArtifactStepUpConfirm(List<int> selected, VoidArtifactValue now, int nextLevelValue, bool forWake) =>
        Open<PortraitUIMobileArtifactStepUpConfirmPanel>("Artifact_Level_Up_Step_Up_Detail_Panel", panel => panel.RefreshUI(selected, now, nextLevelValue, forWake));

    /// <summary>All relics that a place could hold.</summary>
    public void ShowArtifactListPanel(int index, VoidArtifactType type) => Open<PortraitUIMobileSimpleArtifactListPanel>("Artifact_List_Panel_Lite", panel => panel.SetIndexAndType(index, type));

    public void ShowVAUpCongratulationPanel(VoidArtifactValue from, VoidArtifactValue to) =>
        Open<PortraitUIMobileVAUpCongratulationPanel>("Artifact_Up_Congratulations", panel => panel.InjectData(from, to));

    public void ShowAllArtifactListPanel() => Open<PortraitUIMobileArtifactListPanel>("Artifact_List_Panel");

    /// <param name="held">Relics that the player had before.</param>
    /// <param name="tenGacha">Several cards: ten, or five for an advert.</param>
    public void ShowOpenGachaPanel(ItemAttachment[] items, HashSet<int> held, bool tenGacha, bool fodder) => Open<PortraitUIMobileOpenArtifactPanel>("Shop_Open_Artifact", panel =>
    {
        // Handed over before the cards are; null becomes an empty set, so the panel does not
        // receive null.
        panel.SetHeld(held ?? [], fodder);
        // The flag decides first, then the count: without it items[0] is shown alone, so there
        // must be at least one item. With it, five go to FiveGacha and any other number, such as
        // ten, to TenGacha.
        if (!tenGacha)
        {
            panel.OneGacha(items[0]);
        }
        else if (items.Length == 5)
        {
            panel.FiveGacha(items);
        }
        else
        {
            panel.TenGacha(items);
        }
    });

    /// <summary>The draw of the lesson comes from a pool of its own.</summary>
    public void OneGacha(bool fodder) => Draw(new PlayerRequestGacha
    {
        type = fodder ? GameConfig.Gacha_Fodder : PortraitMainMenuTutorialManager.instance is { NeedTutorialGacha: true } ? GameConfig.Gacha_Tutorial : GameConfig.Gacha_Normal,
    }, false, fodder);

    public void TenGacha(bool fodder) => Draw(new PlayerRequestGacha { type = fodder ? GameConfig.Gacha_Fodder : GameConfig.Gacha_Normal, isGacha10 = true }, true, fodder);

    /// <summary>An advert was watched for it.</summary>
    public void AdFodderGacha() => Draw(new PlayerRequestGacha { type = GameConfig.Gacha_Fodder, gachaCountType = GachaCountType.AdFodder }, true, false);

    private void Draw(PlayerRequestGacha request, bool tenGacha, bool fodder) => ServiceNetworkManager.Instance.Service.GachaAsync(request, (head, reply) =>
    {
        // Any other Errno leaves the save as it is and opens no window here.
        if (head.Errno == 0)
        {
            var save = PlayerSaveData.Current;
            // A copy made before the reply is stored; in the set that the reply brings, the new
            // relics could already count as held.
            HashSet<int> held = [.. save.artifactHeld];
            save.SaveAllItemValue(reply.items);
            // Each item of the reply becomes an attachment of its own with count 1, so a relic
            // drawn twice gives two entries.
            ShowOpenGachaPanel(reply.getItems.ConvertAll(static item => new ItemAttachment(item, 1)).ToArray(), held, tenGacha, fodder);
            // Null becomes empty, because the spread above would throw on null at the next draw.
            save.artifactHeld = reply.artifactHeld ?? [];
            PortraitMainMenuTutorialManager.instance?.ForceGoNextInCode(2, TutorialStepType.Gacha);
        }
    });
}

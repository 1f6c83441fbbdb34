using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Brindlex;

// The void artifacts and the machine that draws them.
public sealed partial class PortailtHallUIManager
{
    public void ShowGachaPanel() => Open("MP_Artifact");

    public void ShowArtifactCorePanel() => Open("Artifact_Core_Panel");

    public void ShowArtifactDetailPanel(VoidArtifactValue data) => Open("Artifact_Detail_Panel");

    public void ShowStepUpPanel(VoidArtifactValue data) => Open("Artifact_Star_Up_Panel");

    public void ShowWakeUpPanel(VoidArtifactValue data) => Open("Artifact_Wake_Panel");

    public void ShowVAUpCongratulationPanel(VoidArtifactValue from, VoidArtifactValue to) => Open("Artifact_Up_Congratulations");

    public void ShowArtifactListPanel(int index, VoidArtifactType type) => Open("Artifact_List_Panel_Lite");

    public void ShowAllArtifactListPanel() => Open("Artifact_List_Panel");

    public void ShowOpenGachaPanel(ItemAttachment[] items, HashSet<int> held, bool tenGacha, bool fodder) => Open("Shop_Open_Artifact");
}

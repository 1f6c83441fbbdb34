using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Tells that relics are for all agents, also for those who are still to come.</summary>
public sealed class PortraitUIMobileArtifactCorePanel : UIWindowBase, ISampled
{
    public Image[] agents;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        for (var hero = 0; hero < agents.Length; hero++)
        {
            agents[hero].Sprite = Sprites.Get(BrindlexConfig.Instance.heroAvatar[hero]);
            agents[hero].Look = PlayerSaveData.Current.unlockHeroIndex.Contains(hero) ? Look.Plain : UIArtConfig.Instance.uiGrayMaterial;
        }
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample() => WindowOnShow();
}

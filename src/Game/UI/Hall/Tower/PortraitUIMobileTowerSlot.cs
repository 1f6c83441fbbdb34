using Brindlex.Table;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>One level in the tower's list.</summary>
public sealed class PortraitUIMobileTowerSlot : Component
{
    public Label levelObj;
    public Label timeObj;
    public GameObject undoneObj;
    public Label buildObj;

    /// <summary>Three stars and the recommended agent.</summary>
    public Image[] starObj;
    public Image heroImage;
    public GameObject lockMask;

    /// <summary>Shown behind the number: every fifth level has somebody who rules there, every tenth somebody worse.</summary>
    public ClayPanel levelType;

    /// <summary>They burn beside a level that is cleared.</summary>
    public GameObject fires;

    /// <summary>The player's agent, on the next one.</summary>
    public GameObject climber;

    private TowerSlotData holderTowerSlotData;

    public void RefreshUI(TowerSlotData data)
    {
        holderTowerSlotData = data;
        var row = data.endLessBattleData;
        levelObj.Text = StringPool.GetCachedString(row.Level);
        levelType.Glaze = row.Level % 10 == 0 ? Palette.Persimmon : row.Level % 5 == 0 ? Palette.Orchid : Palette.Haze;
        lockMask.SetActive(data.locked);
        levelObj.GameObject.SetActive(!data.locked);
        undoneObj.SetActive(data.bestTime == 0);
        var isNext = data.bestTime == 0 && !data.locked;

        // Who has won all of them begins on the highest.
        GetComponent<Selectable>().First = isNext || (!data.locked && EndLessBattleDataManager.Instance.GetItem(row.Level + 1) == null);
        if (isNext)
        {
            PortraitMainMenuTutorialStep.Announce(new() { stepType = GameLogic.TutorialStepType.Tower, tutorialIndex = 2, isSoftStep = true }, GameObject);
        }

        climber.SetActive(isNext);
        fires.SetActive(data.bestTime > 0);
        timeObj.GameObject.SetActive(data.bestTime > 0);
        timeObj.Text = data.Time;
        buildObj.Text = string.IsNullOrEmpty(row.Build) ? "" : Texts.Get(row.Build);
        for (var i = 0; i < starObj.Length; i++)
        {
            starObj[i].Color = data.Has(i) ? Color.White : Palette.Ink.WithAlpha(0.6f);
        }

        heroImage.GameObject.SetActive(data.Face != null);
        heroImage.Sprite = Sprites.Find(data.Face ?? "");
    }

    private void OnShowDetailPanel()
    {
        if (holderTowerSlotData.locked)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Unlock_After_Pass_Last_Layer"));
        }
        else
        {
            PortailtHallUIManager.instance?.ShowTowerLevelDetail(holderTowerSlotData);
            PortraitMainMenuTutorialManager.instance?.ForceGoNextInCode(2, GameLogic.TutorialStepType.Tower);
        }
    }
}

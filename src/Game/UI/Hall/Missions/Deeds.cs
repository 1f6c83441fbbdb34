using System.Linq;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What the player has done and could do: what is done comes first, and what nobody knows yet stands nameless at the end.</summary>
public static class Deeds
{
    public static void Show(ScrollList list, Label count)
    {
        AchievementUnlockData[] all = [.. AchievementUnlockDatabase.Instance.GetAchievementsCommon()
            .OrderBy(static deed => IsDone(deed) ? 0 : deed.isHidden ? 2 : 1).ThenBy(static deed => deed.DataId)];
        count.Text = $"{all.Count(IsDone)}/{all.Length}";
        list.Show(all.Length, (cell, index) => cell.GetComponent<UIAchievementSlot>().SetShowLike(all[index], IsDone(all[index])));
    }

    private static bool IsDone(AchievementUnlockData achievement) => StatAndAchievementManager.Instance.GetAchievement(achievement.DataId);
}

/// <summary>All deeds, beside the tasks, and the numbers of all runs.</summary>
public sealed class PortraitUIMobileDeeds : UIWindowBase, ISampled
{
    public ScrollList scrollView;
    public Label countLabel;
    public Label[] numbers;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        ShowSample();
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample()
    {
        UIStatPanel.Show(numbers);
        Deeds.Show(scrollView, countLabel);
    }
}

/// <summary>One deed of the list.</summary>
public sealed class UIAchievementSlot : Component
{
    public Image icon;
    public Label nameLabel;
    public Label detailLabel;
    public GameObject doneMark;

    public void SetShowLike(AchievementUnlockData achievement, bool unlocked)
    {
        var isSecret = achievement.isHidden && !unlocked;
        icon.Sprite = Sprites.Get(isSecret ? "icons/lock" : achievement.iconPath);
        icon.Look = unlocked ? Look.Plain : UIArtConfig.Instance.uiGrayMaterial;
        nameLabel.Text = isSecret ? "???" : achievement.LocalizedName;
        detailLabel.Text = isSecret ? Texts.Get("Menu_Secret_Deed") : achievement.LocalizedDescription;
        doneMark.SetActive(unlocked);
    }
}

using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Alone or with others?</summary>
public sealed class PoetraitUIMobileLevelGameModeSelect : UIWindowBase, ISampled
{
    /// <summary>Nobody sets out with so little stamina.</summary>
    private const int spent = 4;

    public PortraitUIMobileLevelSlot slot;

    private Planet planet;
    private int chapter;

    public void Close() => window.OnBtnBack();

    public void SetChapter(Planet chosen, int number)
    {
        (planet, chapter) = (chosen, number);
        slot.RefreshUI(planet, chapter);
        slot.SetInteractable(false);
    }

    public void ShowSample() => SetChapter(new Planet(1), 1);

    public void StartSinglePlayer()
    {
        if (HasStamina())
        {
            ChapterStart.Alone(planet, chapter);
        }
    }

    public void StartMultiPlayer()
    {
        if (HasStamina())
        {
            ChapterStart.Together(planet, chapter);
        }
    }

    /// <summary>With a little, but less than a run takes, the server says so and offers more.</summary>
    private static bool HasStamina()
    {
        var isSpent = StaminaManager.Instance.Stamina <= spent;
        if (isSpent)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("Notice_No_Enough_Staminna"));
        }

        return !isSpent;
    }
}

using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Time until a run is lost because nobody is left to play on.</summary>
public sealed class UIGameOverCountDown : Component
{
    public Label countDown;

    private int shown;

    protected override void Update()
    {
        var seconds = GameLogic.GameManager.Instance.GetCountdownGameOverSecond();
        if (seconds < 1)
        {
            GameObject.SetActive(false);
        }
        else if (seconds != shown)
        {
            shown = seconds;
            countDown.Text = $"{seconds / 60 % 60:00}:{seconds % 60:00}";
        }
    }
}

using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A number from which every change pops up before it is counted in.</summary>
public class PlayerCommonAttribute : Component
{
    private const string HideId = "Hide";

    public Label text;
    public Label addValueText;

    /// <summary>Changes that follow one another closely pop up as one, which grows until there has been none for a moment. What the player begins with is no change.</summary>
    public bool addsUp;

    /// <summary>What has popped up, without the change that still does.</summary>
    private int currentValue;
    private int addValue;
    private bool hasValue;

    /// <summary>What a run that goes on brings along is no change either.</summary>
    public virtual void Init(Player player) => hasValue = !addsUp && !GameManager.Instance.IsContinueGame;

    public virtual void UpdateValue(int value, bool withAnimation)
    {
        if (!withAnimation)
        {
            text.Text = StringPool.GetCachedString(addsUp ? currentValue : value);
            return;
        }

        if (!hasValue)
        {
            BeginWith(value);
        }

        if (value - currentValue == addValue)
        {
            return;
        }

        if (value == currentValue)
        {
            // Spent before it was counted in.
            BeginWith(value);
            return;
        }

        addValue = value - currentValue;
        addValueText.GameObject.SetActive(true);
        addValueText.Text = StringPool.GetCachedString(addValue, "+0;-0");
        addValueText.Color = addValue > 0 ? Palette.Marigold : Palette.Persimmon;
        Tween.Restart(addValueText.GameObject, HideId);
        if (!addsUp)
        {
            CountIn();
        }
    }

    /// <summary>The player has had all that for long.</summary>
    public void BeginWith(int value)
    {
        (hasValue, currentValue, addValue) = (true, value, 0);
        text.Text = StringPool.GetCachedString(value);
        addValueText.GameObject.SetActive(false);
    }

    public void OnAnimationComplete()
    {
        CountIn();
        text.Text = StringPool.GetCachedString(currentValue);
        addValueText.GameObject.SetActive(false);
    }

    protected override void Awake() => addValueText.GameObject.SetActive(false);

    private void CountIn()
    {
        currentValue += addValue;
        addValue = 0;
    }
}

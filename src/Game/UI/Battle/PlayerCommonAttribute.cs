using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A number from which every change pops up before it is counted in.</summary>
public class PlayerCommonAttribute : Component
{
    private const string HideId = "Hide";

    public Label text;
    public Label addValueText;

    /// <summary>Changes that follow one another closely pop up as one, which grows until there has been none for a moment.</summary>
    public bool addsUp;

    /// <summary>What has popped up, without the change that still does.</summary>
    private int currentValue;
    private int addValue;
    private Player player;

    public virtual void Init(Player player) => (this.player, addValue) = (player, 0);

    public virtual void UpdateValue(int value, bool withAnimation)
    {
        if (!withAnimation)
        {
            text.Text = StringPool.GetCachedString(addsUp ? currentValue : value);
            return;
        }

        if (value == currentValue || value - currentValue == addValue)
        {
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

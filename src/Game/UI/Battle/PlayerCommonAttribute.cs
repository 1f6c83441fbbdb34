using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A number from which every change pops up before it is counted in.</summary>
public class PlayerCommonAttribute : Component
{
    private const string HideId = "Hide";

    public Label text;
    public Label addValueText;

    private int currentValue;
    private int addValue;
    private Player player;

    public virtual void Init(Player player) => this.player = player;

    public virtual void UpdateValue(int value, bool withAnimation)
    {
        if (!withAnimation)
        {
            text.Text = StringPool.GetCachedString(value);
            return;
        }

        if (value == currentValue)
        {
            return;
        }

        addValue = value - currentValue;
        addValueText.GameObject.SetActive(true);
        addValueText.Text = StringPool.GetCachedString(addValue, "+0;-0");
        addValueText.Color = addValue > 0 ? Palette.Marigold : Palette.Persimmon;
        Tween.Restart(addValueText.GameObject, HideId);
        currentValue = value;
        addValue = 0;
    }

    public void OnAnimationComplete()
    {
        text.Text = StringPool.GetCachedString(currentValue);
        addValueText.GameObject.SetActive(false);
    }

    protected override void Awake() => addValueText.GameObject.SetActive(false);
}

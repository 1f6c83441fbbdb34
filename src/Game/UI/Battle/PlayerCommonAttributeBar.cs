using System.Globalization;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A bar of a value and its limit, with a flash while it is full.</summary>
public class PlayerCommonAttributeBar : Component
{
    private const string FlashId = "Flash";

    public ValueBar bar;
    [Optional] public Label text;
    [Optional] public TweenAnimation barFlashAnimation;

    protected Player player;
    private bool barFlash;

    public virtual void Init(Player player)
    {
        if (barFlashAnimation != null)
        {
            barFlash = true;
            barFlashAnimation.GameObject.SetActive(true);
        }

        this.player = player;
    }

    public virtual void UpdateBar(int currentValue, int maxValue)
    {
        bar.Max = maxValue;
        bar.Value = currentValue;
        if (barFlashAnimation != null)
        {
            Flash(currentValue, maxValue);
        }

        if (text != null)
        {
            text.Text = StringPool.ConcatTwoInt(currentValue, maxValue);
        }
    }

    private void Flash(int currentValue, int maxValue)
    {
        var obj = barFlashAnimation.GameObject;
        if (currentValue == maxValue && !barFlash)
        {
            barFlash = true;
            obj.SetActive(true);
            Tween.Restart(obj, FlashId);
        }
        else if (currentValue < maxValue && barFlash)
        {
            barFlash = false;
            Tween.Rewind(obj, FlashId);
            obj.SetActive(false);
        }
    }
}

/// <summary>Life; that of the others has another colour than one's own, and what poison eats away another one still.</summary>
public sealed class PlayerHPBar : PlayerCommonAttributeBar
{
    /// <summary>Kinds of liquid.</summary>
    public string hostPlayerColor = "life";
    public string otherPlayerColor = "cobalt";
    public string poisonColor = "orchid";

    /// <summary>For whoever takes more from every blow until the floor ends, such as after a second life.</summary>
    [Optional] public GameObject weakened;
    [Optional] public Label timesDamage;

    private DeBuffMoreReceiveDamage weakness;

    public override void UpdateBar(int currentValue, int maxValue)
    {
        base.UpdateBar(currentValue, maxValue);
        if (weakened != null)
        {
            ShowWeakness();
        }

        bar.Kind = player.InPoison ? poisonColor : CooldownCues.IsOwn(player) ? hostPlayerColor : otherPlayerColor;
    }

    private void ShowWeakness()
    {
        DeBuffMoreReceiveDamage lasting = null;
        foreach (var buff in player.BuffContainer.GetAllBuff())
        {
            lasting = buff is DeBuffMoreReceiveDamage { IsLastForever: true } found ? found : lasting;
        }

        if (lasting != weakness)
        {
            weakness = lasting;
            weakened.SetActive(lasting != null);
            timesDamage.Text = lasting == null ? "" : string.Create(CultureInfo.InvariantCulture, $"×{1 + lasting.ConfigData.damageRatioPerStack.AsFloat():0.#}");
        }
    }
}

/// <summary>Vitality; only what there is stands beside it.</summary>
public sealed class VitalityBar : PlayerCommonAttributeBar
{
    public Label value;

    public override void UpdateBar(int currentValue, int maxValue)
    {
        base.UpdateBar(currentValue, maxValue);
        value.Text = StringPool.GetCachedString(currentValue);
    }
}

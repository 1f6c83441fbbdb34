/*
 * Adds a visible count-down to a monster. ShowCountDown sets the number and the time of the next
 * step; OnUpdate then takes one off each second and prints it.
 */
using CustomEvents;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex;

/// <summary>A monster that blows up after a count-down.</summary>
public sealed class CountDownMonsterDisplay : MonsterDisplay
{
    [Optional] public GameObject explodeCountDownObj;
    [Optional] public TextMesh explodeCountDownText;

    private FP explodeCountDown;
    /// <summary>
    /// Infinity means that no count runs, as the comparison in OnUpdate then fails.
    /// </summary>
    private double nextSecond = double.PositiveInfinity;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        explodeCountDownObj?.SetActive(false);
        ConnectEvent<ShowCountDown>(OnShowCountDown);
    }

    public override void OnDisplayDeSpawned()
    {
        nextSecond = double.PositiveInfinity;
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (GameTime.Now >= nextSecond)
        {
            // Counts from the time that was due, not from now, so late frames do not add up: due
            // at 11, reached at 11.03, the next is due at 12.
            nextSecond++;
            explodeCountDown -= FP.One;
            Print();
        }
    }

    private void OnShowCountDown(ShowCountDown e)
    {
        if (explodeCountDownObj == null)
        {
            return;
        }

        explodeCountDownObj.SetActive(e.show);
        explodeCountDown = e.countDownNum;
        nextSecond = e.show ? GameTime.Now + 1 : double.PositiveInfinity;
        Print();
    }

    private void Print()
    {
        if (explodeCountDownText != null)
        {
            // The invariant culture keeps the decimal point the same in every language: 2.5 prints
            // as 2.5.
            explodeCountDownText.Text = explodeCountDown.AsFloat().ToString(System.Globalization.CultureInfo.InvariantCulture);
        }
    }
}

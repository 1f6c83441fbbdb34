using pto;

namespace GameLogic;

// What helps when it cannot go on by itself.
public sealed partial class Autopilot
{
    private const int FramesPerTurn = 150;

    /// <summary>Who cannot go on walks about and shoots at what stands in the way, as a player would. Now and then he tries the old way again.</summary>
    /// <param name="frames">For how long; each turn leads elsewhere.</param>
    /// <param name="link">By which he does it.</param>
    /// <returns>True while it steps aside.</returns>
    public bool StepAside(int frames, IBattleLink link)
    {
        var (turn, part) = (frames / FramesPerTurn, frames % FramesPerTurn);
        if (part is 0 or 60 or 100)
        {
            link.Send(new CMove { moveDegree = part == 0 ? turn * 73 % 360 + 1 : -1, moveScale = 100 });
            link.Send(new CButton { type = ButtonCommandType.Fire1, down = part == 60 });
        }

        if (part is 25 or 100)
        {
            // It stands elsewhere and goes nowhere.
            Array.Fill(headings, -1);
            (nextRoll, lastProgress, lastHit, lastLife, lastPlace) = (0, 0, 0, 0, LSVector2.zero);
        }

        return part is < 25 or >= 60 and < 100;
    }
}

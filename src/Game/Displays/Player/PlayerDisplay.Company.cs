using GameLogic;
using Lockstead;

namespace Brindlex;

// Nobody at one device walks out of its picture: who stands would hold the others in the room.
public sealed partial class PlayerDisplay
{
    /// <summary>He sets out when his friend is so far away, and goes on until he is near.</summary>
    private static readonly FP far = 3;
    private static readonly FP near = 2;

    private Autopilot guide;

    /// <summary>Whose gamepad is gone comes along with a friend who has something in his hands.</summary>
    private void ComeAlong(ref InputData input)
    {
        if (!Game.IsLocalMultiPlay || RewiredInput.HoldsDevice)
        {
            return;
        }

        foreach (var friend in Game.allPlayers)
        {
            if (friend.Scene == Entity.Scene && RewiredInputManager.Instance.GetRewired(friend.PlayerIndex).HoldsDevice)
            {
                if (LSVector2.Distance(friend.Position, Entity.Position) > (lastInputData.moveDegree < FP.Zero ? far : near))
                {
                    input.moveDegree = Heading((guide ??= new Autopilot()).Towards(friend.Position, Entity));
                }

                return;
            }
        }
    }
}

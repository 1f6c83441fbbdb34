using GameLogic;
using Lockstead;

namespace Brindlex;

// Nobody at one device walks out of its picture: who stands would hold the others in the room.
public sealed partial class PlayerDisplay
{
    /// <summary>He sets out when his friend is so far away, and goes on until he is near.</summary>
    private static readonly FP far = 3;
    private static readonly FP near = 2;

    /// <summary>The open way out waits until all stand on it.</summary>
    private static readonly FP beside = 1;

    private Guide guide;

    /// <summary>At this distance from his friend he stays where he is.</summary>
    private FP Apart => BossTrigger.Current is { CurrentState: BossTriggerState.ReadyToNextLevel } exit && exit.Scene == Entity.Scene
        ? beside
        : lastInputData.moveDegree < FP.Zero ? far : near;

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
                if (LSVector2.Distance(friend.Position, Entity.Position) > Apart)
                {
                    input.moveDegree = Heading((guide ??= new Guide()).Towards(Entity, friend.Position));
                }

                return;
            }
        }
    }
}

using GameLogic;
using Lockstead;

namespace Brindlex;

// Nobody at one device walks out of its picture: who stands would hold the others in the room.
public sealed partial class PlayerDisplay
{
    /// <summary>He sets out when his friend is so far away, and goes on until he is near.</summary>
    private static readonly FP far = 3;
    private static readonly FP near = 2;

    /// <summary>From the middle of a door to where its jambs begin. Whoever stands there wants to get on; beside it he may be about something else.</summary>
    private static readonly FP doorway = 0.7f;

    private Guide guide;

    private bool isReading = true;

    /// <summary>Who takes his device up again is told what he stands before; meanwhile it is his friends' to read. A gift tells nothing, it opens.</summary>
    private void ReadWhilePlaying()
    {
        if (isReading != RewiredInputManager.Plays(Entity))
        {
            isReading = !isReading;
            if (Entity.InteractItem is { } item and not AwardTrigger && Entity.CanTriggerUnitInCurrentState(item))
            {
                item.ShowTip(Entity, isReading);
            }
        }
    }

    /// <summary>Who has gone home comes along with a friend who plays, and goes ahead where only he opens the way.</summary>
    private void ComeAlong(ref InputData input)
    {
        if (RewiredInputManager.Plays(Entity))
        {
            return;
        }

        Player leader = null;
        foreach (var friend in Game.allPlayers)
        {
            if (friend.Scene != Entity.Scene || !RewiredInputManager.Plays(friend))
            {
                continue;
            }

            leader ??= friend;
            if (FindHeldDoor(friend) is { } door)
            {
                input.moveDegree = Heading((guide ??= new Guide()).Through(Entity, door));
                return;
            }
        }

        if (leader == null)
        {
            return;
        }

        // The open way out waits until all stand on it: there he walks to its middle.
        var (goal, apart) = BossTrigger.Current is { CurrentState: BossTriggerState.ReadyToNextLevel } exit && exit.HasUponIt(leader)
            ? (exit.Position, FP.Half)
            : (leader.Position, lastInputData.moveDegree < FP.Zero ? far : near);
        if (LSVector2.Distance(goal, Entity.Position) > apart)
        {
            input.moveDegree = Heading((guide ??= new Guide()).Towards(Entity, goal));
        }
    }

    /// <returns>The door in which his friend waits for him to go first.</returns>
    private Door FindHeldDoor(Player friend)
    {
        if (Game.IsHostPlayer(Entity) && LogicVoteManager.Instance.IsWaitingAtDoor(friend))
        {
            foreach (var door in friend.Scene.doors)
            {
                if (door.CurrentState == Door.DoorState.Open && door.GetDepth(friend.Position, out var aside) > -doorway && aside < doorway)
                {
                    return door;
                }
            }
        }

        return null;
    }
}

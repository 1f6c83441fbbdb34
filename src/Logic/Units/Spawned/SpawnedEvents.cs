/*
 * Carries a DUDropPillar's state as the payload of an event.
 */
using GameLogic;

namespace CustomEvents;

public struct DUDropPillarState
{
    public DUDropPillar.StateType newState;
}

using System.Collections.Generic;

namespace OvPathfinding;

/// <summary>The map of a room with the agents that walk on it.</summary>
public sealed partial class PathfindingMap : Map
{
    private readonly List<SimulationAgent> mAgents = [];
    private float mTimeStep;

    /// <summary>Seconds that one step stands for.</summary>
    public void SetTimeStep(float seconds) => mTimeStep = seconds;

    public float GetTimeStep() => mTimeStep;

    public void AddAgent(SimulationAgent agent)
    {
        agent.AttachTo(this);
        mAgents.Add(agent);
    }

    /// <summary>For units that leave the room or are destroyed.</summary>
    public void RemoveAgent(SimulationAgent agent)
    {
        agent.DetachFromParent();
        mAgents.Remove(agent);
    }

    /// <summary>Moves every agent, in the order they came, once per logic frame.</summary>
    public void Step()
    {
        for (var i = 0; i < mAgents.Count; i++)
        {
            mAgents[i].UpdatePos();
            mAgents[i].InternalUpdate();
        }
    }
}

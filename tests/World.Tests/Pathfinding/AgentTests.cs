using System;
using OvPathfinding;
using Xunit;

namespace World.Tests.Pathfinding;

public class AgentTests
{
    private readonly SimulationAgent agent = new() { Radius = 0.16f, MaxSpeed = 2, RequestMask = DrawnMap.Walkers };

    [Fact]
    public void AnAgentWalksAroundTheWallToItsGoal()
    {
        var map = DrawnMap.Build(0.5f, "......", "..##..", "..##..", "..##..");
        map.SetBaseOffset(new Coordinate(10, -4));
        agent.Position = new Vector2(5.25f, -1.75f);
        map.AddAgent(agent);
        var goal = new Vector2(7.75f, -1.75f);
        Assert.True(agent.RequestPath(goal));

        var steps = 0;
        while (agent.InPathfinding && ++steps < 200)
        {
            var before = agent.Position;
            map.Step();
            Assert.InRange((agent.Position - before).LengthSquared, 0, MathF.Pow(2.001f / 30, 2));
            var cell = (agent.Position / 0.5f).ToCoordinate();
            map.WorldCoordToRelativeCoord(ref cell);
            Assert.True(map.Passable(cell, DrawnMap.Walkers), $"{agent.Position} is in a wall");
        }

        // Up, across and down again is at least 4.3 units.
        Assert.InRange(steps, 60, 120);
        Assert.True((agent.Position - goal).LengthSquared < 0.16f * 0.16f);
        Assert.Equal(Vector2.ZERO, agent.Velocity);
    }

    [Fact]
    public void AStoppedAgentFindsItsWayToTheSameGoalAgain()
    {
        var map = DrawnMap.Build("....", "....");
        map.AddAgent(agent);
        agent.Position = new Vector2(0.5f, 0.5f);
        Assert.True(agent.RequestPath(new Vector2(3.5f, 0.5f)));
        agent.BreakPathfinding();
        Assert.False(agent.InPathfinding);
        Assert.True(agent.RequestPath(new Vector2(3.5f, 0.5f)));
        Assert.True(agent.InPathfinding);
        map.Step();
        Assert.Equal(new Vector2(2, 0), agent.Velocity);
    }

    [Fact]
    public void ARequestToTheOwnCellIsDoneAtOnce()
    {
        DrawnMap.Build("..").AddAgent(agent);
        agent.Position = new Vector2(0.5f, 0.5f);
        Assert.True(agent.RequestPath(new Vector2(0.9f, 0.1f)));
        Assert.False(agent.InPathfinding);
    }

    [Fact]
    public void ARemovedAgentStaysWhereItIs()
    {
        var map = DrawnMap.Build("....");
        map.AddAgent(agent);
        agent.Position = new Vector2(0.5f, 0.5f);
        agent.RequestPath(new Vector2(3.5f, 0.5f));
        map.Step();
        map.RemoveAgent(agent);
        map.Step();
        Assert.Equal(new Vector2(0.5f, 0.5f), agent.Position);
        Assert.False(agent.RequestPath(new Vector2(3.5f, 0.5f)));
    }
}

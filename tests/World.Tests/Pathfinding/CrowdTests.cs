using System;
using System.Collections.Generic;
using System.Linq;
using OvPathfinding;
using Xunit;

namespace World.Tests.Pathfinding;

public class CrowdTests
{
    private const float body = 0.3f;
    private static readonly string[] hall = ["....................", "....................", "....................", "....................", "...................."];

    [Fact]
    public void ManyWhoWantToOnePlaceStandAroundIt()
    {
        var agents = Walk(hall, 8, new Vector2(7.9f, 1.6f), 300);
        foreach (var (a, b) in Pairs(agents))
        {
            Assert.True(Distance(a, b) > body * 1.6f, $"{a.Position} and {b.Position} stand in each other");
        }

        Assert.All(agents, agent => Assert.InRange((agent.Position - new Vector2(7.9f, 1.6f)).LengthSquared, 0, 4));
    }

    [Fact]
    public void NobodyIsPushedIntoAWall()
    {
        string[] door = ["..........#.........", "..........#.........", "....................", "..........#.........", "..........#........."];
        var agents = Walk(door, 6, new Vector2(9.5f, 1.2f), 600);
        Assert.All(agents, agent => Assert.True(agent.Position.X > 5.5f, $"{agent.Position} did not get through the door"));
    }

    [Fact]
    public void WhoMeetHeadOnPassEachOther()
    {
        var map = DrawnMap.Build(0.5f, hall);
        var (left, right) = (Add(map, 1, 1.25f), Add(map, 9, 1.25f));
        left.RequestPath(right.Position);
        right.RequestPath(left.Position);
        for (var step = 0; step < 300 && (left.InPathfinding || right.InPathfinding); step++)
        {
            map.Step();
            Assert.True(Distance(left, right) > body * 1.6f, $"{left.Position} and {right.Position} walk into each other");
        }

        Assert.True(left.Position.X > 8.5f && right.Position.X < 1.5f, $"{left.Position} {right.Position}");
    }

    [Fact]
    public void StepsOfACrowdTakeNoMemory()
    {
        var map = DrawnMap.Build(0.5f, hall);
        var agents = Enumerable.Range(0, 20).Select(i => Add(map, 0.5f + (i % 5 * 0.5f), 0.4f + (i / 5 * 0.5f))).ToList();
        agents.ForEach(agent => agent.RequestPath(new Vector2(9, 1.2f)));
        map.Step();
        map.Step();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var step = 0; step < 20; step++)
        {
            map.Step();
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>Sends agents that stand close together on the left to one place. Nobody may enter a wall.</summary>
    private static List<SimulationAgent> Walk(string[] rows, int count, Vector2 goal, int steps)
    {
        var map = DrawnMap.Build(0.5f, rows);
        var agents = Enumerable.Range(0, count).Select(i => Add(map, 0.5f + (i % 2 * 0.4f), 0.3f + (i / 2 * 0.5f))).ToList();
        agents.ForEach(agent => agent.RequestPath(goal));
        for (var step = 0; step < steps; step++)
        {
            map.Step();
            Assert.All(agents, agent => Assert.True(map.Passable((agent.Position / 0.5f).ToCoordinate(), DrawnMap.Walkers), $"{agent.Position} is in a wall"));
        }

        return agents;
    }

    private static SimulationAgent Add(PathfindingMap map, float x, float y)
    {
        var agent = new SimulationAgent { Radius = 0.16f, BodyRadius = body, MaxSpeed = 2, RequestMask = DrawnMap.Walkers, Position = new Vector2(x, y) };
        map.AddAgent(agent);
        return agent;
    }

    private static IEnumerable<(SimulationAgent, SimulationAgent)> Pairs(List<SimulationAgent> agents) =>
        agents.SelectMany((a, i) => agents.Skip(i + 1).Select(b => (a, b)));

    private static float Distance(SimulationAgent a, SimulationAgent b) => MathF.Sqrt((a.Position - b.Position).LengthSquared);
}

using System.Linq;
using OvPathfinding;
using Xunit;

namespace World.Tests.Pathfinding;

public class ObstacleTests
{
    private static readonly string[] open = ["....", "....", "....", "...."];

    [Theory]
    [InlineData(2, 2, 2, 2, "(1, 1) (1, 2) (2, 1) (2, 2)")]
    [InlineData(2.00004f, 2, 2, 2, "(1, 1) (1, 2) (2, 1) (2, 2)")]
    [InlineData(2.1f, 0.5f, 2, 0.5f, "(1, 0) (2, 0) (3, 0)")]
    [InlineData(0, 0, 2, 2, "(0, 0)")]
    [InlineData(9, 9, 2, 2, "")]
    public void ABoxCoversTheCellsItTouches(float x, float y, float width, float height, string cells) =>
        Assert.Equal(cells, string.Join(" ", DrawnMap.Build(open).BoxWorldToCoordinate(new Vector2(x, y), new Vector2(width, height))));

    [Theory]
    [InlineData(1, 4)]
    [InlineData(0.7f, 0)]
    public void ACircleCoversTheCellsWhoseCentreItHolds(float radius, int count)
    {
        var map = DrawnMap.Build(open);
        map.SetBaseOffset(new Coordinate(-2, -2));
        Assert.Equal(count, map.CircleWorldToCoordinate(Vector2.ZERO, radius).Count);
    }

    [Fact]
    public void GroundComesBackWhenTheLastObstacleOverItGoes()
    {
        const uint painted = 7;
        var map = DrawnMap.Build("....", "#...");
        map.SetMask(new Coordinate(1, 0), 3, painted);
        var left = map.AddBoxObstacle(new Vector2(1, 0.5f), new Vector2(2, 1), DrawnMap.Wall);
        var right = map.AddBoxObstacle(new Vector2(2, 0.5f), new Vector2(2, 1), DrawnMap.Wall);
        Assert.Equal(["....", "###."], DrawnMap.Draw(map));

        map.RemoveSingleObstacle(left);
        map.RemoveSingleObstacle(left);
        Assert.Equal(["....", "###."], DrawnMap.Draw(map));

        map.RemoveSingleObstacle(right);
        Assert.Equal(["....", "##.."], DrawnMap.Draw(map));
        Assert.Equal([DrawnMap.Wall, painted, DrawnMap.Ground], Enumerable.Range(0, 3).Select(x => map.GetMask(new Coordinate(x, 0))));
    }

    [Fact]
    public void GroundPaintedUnderAnObstacleStays()
    {
        var map = DrawnMap.Build("..");
        var id = map.AddBoxObstacle(new Vector2(1, 0.5f), new Vector2(2, 1), DrawnMap.Wall);
        map.SetMask(Coordinate.zero, 0, 7);
        map.RemoveSingleObstacle(id);
        Assert.Equal(7u, map.GetMask(Coordinate.zero));
        Assert.Equal(DrawnMap.Ground, map.GetMask(new Coordinate(1, 0)));
    }

    [Fact]
    public void CostGroupsListFreeCellsOnly()
    {
        var map = DrawnMap.Build("...");
        var id = map.AddBoxObstacle(new Vector2(0.5f, 0.5f), new Vector2(1, 1), DrawnMap.Wall);
        Assert.Equal(2, map.CostGroups[DrawnMap.Ground].coords.Count);
        map.RemoveSingleObstacle(id);
        Assert.Equal(3, map.CostGroups[DrawnMap.Ground].coords.Count);
        map.AddBoxObstacle(new Vector2(1.5f, 0.5f), new Vector2(3, 1), DrawnMap.Wall);
        Assert.Empty(map.CostGroups);
    }

    [Theory]
    [InlineData("(1, 0) (2, 0) (2, 1) (1, 1)", "...", ".#.")]
    [InlineData("(0, 0) (2, 0) (2, 1) (0, 1)", "##")]
    [InlineData("(0, 0) (3, 0) (3, 3) (0, 3)", "###", "#.#", "###")]
    [InlineData("(0, 0) (1, 0) (1, 1) (2, 1) (2, 2) (1, 2) (1, 1) (0, 1)", ".#", "#.")]
    [InlineData("(0, 0) (1, 0) (1, 1) (0, 1)|(2, 0) (3, 0) (3, 1) (2, 1)", "#.#")]
    public void OutlinesTurnAtTheCornersOfARegion(string expected, params string[] rows) =>
        Assert.Equal(expected, string.Join("|", DrawnMap.Build(rows).TraceOutlines().Select(outline => string.Join(" ", outline))));
}

/*
 * Checks the path search of Map and Path on small maps drawn as text, where '#' is a wall and the
 * last row given is y = 0. Many tests go through Request, which hands the shared path, cell list
 * and two flags to Map.RequestPath, so a second call within one test sees what the first left
 * behind. xUnit builds a new object for each case, so nothing carries over between cases. Other
 * tests ask FindReplacer directly, and the random one compares the search with the plain fill in
 * Flood.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using CsCheck;
using OvPathfinding;
using Xunit;

namespace World.Tests.Pathfinding;

public class SearchTests
{
    private readonly Path path = new();
    private readonly List<Coordinate> cells = [];
    /// <summary>
    /// Request passes it by reference. A test sets it to true to have the same goal searched for
    /// again instead of the old path being kept.
    /// </summary>
    private bool reachGoal;
    /// <summary>
    /// Comes back true when the request made a new path and false when it kept the one being
    /// followed.
    /// </summary>
    private bool first;

    [Theory]
    [InlineData(2, 0, "(0, 0) (1, 0) (2, 0)", "...", "...", "...")]
    [InlineData(0, 0, "(0, 0)", "...")]
    [InlineData(2, 0, "(0, 0) (0, 1) (1, 1) (2, 1) (2, 0)", "...", ".#.")]
    [InlineData(2, 0, null, ".#.", ".#.")]
    [InlineData(2, 0, "(0, 0) (1, 0)", "..#", "..#")]
    public void PathsLeadAroundWalls(int x, int y, string expected, params string[] rows)
    {
        // Half a unit is added to aim at cell centres. In the last case the goal (2, 0) is a wall,
        // so the path stops beside it at (1, 0); in the case before, a wall column parts the map
        // and no path means null.
        var found = Request(DrawnMap.Build(rows), new Vector2(0.5f, 0.5f), new Vector2(x + 0.5f, y + 0.5f), 1);
        Assert.Equal(expected, found ? string.Join(" ", cells) : null);
    }

    [Theory]
    [InlineData(3, 3, 2, 4, "...##", "..###", "..##.", ".....", ".....")] // as near as (4, 2), but the row above comes first
    [InlineData(6, 6, -1, -1, "#######", "#######", "#######", "#######", "#######", "#######", ".######")]
    public void ABlockedGoalMovesToAFreeCellNearby(int x, int y, int freeX, int freeY, params string[] rows) =>
        Assert.Equal(new Coordinate(freeX, freeY), DrawnMap.Build(rows).FindReplacer(new Coordinate(x, y), Coordinate.zero, 1, DrawnMap.Walkers));

    [Fact]
    public void FarFromFreeCellsTheGoalMovesTowardsTheStart()
    {
        // Thirteen rows put index 8 at y = 12 - 8 = 4, so the only gap is (8, 4), eight rows below
        // the goal (6, 12).
        string[] rows = [.. Enumerable.Repeat(new string('#', 12), 13)];
        rows[8] = "########.###";
        Assert.Equal(new Coordinate(8, 4), DrawnMap.Build(rows).FindReplacer(new Coordinate(6, 12), Coordinate.zero, 1, DrawnMap.Walkers));
    }

    [Fact]
    public void WideWalkersKeepOffTheWalls()
    {
        string[] rows = [".......", ".......", ".......", "...#...", ".......", ".......", "......."];
        var map = DrawnMap.Build(rows);
        // A walker three cells wide covers one cell on each side of its own. At (1, 3) it spans x
        // 0 to 2 and just fits; at (2, 3) it would span 1 to 3 and take in the wall at (3, 3), so
        // the last request must fail.
        Assert.True(Request(map, new Vector2(1.5f, 3.5f), new Vector2(5.5f, 3.5f), 3));
        Assert.All(cells, cell => Assert.True(map.PassableBigger(cell, 3, DrawnMap.Walkers)));
        Assert.False(Request(map, new Vector2(2.5f, 3.5f), new Vector2(5.5f, 3.5f), 3));
    }

    [Fact]
    public void APathBeingFollowedIsKeptForTheSameGoalCell()
    {
        var map = DrawnMap.Build("....", "....");
        Assert.True(Request(map, new Vector2(0.5f, 0.5f), new Vector2(3.5f, 0.5f), 1));
        Assert.True(first);
        // (3.2, 0.2) still lies in goal cell (3, 0), so all four cells stay although the walker is
        // already in the second. Just the end point moves to the exact new place.
        Assert.True(Request(map, new Vector2(1.5f, 0.5f), new Vector2(3.2f, 0.2f), 1));
        Assert.False(first);
        Assert.Equal(4, cells.Count);
        Assert.Equal(new Vector2(3.2f, 0.2f), path.GetLocation(3));

        reachGoal = true;
        // The new search starts from cell (1, 0), which leaves three cells.
        Assert.True(Request(map, new Vector2(1.5f, 0.5f), new Vector2(3.2f, 0.2f), 1));
        Assert.True(first);
        Assert.Equal(3, cells.Count);
    }

    [Fact]
    public void OnRandomMapsAPathExistsExactlyWhenTheCellsConnect() =>
        Gen.Bool.Array[64].Select(Gen.Int[0, 63], Gen.Int[0, 63]).Sample((walls, from, to) =>
        {
            // Both ends are cleared, since a walled goal would be moved to another cell and the
            // fill would no longer be a fair comparison.
            walls[from] = walls[to] = false;
            string[] rows = [.. walls.Chunk(8).Select(row => string.Concat(row.Select(wall => wall ? '#' : '.')))];
            var map = DrawnMap.Build(rows);
            // Rows are drawn from the top: index 10 is column 2 of drawn row 1, which is cell (2,
            // 6).
            var (start, goal) = (new Coordinate(from % 8, 7 - (from / 8)), new Coordinate(to % 8, 7 - (to / 8)));
            // CsCheck runs samples on several threads, so each one needs its own path, list and
            // flags instead of the fields.
            var steps = new List<Coordinate>();
            var (reached, isNew) = (false, false);
            var found = map.RequestPath(
                new RequestPathOption(Centre(start), Centre(goal), DrawnMap.Walkers), 1, new Path(), steps, ref reached, ref isNew);

            Assert.Equal(Flood(map, start).Contains(goal), found);
            if (found)
            {
                Assert.Equal((start, goal), (steps[0], steps[^1]));
                Assert.All(steps, cell => Assert.True(map.Passable(cell, DrawnMap.Walkers)));
                Assert.All(steps.Zip(steps.Skip(1)), pair => Assert.Contains(pair.Second - pair.First, SquareGrid.DIRS));
            }
        });

    [Fact]
    public void ASearchAllocatesOnlyTheFirstTime()
    {
        var map = DrawnMap.Build([.. Enumerable.Range(0, 40).Select(y => y % 4 == 1 ? new string('.', 39) + "#" : y % 4 == 3 ? "#" + new string('.', 39) : new string('.', 40))]);
        Request(map, new Vector2(0.5f, 0.5f), new Vector2(39.5f, 39.5f), 1);
        // Without this the second request would keep the old path and no search would be measured.
        // The request option is built within the measured span too, so it must not cost heap
        // memory either.
        reachGoal = true;
        var before = GC.GetAllocatedBytesForCurrentThread();
        Request(map, new Vector2(0.5f, 0.5f), new Vector2(39.5f, 39.5f), 1);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Theory]
    [InlineData(3.9f, 1.0f, 4.1f, 1.9f, true, ".....#", "....#.", "......", "......")]
    [InlineData(0.5f, 0.5f, 1.5f, 1.5f, false, "#.", ".#")]
    [InlineData(0.5f, 0.5f, 1.5f, 1.5f, true, "..", "..")]
    [InlineData(0.5f, 0.5f, 4.5f, 1.5f, false, ".....", "..#..")]
    [InlineData(0.5f, 1.5f, 4.5f, 1.5f, true, ".....", "..#..")]
    public void SightIsBlockedByTouchedWalls(float x, float y, float toX, float toY, bool visible, params string[] rows)
    {
        var map = DrawnMap.Build(rows);
        // A request from a cell to itself ties the path to this map, which RasterizeLine then
        // looks at. Cell (0, 0) must therefore be free in each drawing.
        Request(map, new Vector2(0.5f, 0.5f), new Vector2(0.5f, 0.5f), 1);
        // From (0.5, 0.5) to (4.5, 1.5) the line is at y = 0.875 when it reaches x = 2, so it
        // enters the wall (2, 0). Passing exactly through the corner between two diagonal walls
        // counts as blocked as well.
        Assert.Equal(visible, path.RasterizeLine(new Vector2(x, y), new Vector2(toX, toY)));
    }

    [Fact]
    public void TheNextPointIsAFarVisibleOne()
    {
        // Four cells two units wide have their centres at x = 1, 3, 5 and 7. With nothing in the
        // way the goal itself comes first, and no point is left for the second call.
        Request(DrawnMap.Build(2, "....", "...."), new Vector2(1, 1), new Vector2(7, 1), 1);
        Assert.True(path.GetNextPoint(out var point));
        Assert.Equal(new Vector2(7, 1), point);
        Assert.False(path.GetNextPoint(out _));
    }

    private static Vector2 Centre(Coordinate cell) => new(cell.X + 0.5f, cell.Y + 0.5f);

    /// <summary>
    /// Spreads from start to passable neighbours. It ends because Passable refuses cells outside
    /// the map and Add lets a cell into the queue just once.
    /// </summary>
    private static HashSet<Coordinate> Flood(Map map, Coordinate start)
    {
        var reached = new HashSet<Coordinate> { start };
        var open = new Queue<Coordinate>(reached);
        while (open.TryDequeue(out var cell))
        {
            foreach (var next in SquareGrid.DIRS.Select(step => cell + step))
            {
                if (map.Passable(next, DrawnMap.Walkers) && reached.Add(next))
                {
                    open.Enqueue(next);
                }
            }
        }

        return reached;
    }

    private bool Request(Map map, Vector2 from, Vector2 to, int sideLen) =>
        map.RequestPath(new RequestPathOption(from, to, DrawnMap.Walkers), sideLen, path, cells, ref reachGoal, ref first);
}

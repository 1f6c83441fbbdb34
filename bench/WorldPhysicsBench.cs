/*
 * Fills a physics world with static boxes and moving circles at random places, then measures a
 * step, short rays and circle queries in it. Setup builds the quadtree once the bodies exist and
 * runs MoveAndStep 2,000 times, so measuring starts from a room that has been in motion. The
 * movers list keeps the step of each moving body, and both MoveAndStep and ShortRays go through
 * it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using BenchmarkDotNet.Attributes;
using Lockstead;
using Lockstead.Physics2D;

namespace Gravenmoor.Bench;

/// <summary>A crowded room of 20 x 16 units: 60 moving circles, 300 small moving triggers, 80 static boxes.</summary>
[MemoryDiagnoser]
[ShortRunJob]
public class WorldPhysicsBench
{
    private static readonly LSVector2 size = new(20, 16);

    private readonly World world = new(Enumerable.Repeat(-1, 32).ToArray());
    private readonly List<(Body body, LSVector2 step)> movers = [];
    private readonly PlacedShape query = new();
    private readonly List<Body> found = [];

    [GlobalSetup]
    public void Setup()
    {
        // The fixed seed makes the room repeatable, but only while the order of the draws stays
        // the same: one more draw changes everything after it.
        var random = new Random(3);
        FP Random(FP min, FP max) => min + (max - min) * random.NextDouble();
        Body Add(bool isStatic, bool isSensor, Shape shape)
        {
            var body = world.CreateBody(isStatic, 0, null);
            body.CreateFixture(shape).IsSensor = isSensor;
            body.Position = new LSVector2(Random(0, size.x), Random(0, size.y));
            return body;
        }

        for (var i = 0; i < 80; i++)
        {
            Add(true, false, new PolygonShape(PolygonTools.CreateRectangle(Random(0.25f, 0.75f), Random(0.25f, 0.75f))));
        }

        for (var i = 0; i < 360; i++)
        {
            // The first 60 circles are solid with a radius of 0.4, the other 300 are sensors with
            // 0.1.
            var body = Add(false, i >= 60, new CircleShape(i < 60 ? 0.4f : 0.1f));
            movers.Add((body, new LSVector2(Random(-0.1f, 0.1f), Random(-0.1f, 0.1f))));
        }

        world.BuildQuadtree();
        for (var i = 0; i < 2000; i++)
        {
            MoveAndStep();
        }
    }

    [Benchmark]
    public void MoveAndStep()
    {
        for (var i = 0; i < movers.Count; i++)
        {
            var (body, step) = movers[i];
            var position = body.Position + step;
            // A body that crosses the edge is still put there, and only its next step leads back:
            // from x 19.95 a step of 0.1 goes to 20.05, then to 19.95 again.
            if (position.x < FP.Zero || position.x > size.x)
            {
                step.x = -step.x;
            }

            if (position.y < FP.Zero || position.y > size.y)
            {
                step.y = -step.y;
            }

            // The tuple was copied out of the list, so a turned step is lost unless it is written
            // back.
            movers[i] = (body, step);
            body.Position = position;
        }

        world.Step();
    }

    /// <summary>What 60 walking units ask in one step.</summary>
    [Benchmark]
    public int ShortRays()
    {
        var hits = 0;
        for (var i = 0; i < 360; i++)
        {
            var start = movers[i].body.Position;
            world.RayCast((_, _, _, _) => -FP.One, start, start + new LSVector2(FP.EN1, FP.Zero));
        }

        return hits;
    }

    [Benchmark]
    public int ThousandCircleQueries()
    {
        var hits = 0;
        for (var i = 0; i < 1000; i++)
        {
            // Centres run through 20 columns and move up one row after every 60 queries, so a full
            // row is asked three times.
            query.SetCircle(new LSVector2(i % 20, i / 60), FP.One);
            // Clearing keeps the list's memory for the next query.
            found.Clear();
            world.Overlap(query, -1, found);
            hits += found.Count;
        }

        return hits;
    }
}

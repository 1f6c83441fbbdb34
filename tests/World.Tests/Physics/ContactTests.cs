/*
 * Pins down which contacts the physics world reports, in what order and when. The constructor
 * hooks callbacks that write each begin, stay and end with the names of both bodies into a shared
 * list. Step empties that list, advances the world once and returns what was heard, while Take
 * returns what came without a step. Bodies are found only after BuildQuadtree, so a test places
 * its bodies, builds the tree and then steps. The order of the events, and of the names in them,
 * is part of what is compared.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Lockstead;
using Lockstead.Physics2D;
using Xunit;

namespace World.Tests.Physics;

public class ContactTests
{
    /// <summary>
    /// Each of the 32 layers has all bits set, so no pair is kept apart by its layers. The type is
    /// written in full because World alone means the namespace around this class.
    /// </summary>
    private readonly Lockstead.Physics2D.World world = new(Enumerable.Repeat(-1, 32).ToArray());
    private readonly List<string> events = [];

    public ContactTests()
    {
        world.BeginContact = contact => events.Add($"begin {Names(contact)}");
        world.StayContact = contact => events.Add($"stay {Names(contact)}");
        world.EndContact = contact => events.Add($"end {Names(contact)}");
    }

    [Fact]
    public void ATriggerReportsEnterStayAndExit()
    {
        var wall = Box("wall", 0, 0, isStatic: true);
        var trigger = Box("trigger", 10, 0, isSensor: true);
        world.BuildQuadtree();
        Step();

        // The boxes are one unit wide, so they overlap at 0.5 and are apart at 3. The end is told
        // once, and the step after it is empty.
        trigger.Position = new LSVector2(0.5f, 0);
        Assert.Equal(["begin wall trigger"], Step());
        Assert.Equal(["stay wall trigger"], Step());
        trigger.Position = new LSVector2(3, 0);
        Assert.Equal(["end wall trigger"], Step());
        Assert.Empty(Step());
        Assert.Equal(2, world.Bodies.Count);
        Assert.True(wall.IsStatic);
    }

    [Fact]
    public void SolidBodiesAndStaticPairsStayUnheard()
    {
        // Both pairs lie exactly on each other, yet nothing is heard: a and b have no sensor
        // between them, and in the second pair both are static, so its sensor does not count.
        Box("a", 0, 0);
        Box("b", 0, 0);
        Box("static trigger", 5, 0, isSensor: true, isStatic: true);
        Box("static wall", 5, 0, isStatic: true);
        world.BuildQuadtree();
        Assert.Empty(Step());
    }

    [Fact]
    public void LayersThatDoNotMeetStayUnheard()
    {
        var masks = new int[32];
        // Layers 30 and 31 name each other, while layer 1 has an empty mask. Of the four sensors
        // at the same spot only the first two may meet, hence a single begin.
        masks[31] = 1 << 30;
        masks[30] = 1 << 31;
        var layered = new Lockstead.Physics2D.World(masks);
        var heard = 0;
        layered.BeginContact = _ => heard++;
        foreach (var layer in new[] { 30, 31, 1, 1 })
        {
            layered.CreateBody(false, layer, null).CreateFixture(new CircleShape(1)).IsSensor = true;
        }

        layered.BuildQuadtree();
        layered.Step();
        Assert.Equal(1, heard);
    }

    [Fact]
    public void NothingIsFoundBeforeTheTreeIsBuilt()
    {
        Box("a", 0, 0, isSensor: true);
        Box("b", 0, 0);
        // The two overlap from the start, but neither a step nor a query sees them without the
        // tree. The begin is not lost; it comes with the first step after the tree is built.
        Assert.Empty(Step());
        Assert.Empty(Overlaps(LSVector2.zero, 1));
        world.BuildQuadtree();
        Assert.Equal(["begin a b"], Step());
        Assert.Equal(["a", "b"], Overlaps(LSVector2.zero, 1));
    }

    [Fact]
    public void RemovingAndDisablingEndContactsAtOnce()
    {
        Box("floor", 0, 0);
        var first = Box("first", 0, 0, isSensor: true);
        var second = Box("second", 0.1f, 0, isSensor: true);
        world.BuildQuadtree();
        Step();
        // Switching a body off ends its contacts within the setter, so Take finds them without a
        // step. Once it is on again, the next step tells of the surviving contact first and then
        // of the new ones.
        first.Enabled = false;
        Assert.Equal(["end first second", "end floor first"], Take());
        first.Enabled = true;
        Assert.Equal(["stay floor second", "begin floor first", "begin first second"], Step());
        world.RemoveBody(second);
        Assert.Equal(["end first second", "end floor second"], Take());

        // What is removed stays silent, whatever its owner still does with it.
        second.Position = LSVector2.one;
        second.Enabled = false;
        second.Enabled = true;
        Assert.Equal(["stay floor first"], Step());
    }

    [Fact]
    public void TheContactAfterADestroyedOneWaitsForTheNextStep()
    {
        var center = Box("c", 0, 0, isSensor: true);
        var bodies = Enumerable.Range(0, 4).Select(i => Box(i.ToString(), 0, 0)).ToArray();
        world.BuildQuadtree();
        // Begins four contacts, c with 0 to 3. The solid boxes do not report each other.
        Step();
        bodies[1].Position = new LSVector2(50, 0);
        // The end of c 1 makes the next contact in line, c 2, miss this step. The step after it
        // reports c 2 again.
        Assert.Equal(["stay c 0", "end c 1", "stay c 3"], Step());
        Assert.Equal(["stay c 0", "stay c 2", "stay c 3"], Step());

        // This handler destroys a contact while the world is going through them, so the end of c 0
        // is heard inside its own stay. Later stays call RemoveBody once more for a body that is
        // already gone, which must add no event.
        world.StayContact = contact =>
        {
            events.Add($"stay {Names(contact)}");
            world.RemoveBody(bodies[0]);
        };
        Assert.Equal(["stay c 0", "end c 0", "stay c 3"], Step());
        Assert.Equal(["stay c 2", "stay c 3"], Step());
        Assert.NotNull(center);
    }

    /// <summary>Else a shot that leaves others behind in every step flies through whoever stands next.</summary>
    [Fact]
    public void NoContactWaitsTwiceRunning()
    {
        Box("c", 0, 0, isSensor: true);
        var bodies = Enumerable.Range(0, 3).Select(i => Box(i.ToString(), 0, 0)).ToArray();
        world.BuildQuadtree();
        Step();
        bodies[1].Position = new LSVector2(50, 0);
        Assert.Equal(["stay c 0", "end c 1"], Step());
        // c 2 was passed over in the step before. Ending c 0 would put it off again, but a contact
        // that has waited once must be reported now.
        bodies[0].Position = new LSVector2(50, 0);
        Assert.Equal(["end c 0", "stay c 2"], Step());
    }

    [Fact]
    public void OverlapsComeInTheOrderOfTheirIdsAndIdsAreUsedAgain()
    {
        // The boxes stand in rows of five, so box 7 is at (2, 1), and each is named after its
        // place in the order of creation.
        var bodies = Enumerable.Range(0, 20).Select(i => Box(i.ToString(), i % 5, i / 5)).ToArray();
        world.BuildQuadtree();
        bodies[19].Position = LSVector2.zero;
        bodies[3].Position = new LSVector2(0.2f, 0);
        // The circle reaches 0.6 units. The near sides of 1 and 5 are 0.5 away, the corner of 6
        // about 0.71. Boxes 3 and 19 were moved in, 19 first, yet they are listed by id.
        Assert.Equal(["0", "1", "3", "5", "19"], Overlaps(LSVector2.zero, 0.6f));
        world.RemoveBody(bodies[5]);
        world.RemoveBody(bodies[1]);
        Box("new", 0, 0);
        // The new box is listed between 0 and 3, so it has taken over the freed id 1 and not id 5.
        Assert.Equal(["0", "new", "3", "19"], Overlaps(LSVector2.zero, 0.6f));
    }

    /// <summary>A body that has just moved goes to another room: the new one finds its contacts, the old one forgets it.</summary>
    [Fact]
    public void ABodyTakesNothingAlongToAnotherWorld()
    {
        var other = new Lockstead.Physics2D.World(Enumerable.Repeat(-1, 32).ToArray()) { BeginContact = contact => events.Add($"begin {Names(contact)}") };
        var traveller = Box("traveller", 0, 0);
        Box("old trigger", 0, 0, isSensor: true);
        world.BuildQuadtree();
        world.RemoveBody(traveller);
        for (var i = 0; i < 100; i++)
        {
            // Only the first circle is a sensor. The traveller is solid, so its one possible
            // contact here is with that circle.
            other.CreateBody(false, 0, "crowd").CreateFixture(new CircleShape(FP.One)).IsSensor = i == 0;
        }

        other.AddBody(traveller);
        other.BuildQuadtree();
        other.Step();
        Assert.Contains("begin traveller crowd", events);
        events.Clear();
        Assert.Empty(Step());
    }

    /// <summary>Whatever moves how, each step reports exactly the overlaps that a plain look at every pair finds.</summary>
    [Fact]
    public void ContactsMatchAPlainSearch()
    {
        // The fixed seed repeats the same moves in every run. One more or one fewer draw changes
        // all that follow.
        var random = new Random(7);
        LSVector2 Anywhere() => new((FP)random.NextDouble() * 20, (FP)random.NextDouble() * 16);
        var touching = new HashSet<(Body, Body)>();
        // These replace the recording callbacks. A begin for a pair that already touches, an end
        // for one that does not, or a stay without a begin fails on the spot.
        world.BeginContact = contact => Assert.True(touching.Add(Key(contact)));
        world.EndContact = contact => Assert.True(touching.Remove(Key(contact)));
        world.StayContact = contact => Assert.Contains(Key(contact), touching);
        var circles = new List<Body>();
        for (var i = 0; i < 150; i++)
        {
            var body = world.CreateBody(false, 0, i);
            body.CreateFixture(new CircleShape((FP)random.NextDouble())).IsSensor = true;
            body.Position = Anywhere();
            circles.Add(body);
        }

        world.BuildQuadtree();
        for (var step = 0; step < 40; step++)
        {
            // Many movers are found in another way than few.
            var share = step % 2 == 0 ? 2 : 50;
            // Even rounds move about 75 of the 150 circles, odd rounds about 3.
            foreach (var body in circles.Where(_ => random.Next(share) == 0))
            {
                // About one mover in twenty jumps. The others shift by one FP.EN1 or nothing along
                // each axis, so pairs also cross the limit of touching in small steps.
                body.Position = random.Next(20) == 0 ? Anywhere() : body.Position + new LSVector2(random.Next(3) - 1, random.Next(3) - 1) * FP.EN1;
            }

            // A contact behind a destroyed one is late; standing still lets all catch up.
            for (var i = 0; i < 12; i++)
            {
                world.Step();
            }

            // UserData holds the number of creation. Asking for the smaller one first lists each
            // pair once and the same way round as Key does.
            var expected = from a in circles from b in circles where (int)a.UserData < (int)b.UserData && Meet(a, b) select (a, b);
            Assert.Equal(expected.ToHashSet(), touching);
        }
    }

    private static bool Meet(Body a, Body b)
    {
        // Reads the first fixture of each body, which must be a circle. The slack added to both
        // radii has to agree with the limit that the world uses, or a pair right at the edge would
        // be judged differently.
        var reach = ((CircleShape)a.FixtureList[0].Shape).Radius + ((CircleShape)b.FixtureList[0].Shape).Radius;
        return LSVector2.Distance(a.Position, b.Position) <= reach + Settings.Epsilon * 9;
    }

    /// <summary>
    /// A contact may hold its bodies either way round. Putting the smaller number first gives
    /// begin, stay and end of a pair the same key. UserData must be an int here.
    /// </summary>
    private static (Body, Body) Key(Contact contact)
    {
        var (a, b) = (contact.FixtureA.Body, contact.FixtureB.Body);
        return (int)a.UserData < (int)b.UserData ? (a, b) : (b, a);
    }

    /// <summary>
    /// CreateRectangle takes half sizes, so the box is one unit wide and high around its position.
    /// The name becomes the UserData that Names and Overlaps read.
    /// </summary>
    private Body Box(string name, FP x, FP y, bool isSensor = false, bool isStatic = false)
    {
        var body = world.CreateBody(isStatic, 0, name);
        body.CreateFixture(new PolygonShape(PolygonTools.CreateRectangle(FP.Half, FP.Half))).IsSensor = isSensor;
        body.Position = new LSVector2(x, y);
        return body;
    }

    /// <summary>
    /// Returns names, since the world fills the list with the UserData of the bodies it finds.
    /// </summary>
    private List<string> Overlaps(LSVector2 point, FP radius)
    {
        var circle = new PlacedShape();
        circle.SetCircle(point, radius);
        var results = new List<string>();
        world.Overlap(circle, -1, results);
        return results;
    }

    /// <summary>
    /// Drops events that nobody has read yet, so only those of this step come back. What a setter
    /// or a removal has caused must be read with Take before.
    /// </summary>
    private string[] Step()
    {
        events.Clear();
        world.Step();
        return Take();
    }

    private string[] Take()
    {
        var taken = events.ToArray();
        events.Clear();
        return taken;
    }

    private static string Names(Contact contact) => $"{contact.FixtureA.Body.UserData} {contact.FixtureB.Body.UserData}";
}

/*
 * Keeps the contacts between pieces and reports when they begin, stay and end. Pieces that were
 * added, or that left their grown box, wait in moved until FindNewContacts turns them into sorted
 * id pairs and creates a contact for each. Collide then walks the contacts by slot; Update
 * destroys those whose grown boxes have parted and raises the events for the rest. Destroyed
 * contacts leave null entries, which are closed up before the next walk, and return to the pool.
 */
using System;
using System.Collections.Generic;

namespace Lockstead.Physics2D;

public sealed partial class World
{
    public Action<Contact>? BeginContact;
    public Action<Contact>? StayContact;
    public Action<Contact>? EndContact;

    private const int notStepping = -1;

    /// <summary>
    /// Contacts are reused from here, so one that a handler keeps after it was destroyed may later
    /// stand for another pair.
    /// </summary>
    private readonly Stack<Contact> pool = new();
    private Contact?[] contacts = new Contact?[128];
    private int contactCount;
    private int holes;
    /// <summary>
    /// Slot that Collide is working on. The idle value lies below all slots, so a contact destroyed
    /// outside the walk adds nothing to toSkip.
    /// </summary>
    private int cursor = notStepping;
    private int toSkip;

    private FixtureProxy?[] moved = new FixtureProxy?[16];
    private int movedCount;
    private ulong[] pairs = new ulong[64];

    internal void AddProxies(Fixture fixture)
    {
        foreach (var proxy in fixture.Proxies)
        {
            proxy.Id = tree.Add(proxy);
            Buffer(proxy);
        }
    }

    internal void RemoveProxies(Fixture fixture)
    {
        foreach (var proxy in fixture.Proxies)
        {
            // The freed id can go to another piece, so the body's contacts must be destroyed
            // first, as RemoveBody does; Update looks up boxes by these ids.
            tree.Remove(proxy.Id);
            proxy.Id = FixtureProxy.NoId;
            if (proxy.IsBuffered)
            {
                // It may go to another world, where it moves anew.
                moved[proxy.MovedSlot] = null;
                proxy.MovedSlot = FixtureProxy.NoId;
            }
        }
    }

    internal void MoveProxies(Fixture fixture)
    {
        foreach (var proxy in fixture.Proxies)
        {
            // While a piece stays inside its grown box, that box is unchanged and can overlap
            // nothing new, so no search is needed.
            if (tree.Move(proxy.Id, proxy.Box))
            {
                Buffer(proxy);
            }
        }
    }

    /// <summary>The latest contact ends first.</summary>
    internal void DestroyContacts(Body body)
    {
        while (body.Contacts != null)
        {
            Destroy(body.Contacts.Contact);
        }
    }

    private void Buffer(FixtureProxy proxy)
    {
        if (proxy.IsBuffered)
        {
            return;
        }

        if (movedCount == moved.Length)
        {
            Array.Resize(ref moved, movedCount * 2);
        }

        proxy.MovedSlot = movedCount;
        moved[movedCount++] = proxy;
    }

    private void FindNewContacts()
    {
        // Before the tree is built the moved pieces stay buffered, and BuildQuadtree pairs them up
        // later.
        if (movedCount == 0 || !tree.IsBuilt)
        {
            return;
        }

        // With 100 ids, 13 moved pieces give 104 and lead to a sweep, while 12 give 96 and lead to
        // searches.
        var pairCount = movedCount * sweepAdvantage > tree.IdCount ? SweepPairs() : SearchPairs();
        for (var i = 0; i < movedCount; i++)
        {
            if (moved[i] is { } proxy)
            {
                proxy.MovedSlot = FixtureProxy.NoId;
            }
        }

        Array.Clear(moved, 0, movedCount);
        movedCount = 0;
        // The two ways find pairs in different orders. Sorting by lower id, then higher, makes the
        // order of contacts, and so of events, independent of the way chosen.
        Array.Sort(pairs, 0, pairCount);
        for (var i = 0; i < pairCount; i++)
        {
            Create(tree.Proxy((int)(pairs[i] >> 32)), tree.Proxy((int)(uint)pairs[i]));
        }
    }

    private int SearchPairs()
    {
        var pairCount = 0;
        for (var i = 0; i < movedCount; i++)
        {
            if (moved[i] is not { } proxy)
            {
                continue;
            }

            // Cleared before the search, so that a moved piece further on sees this one as settled
            // and pairs with it.
            proxy.MovedSlot = FixtureProxy.NoId;

            var count = tree.Query(tree.FatBox(proxy.Id), ref found);
            for (var j = 0; j < count; j++)
            {
                // Of two moved pieces the later one finds the pair.
                var other = tree.Proxy(found[j]);
                if (!other.IsBuffered)
                {
                    pairCount = AddPair(proxy, other, pairCount);
                }
            }
        }

        return pairCount;
    }

    private int AddPair(FixtureProxy a, FixtureProxy b, int pairCount)
    {
        if (!CanMeet(a, b) || HaveContact(a, b))
        {
            return pairCount;
        }

        if (pairCount == pairs.Length)
        {
            Array.Resize(ref pairs, pairCount * 2);
        }

        // The lower id goes into the upper half: ids 7 and 3 become 3 in the high 32 bits and 7 in
        // the low ones, whichever piece came first.
        pairs[pairCount] = ((ulong)Math.Min(a.Id, b.Id) << 32) | (uint)Math.Max(a.Id, b.Id);
        return pairCount + 1;
    }

    /// <summary>
    /// At least one piece must be a sensor, so two solid pieces get no contact here.
    /// </summary>
    private bool CanMeet(FixtureProxy a, FixtureProxy b) =>
        a.Body != b.Body && !(a.Body.IsStatic && b.Body.IsStatic) && (a.Fixture.IsSensor || b.Fixture.IsSensor)
        && (layerMasks[a.Body.Layer & 31] >> b.Body.Layer & 1) != 0;

    private static bool HaveContact(FixtureProxy a, FixtureProxy b)
    {
        // A contact hangs in the lists of both bodies, so walking the shorter one is enough.
        var body = a.Body.ContactCount <= b.Body.ContactCount ? a.Body : b.Body;
        for (var edge = body.Contacts; edge != null; edge = edge.Next)
        {
            if (edge.Contact.Joins(a, b))
            {
                return true;
            }
        }

        return false;
    }

    private void Create(FixtureProxy a, FixtureProxy b)
    {
        var contact = pool.Count > 0 ? pool.Pop() : new Contact();
        contact.Reset(a, b);
        if (contactCount == contacts.Length)
        {
            Array.Resize(ref contacts, contactCount * 2);
        }

        contact.Slot = contactCount;
        contacts[contactCount++] = contact;
        Link(contact.ProxyA.Body, contact.EdgeA);
        Link(contact.ProxyB.Body, contact.EdgeB);
    }

    private void Destroy(Contact contact)
    {
        // The contact leaves the lists and its slot before EndContact runs, so a handler no longer
        // finds it there. It enters the pool only afterwards, so a contact created by the handler
        // cannot take over the one being reported.
        Unlink(contact.ProxyA.Body, contact.EdgeA);
        Unlink(contact.ProxyB.Body, contact.EdgeB);
        contacts[contact.Slot] = null;
        holes++;
        if (contact.Slot <= cursor)
        {
            toSkip++;
        }

        if (contact.IsTouching)
        {
            contact.IsTouching = false;
            EndContact?.Invoke(contact);
        }

        pool.Push(contact);
    }

    /// <summary>Brings every contact up to date, in the order they began.</summary>
    /// <remarks>A contact that follows a destroyed one waits for the next step, and no longer: a shot is through its target by then.</remarks>
    private void Collide()
    {
        // Closing holes changes slots, so it must happen before the walk and not during it.
        CloseHoles();
        for (cursor = 0; cursor < contactCount; cursor++)
        {
            var contact = contacts[cursor];
            if (contact == null)
            {
                continue;
            }

            if (toSkip > 0)
            {
                toSkip--;
                // With contacts A, B and C, destroying A makes B wait while C is updated. In the
                // next step B is updated even if a skip falls on it again.
                if (!contact.HasWaited)
                {
                    contact.HasWaited = true;
                    continue;
                }
            }

            contact.HasWaited = false;
            Update(contact);
        }

        cursor = notStepping;
        toSkip = 0;
    }

    private void Update(Contact contact)
    {
        if (!AABB.TestOverlap(tree.FatBox(contact.ProxyA.Id), tree.FatBox(contact.ProxyB.Id)))
        {
            Destroy(contact);
            return;
        }

        // A pair that may no longer meet keeps its contact and its IsTouching, without events,
        // until the grown boxes part.
        if (!CanMeet(contact.ProxyA, contact.ProxyB))
        {
            return;
        }

        var wasTouching = contact.IsTouching;
        contact.IsTouching = contact.Overlaps();
        if (contact.IsTouching)
        {
            (wasTouching ? StayContact : BeginContact)?.Invoke(contact);
        }
        else if (wasTouching)
        {
            EndContact?.Invoke(contact);
        }
    }

    private void CloseHoles()
    {
        if (holes == 0)
        {
            return;
        }

        // next never passes i, so no unread entry is overwritten and the order stays: A, null, C
        // becomes A, C, with C in slot 1.
        var next = 0;
        for (var i = 0; i < contactCount; i++)
        {
            if (contacts[i] is { } contact)
            {
                contact.Slot = next;
                contacts[next++] = contact;
            }
        }

        Array.Clear(contacts, next, contactCount - next);
        contactCount = next;
        holes = 0;
    }

    private static void Link(Body body, ContactEdge edge)
    {
        // New edges go to the front, which is why DestroyContacts meets the latest first.
        edge.Previous = null;
        edge.Next = body.Contacts;
        if (edge.Next != null)
        {
            edge.Next.Previous = edge;
        }

        body.Contacts = edge;
        body.ContactCount++;
    }

    private static void Unlink(Body body, ContactEdge edge)
    {
        if (edge.Previous != null)
        {
            edge.Previous.Next = edge.Next;
        }
        else
        {
            body.Contacts = edge.Next;
        }

        if (edge.Next != null)
        {
            edge.Next.Previous = edge.Previous;
        }

        body.ContactCount--;
    }
}

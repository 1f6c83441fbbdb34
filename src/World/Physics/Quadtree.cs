using System;

namespace Lockstead.Physics2D;

/// <summary>Finds pieces by their boxes. All in flat arrays: nothing is allocated once they have grown.</summary>
/// <remarks>
/// A piece stands in the smallest node that holds its whole box, in the order of its last move; ray casts report pieces in
/// this order, so it is part of the simulation's result. Nodes only ever split.
/// </remarks>
internal sealed partial class Quadtree
{
    private const int none = -1;
    private const int maxPerLeaf = 8;

    private AABB[] boxes = new AABB[16];
    private FixtureProxy?[] proxies = new FixtureProxy?[16];
    private Link[] links = new Link[16];
    private Node[] nodes = new Node[64];
    private int[] freeIds = new int[16];
    private int freeCount;
    private int nextId;
    private int nodeCount;
    private bool hasBounds;
    private AABB bounds;

    /// <summary>Until the tree is built it only collects boxes and finds nothing.</summary>
    public bool IsBuilt { get; private set; }

    /// <summary>All ids lie below; some may be free.</summary>
    public int IdCount => nextId;

    public ref readonly AABB FatBox(int id) => ref boxes[id];

    public bool IsInUse(int id) => proxies[id] != null;

    /// <summary>The piece of an id that is in use.</summary>
    public FixtureProxy Proxy(int id) => proxies[id]!;

    /// <summary>The id freed last comes back first.</summary>
    public int Add(FixtureProxy proxy)
    {
        var id = freeCount > 0 ? freeIds[--freeCount] : nextId++;
        if (id == boxes.Length)
        {
            Array.Resize(ref boxes, id * 2);
            Array.Resize(ref proxies, id * 2);
            Array.Resize(ref links, id * 2);
            Array.Resize(ref freeIds, id * 2);
        }

        proxies[id] = proxy;
        links[id].Node = none;
        Place(id, proxy.Box);
        return id;
    }

    public void Remove(int id)
    {
        Unlink(id);
        proxies[id] = null;
        freeIds[freeCount++] = id;
    }

    /// <summary>Answers whether the box has left the margin around its last place.</summary>
    public bool Move(int id, in AABB box)
    {
        if (boxes[id].Contains(box))
        {
            return false;
        }

        Unlink(id);
        Place(id, box);
        return true;
    }

    public void Build()
    {
        if (IsBuilt)
        {
            return;
        }

        IsBuilt = true;
        for (var id = 0; id < nextId; id++)
        {
            if (proxies[id] != null)
            {
                Insert(id);
            }
        }
    }

    private void Place(int id, in AABB box)
    {
        boxes[id] = box.Grown(Settings.AABBExtension);
        if (IsBuilt)
        {
            Insert(id);
            return;
        }

        bounds = hasBounds ? bounds.Union(boxes[id]) : boxes[id];
        hasBounds = true;
    }

    private void Insert(int id)
    {
        if (nodeCount == 0)
        {
            AddNode(hasBounds ? bounds : boxes[id]);
        }

        Insert(0, id);
    }

    private void Insert(int node, int id)
    {
        while (true)
        {
            if (nodes[node].FirstChild == none)
            {
                if (nodes[node].Count < maxPerLeaf)
                {
                    break;
                }

                SplitLeaf(node);
            }

            var child = ChildAround(node, boxes[id]);
            if (child == none)
            {
                break;
            }

            node = child;
        }

        Append(node, id);
    }

    private void SplitLeaf(int node)
    {
        var box = nodes[node].Box;
        var (low, middle, high) = (box.LowerBound, box.Center, box.UpperBound);
        nodes[node].FirstChild = nodeCount;
        AddNode(new AABB(middle, high));
        AddNode(new AABB(new LSVector2(low.x, middle.y), new LSVector2(middle.x, high.y)));
        AddNode(new AABB(low, middle));
        AddNode(new AABB(new LSVector2(middle.x, low.y), new LSVector2(high.x, middle.y)));

        var id = nodes[node].First;
        (nodes[node].First, nodes[node].Last, nodes[node].Count) = (none, none, 0);
        while (id != none)
        {
            var next = links[id].Next;
            var child = ChildAround(node, boxes[id]);
            Append(child == none ? node : child, id);
            id = next;
        }
    }

    private int ChildAround(int node, in AABB box)
    {
        var first = nodes[node].FirstChild;
        for (var child = first; child < first + 4; child++)
        {
            if (nodes[child].Box.Contains(box))
            {
                return child;
            }
        }

        return none;
    }

    private void AddNode(AABB box)
    {
        if (nodeCount == nodes.Length)
        {
            Array.Resize(ref nodes, nodeCount * 2);
        }

        nodes[nodeCount++] = new Node { Box = box, FirstChild = none, First = none, Last = none };
    }

    private void Append(int node, int id)
    {
        ref var target = ref nodes[node];
        links[id] = new Link { Node = node, Previous = target.Last, Next = none };
        if (target.Last == none)
        {
            target.First = id;
        }
        else
        {
            links[target.Last].Next = id;
        }

        target.Last = id;
        target.Count++;
    }

    private void Unlink(int id)
    {
        var link = links[id];
        if (link.Node == none)
        {
            return;
        }

        ref var node = ref nodes[link.Node];
        if (link.Previous == none)
        {
            node.First = link.Next;
        }
        else
        {
            links[link.Previous].Next = link.Next;
        }

        if (link.Next == none)
        {
            node.Last = link.Previous;
        }
        else
        {
            links[link.Next].Previous = link.Previous;
        }

        node.Count--;
        links[id].Node = none;
    }

    private struct Node
    {
        public AABB Box;

        /// <summary>Upper right; upper left, lower left and lower right follow.</summary>
        public int FirstChild;

        public int First;
        public int Last;
        public int Count;
    }

    private struct Link
    {
        public int Node;
        public int Previous;
        public int Next;
    }
}

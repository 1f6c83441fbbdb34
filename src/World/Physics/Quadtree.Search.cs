/*
 * Searches the built tree for pieces, by box or along a line. Query and RayCast both walk from
 * node 0 with a stack of node indices, look at a node's own list and push the children that the
 * box or line reaches; an unbuilt or empty tree yields nothing. Query compares boxes only, whereas
 * RayCast also runs the exact test on the shape and lets the callback shorten or end the cast.
 */
using System;

namespace Lockstead.Physics2D;

internal sealed partial class Quadtree
{
    /// <summary>
    /// Query and RayCast both fill it from index 0, so a ray callback must not start another search
    /// on the same tree.
    /// </summary>
    private int[] stack = new int[256];

    /// <summary>Writes the ids of all pieces whose boxes overlap a box, in no useful order; answers how many.</summary>
    public int Query(in AABB box, ref int[] found)
    {
        var count = 0;
        if (!IsBuilt || nodeCount == 0)
        {
            return 0;
        }

        // Pieces outside the root's box stand in the root's own list, so the root is always looked at.
        var depth = Push(0, 0);
        while (depth > 0)
        {
            ref var node = ref nodes[stack[--depth]];
            for (var id = node.First; id != none; id = links[id].Next)
            {
                if (AABB.TestOverlap(boxes[id], box))
                {
                    if (count == found.Length)
                    {
                        Array.Resize(ref found, count * 2);
                    }

                    found[count++] = id;
                }
            }

            if (node.FirstChild != none)
            {
                for (var child = node.FirstChild; child < node.FirstChild + 4; child++)
                {
                    if (AABB.TestOverlap(nodes[child].Box, box))
                    {
                        depth = Push(depth, child);
                    }
                }
            }
        }

        return count;
    }

    /// <summary>Reports the pieces that a line enters, in the order of the tree.</summary>
    public void RayCast(Ray ray, RayCastCallback callback)
    {
        if (!IsBuilt || nodeCount == 0)
        {
            return;
        }

        var box = ray.Box;
        var depth = Push(0, 0);
        while (depth > 0)
        {
            var node = stack[--depth];
            for (var id = nodes[node].First; id != none; id = links[id].Next)
            {
                if (!IsNear(ray, box, boxes[id]) || !ray.Hits(Proxy(id), out var fraction, out var normal))
                {
                    continue;
                }

                var answer = callback(Proxy(id).Fixture, ray.At(fraction), normal, fraction);
                if (answer == FP.Zero)
                {
                    return;
                }

                if (answer > FP.Zero)
                {
                    // The ray is this method's own copy. Its box shrinks along with it, so pieces
                    // and nodes beyond the new end drop out.
                    ray.MaxFraction = answer;
                    box = ray.Box;
                }
            }

            var first = nodes[node].FirstChild;
            // The child pushed last is taken first, so the order of these pushes helps decide the
            // order of the reports.
            for (var child = first; first != none && child < first + 4; child++)
            {
                if (IsNear(ray, box, nodes[child].Box))
                {
                    depth = Push(depth, child);
                }
            }
        }
    }

    private int Push(int depth, int node)
    {
        if (depth == stack.Length)
        {
            Array.Resize(ref stack, depth * 2);
        }

        stack[depth] = node;
        return depth + 1;
    }

    private static bool IsNear(in Ray ray, in AABB rayBox, in AABB box) => AABB.TestOverlap(rayBox, box) && Crosses(ray, box);

    private static bool Crosses(in Ray ray, in AABB box)
    {
        // Separating axis at right angles to the line, which counts as endless here; the box test
        // in IsNear limits its length. For a start at (0, 0), direction (1, 0) and a box at (5, 3)
        // with extents (1, 1), the distance 3 exceeds 1, so the line misses.
        var across = new LSVector2(-ray.Direction.y, ray.Direction.x);
        var extents = box.Extents;
        return FP.Abs(across * (ray.Start - box.Center)) <= FP.Abs(across.x) * extents.x + FP.Abs(across.y) * extents.y;
    }
}

/*
 * Keeps the tree of objects and works out where each one lies in the world. Only local values are
 * stored as truth; the world matrix and depth are a cache that Recompute fills on demand, going up
 * through the parents as far as they are dirty. Every change of a local value or parent goes
 * through MarkDirty, which spreads down the tree. SetParent ties the tree to the rest of the
 * engine: it tells rendering and layout of the move and lets the object refresh its active state.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>
/// An object's place: position, rotation about the view axis and scale within its parent. z is depth alone: nearer is smaller.
/// </summary>
public sealed class Transform
{
    /// <summary>
    /// The order is the sibling order. SetParent and Detach keep this list and the child's Parent
    /// in step.
    /// </summary>
    private readonly List<Transform> children = [];
    private Vector3 localPosition;
    private float localRotation;
    private Vector2 localScale = Vector2.One;
    private Matrix3x2 world = Matrix3x2.Identity;
    /// <summary>
    /// Valid only while dirty is false, so WorldMatrix has to be read before it.
    /// </summary>
    private float worldDepth;

    // A dirty transform has only dirty ones below it, so marking stops at the first that is dirty already.
    private bool dirty = true;

    internal Transform(GameObject obj) => GameObject = obj;

    public GameObject GameObject { get; }

    public Transform Parent { get; private set; }

    public int ChildCount => children.Count;

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (localPosition != value)
            {
                localPosition = value;
                MarkDirty();
            }
        }
    }

    public float LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation != value)
            {
                localRotation = value;
                MarkDirty();
            }
        }
    }

    public Vector2 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale != value)
            {
                localScale = value;
                MarkDirty();
            }
        }
    }

    /// <summary>
    /// The reference leads to the cached field, which the next recompute overwrites; copy the
    /// matrix to keep its value.
    /// </summary>
    public ref readonly Matrix3x2 WorldMatrix
    {
        get
        {
            if (dirty)
            {
                Recompute();
            }

            return ref world;
        }
    }

    public Vector3 Position
    {
        get
        {
            // Reading the matrix first also brings worldDepth up to date for the next line.
            ref readonly var matrix = ref WorldMatrix;
            return new Vector3(matrix.M31, matrix.M32, worldDepth);
        }
        set
        {
            if (Parent == null)
            {
                LocalPosition = value;
                return;
            }

            // Depth is neither turned nor scaled, only added up. Below a parent at (10, 0, 5)
            // turned by 90 degrees, the world position (10, 3, 7) becomes the local (3, 0, 2).
            var local = Parent.InverseTransformPoint(new Vector2(value.X, value.Y));
            LocalPosition = new Vector3(local, value.Z - Parent.Position.Z);
        }
    }

    /// <summary>World rotation in degrees.</summary>
    public float Rotation
    {
        get
        {
            var rotation = localRotation;
            for (var at = Parent; at != null; at = at.Parent)
            {
                // A parent with one negative scale mirrors what is below it and so reverses its
                // turn. A local 30 below a parent with rotation 10 and scale (-1, 1) gives 10 - 30
                // = -20. The sum is not brought into a range of 0 to 360.
                rotation = at.localRotation + (at.localScale.X * at.localScale.Y < 0 ? -rotation : rotation);
            }

            return rotation;
        }
        set
        {
            // Two mirrored ancestors cancel out, so only an odd number of them flips the sign. In
            // the example of the getter, -20 - 10 = -30 is turned back into the local 30.
            var mirrored = false;
            for (var at = Parent; at != null; at = at.Parent)
            {
                mirrored ^= at.localScale.X * at.localScale.Y < 0;
            }

            var difference = value - (Parent?.Rotation ?? 0);
            LocalRotation = mirrored ? -difference : difference;
        }
    }

    /// <summary>
    /// Multiplies the scales axis by axis and leaves rotation out, so it is only approximate where
    /// a rotated object lies below unequal scales.
    /// </summary>
    public Vector2 LossyScale
    {
        get
        {
            var scale = localScale;
            for (var at = Parent; at != null; at = at.Parent)
            {
                scale *= at.localScale;
            }

            return scale;
        }
    }

    /// <summary>The place among the parent's children; 0 without a parent.</summary>
    public int SiblingIndex
    {
        get => Parent == null ? 0 : Parent.children.IndexOf(this);
        set
        {
            if (Parent != null)
            {
                // Taken out first, so the index counts the remaining siblings: with A, B, C,
                // setting A to 1 gives B, A, C. Clamping makes int.MaxValue the last place.
                Parent.children.Remove(this);
                Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
                UILayout.ChildrenChanged(Parent);
            }
        }
    }

    public Transform GetChild(int index) => children[index];

    /// <summary>
    /// Lets foreach run over the children directly; adding, removing or reordering them meanwhile
    /// makes the enumerator throw.
    /// </summary>
    public List<Transform>.Enumerator GetEnumerator() => children.GetEnumerator();

    public void SetAsFirstSibling() => SiblingIndex = 0;

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>Moves the object under another one, or to the top with null.</summary>
    public void SetParent(Transform parent, bool keepWorld = true)
    {
        if (parent == Parent)
        {
            return;
        }

        // A cycle would leave every walk up the parents without an end.
        if (parent != null && (parent == this || parent.IsChildOf(this)))
        {
            throw new ArgumentException($"{GameObject.Name} cannot go below itself");
        }

        // Has to be read before the links change, since all three are worked out through the old
        // parent.
        var position = keepWorld ? Position : default;
        var rotation = keepWorld ? Rotation : 0;
        var scale = keepWorld ? LossyScale : default;
        Parent?.children.Remove(this);
        UILayout.ChildrenChanged(Parent);
        Parent = parent;
        parent?.children.Add(this);
        // With the flag cleared, MarkDirty goes on to the children even if this transform was
        // dirty before.
        dirty = false;
        MarkDirty();
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            // Undoes the new parent's scale: a world scale of 6 below an outer scale of 2 becomes
            // 3. An outer scale of 0 has no inverse, so 0 is taken.
            var outer = parent?.LossyScale ?? Vector2.One;
            LocalScale = new Vector2(outer.X == 0 ? 0 : scale.X / outer.X, outer.Y == 0 ? 0 : scale.Y / outer.Y);
        }

        RenderScene.GroupsChanged(this);
        UILayout.ChildrenChanged(parent);
        // Comes last because it may run Awake, OnEnable or OnDisable, which should find the new
        // parent and position in place.
        GameObject.RefreshActive();
    }

    public void ResetLocal()
    {
        LocalPosition = default;
        LocalRotation = 0;
        LocalScale = Vector2.One;
    }

    /// <summary>
    /// Also true for the transform itself.
    /// </summary>
    public bool IsChildOf(Transform other)
    {
        for (var at = this; at != null; at = at.Parent)
        {
            if (at == other)
            {
                return true;
            }
        }

        return false;
    }

    public Vector2 TransformPoint(Vector2 local) => Vector2.Transform(local, WorldMatrix);

    /// <summary>
    /// A scale of 0 here or in an ancestor leaves the matrix without an inverse, and every point
    /// then gives zero.
    /// </summary>
    public Vector2 InverseTransformPoint(Vector2 point) =>
        Matrix3x2.Invert(WorldMatrix, out var inverse) ? Vector2.Transform(point, inverse) : Vector2.Zero;

    /// <summary>A direct child by name, or a deeper one by path ("body/arm/hand"); null when there is none.</summary>
    public Transform Find(string path)
    {
        var at = this;
        var rest = path.AsSpan();
        // For "body/arm" the first round looks for body and leaves "arm", the second finds no
        // slash and leaves nothing. An empty path gives this transform. The search does not go
        // back to try a second child of the same name.
        while (at != null && !rest.IsEmpty)
        {
            var slash = rest.IndexOf('/');
            var name = slash < 0 ? rest : rest[..slash];
            rest = slash < 0 ? default : rest[(slash + 1)..];
            at = at.FindDirect(name);
        }

        return at;
    }

    /// <summary>The first object below this one with the name, depth first.</summary>
    public Transform FindDeep(string name)
    {
        foreach (var child in children)
        {
            // A match deep below an earlier child comes before a later direct child.
            var found = child.GameObject.Name == name ? child : child.FindDeep(name);
            if (found != null)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>
    /// Leaves the local values and the cached matrix alone and refreshes no active state;
    /// DestroyNow ends the whole tree right after it.
    /// </summary>
    internal void Detach()
    {
        Parent?.children.Remove(this);
        UILayout.ChildrenChanged(Parent);
        Parent = null;
    }

    /// <summary>
    /// Writes the fields directly, so that the subtree is marked once and not for each value.
    /// </summary>
    internal void CopyLocal(Transform other)
    {
        localPosition = other.localPosition;
        localRotation = other.localRotation;
        localScale = other.localScale;
        MarkDirty();
    }

    private Transform FindDirect(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
        {
            if (name.SequenceEqual(child.GameObject.Name))
            {
                return child;
            }
        }

        return null;
    }

    private void MarkDirty()
    {
        // Several changes in a row walk the subtree only once, until a world value is read again.
        if (dirty)
        {
            return;
        }

        dirty = true;
        foreach (var child in children)
        {
            child.MarkDirty();
        }
    }

    private void Recompute()
    {
        float sin = 0, cos = 1;
        if (localRotation != 0)
        {
            (sin, cos) = MathF.SinCos(localRotation * (MathF.PI / 180));
        }

        // Points are row vectors: scale comes first, then rotation, then the move, and the
        // parent's matrix stands on the right.
        var local = new Matrix3x2(cos * localScale.X, sin * localScale.X, -sin * localScale.Y, cos * localScale.Y, localPosition.X, localPosition.Y);
        if (Parent == null)
        {
            world = local;
            worldDepth = localPosition.Z;
        }
        else
        {
            world = local * Parent.WorldMatrix;
            // The parent's depth is current here only because its WorldMatrix was read just
            // before.
            worldDepth = localPosition.Z + Parent.worldDepth;
        }

        dirty = false;
    }
}

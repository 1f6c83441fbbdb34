/*
 * Keeps the scene's renderers and cameras and turns them into a frame. Draw goes through the
 * cameras by rising depth; for each it binds a target, gives every visible renderer a sort key,
 * lets it queue its quads on the one shared DrawList, and flushes. A camera with image effects
 * draws into a temporary texture, which the effects then carry to its real target. Renderers leave
 * the list only through DropStopped or Clear, not at the moment they stop.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Common;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>All renderers and cameras of the scene, and how they become a picture.</summary>
public static class RenderScene
{
    private static readonly List<Renderer> renderers = [];
    /// <summary>
    /// Sorted by Depth, lowest first, so cameras of greater depth draw over the earlier ones.
    /// </summary>
    private static readonly List<Camera> cameras = [];
    private static readonly DrawList list = new();
    /// <summary>
    /// Holds for one camera's pass only; cleared before its renderers are walked.
    /// </summary>
    private static readonly Dictionary<SortingGroup, int> groupIds = [];
    private static readonly List<IImageEffect> effects = [];

    /// <summary>Draw calls of the last frame.</summary>
    public static int Batches { get; private set; }

    internal static void Add(Renderer renderer)
    {
        // The flag stands for membership and spares a search. A renderer that stops and starts
        // again before DropStopped still has its entry, and is not added twice.
        if ((renderer.state.Listed & Callbacks.Drawn) == 0)
        {
            renderer.state.Listed |= Callbacks.Drawn;
            renderers.Add(renderer);
        }
    }

    internal static void Add(Camera camera)
    {
        cameras.Add(camera);
        // Sorting happens only on adding, and List.Sort leaves the order of equal depths open.
        cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
    }

    internal static void Remove(Camera camera) => cameras.Remove(camera);

    /// <summary>Makes the renderers from here down look for their group anew, after the place or its groups changed.</summary>
    internal static void GroupsChanged(Transform from)
    {
        // Only marks the cached groups as stale; SetKey searches again when the renderer is next
        // drawn. Children are included because a group higher up can change the answer for
        // everything below it.
        var components = from.GameObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is Renderer renderer)
            {
                renderer.GroupKnown = false;
            }
        }

        foreach (var child in from)
        {
            GroupsChanged(child);
        }
    }

    internal static void Draw(Action<DrawList> overlay)
    {
        Batches = 0;
        if (!App.IsHeadless)
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(new Raylib_cs.Color(0, 0, 0, 255));
        }

        for (var i = 0; i < cameras.Count && !Canvas.HidesWorld; i++)
        {
            Draw(cameras[i]);
        }

        if (overlay != null)
        {
            list.Begin(Matrix3x2.Identity, App.Width, App.Height);
            try
            {
                overlay(list);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }

            // Runs after a failed overlay too, so what it queued before the exception is still
            // flushed.
            Finish();
        }
    }

    internal static void Clear()
    {
        renderers.Clear();
        cameras.Clear();
        Texture.Forget();
    }

    internal static void Close()
    {
        BatchRenderer.Shared.Close();
        Shaders.Unload();
    }

    /// <summary>Lets go of what has left the scene; also in frames that nobody sees.</summary>
    internal static void DropStopped()
    {
        // Packs the running ones to the front in their old order, in one pass. With A, stopped B,
        // C, the last moves to slot 1, kept ends at 2 and one entry is cut off.
        var kept = 0;
        for (var i = 0; i < renderers.Count; i++)
        {
            if (renderers[i].state.Running)
            {
                renderers[kept++] = renderers[i];
            }
            else
            {
                renderers[i].state.Listed &= ~Callbacks.Drawn;
            }
        }

        renderers.RemoveRange(kept, renderers.Count - kept);
    }

    private static void Draw(Camera camera)
    {
        // With effects on it, the picture goes through a texture first.
        ImageEffects.Find(camera, effects);
        var (width, height) = camera.TargetSize;
        var target = effects.Count > 0 ? RenderTexture.GetTemporary(width, height) : camera.Target;
        if (!App.IsHeadless)
        {
            BeginTarget(camera, target);
        }

        list.Begin(camera.View, width, height, target);
        list.Limit(camera.PixelRect);
        var seen = camera.WorldRect;
        groupIds.Clear();
        for (var i = 0; i < renderers.Count; i++)
        {
            var renderer = renderers[i];
            // The mask has one bit per layer: layer 3 is seen when bit 3 is set, as in 8 >> 3 & 1
            // = 1.
            if ((camera.CullingMask >> renderer.GameObject.Layer & 1) == 0 || renderer.Look.Tint.A <= 0 || !renderer.Bounds.Overlaps(seen))
            {
                continue;
            }

            // The key must be set before Draw, since the renderer queues its quads without naming
            // one.
            SetKey(renderer);
            renderer.Draw(list);
        }

        // Flushed before PostRender, so that what it adds lands over the scene instead of being
        // sorted into it.
        Finish();
        camera.PostRender(list);
        Finish();
        EndTarget(target);
        if (effects.Count > 0)
        {
            // Run releases the temporary target and those between the effects; the last effect
            // writes to the camera's own target, where null is the window.
            ImageEffects.Run(effects, target, camera.Target);
        }
    }

    internal static void UseTarget(RenderTexture target)
    {
        if (target != null && !App.IsHeadless)
        {
            Rlgl.EnableFramebuffer(target.Framebuffer);
            Rlgl.Viewport(0, 0, target.Width, target.Height);
        }
    }

    /// <summary>
    /// Goes back to the window, not to a target bound earlier, so UseTarget and EndTarget pairs
    /// can't be nested.
    /// </summary>
    internal static void EndTarget(RenderTexture target)
    {
        if (target != null && !App.IsHeadless)
        {
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, App.Width, App.Height);
        }
    }

    private static void SetKey(Renderer renderer)
    {
        if (!renderer.GroupKnown)
        {
            renderer.GroupKnown = true;
            renderer.Group = OutermostGroup(renderer);
        }

        var depth = renderer.Transform.Position.Z;
        if (renderer.Group == null)
        {
            list.Sort(renderer.LayerIndex, renderer.SortingOrder, depth);
            return;
        }

        var group = renderer.Group;
        if (!groupIds.TryGetValue(group, out var id))
        {
            // Ids count from 1 in the order groups are first met, so two groups with equal keys
            // still differ.
            id = groupIds.Count + 1;
            groupIds.Add(group, id);
        }

        // The group's own layer, order and depth place it among the rest; the renderer's values go
        // along separately.
        var key = DrawList.Key(group.LayerIndex, group.SortingOrder, group.Transform.Position.Z);
        list.Sort(key, id, renderer.LayerIndex, renderer.SortingOrder, depth);
    }

    private static SortingGroup OutermostGroup(Renderer renderer)
    {
        SortingGroup found = null;
        // Climbs to the root, each enabled group replacing the one found below it. With groups on
        // root, arm and hand, a renderer on the hand gets the root's, or the arm's if that one has
        // SortAtRoot. Null means no group.
        for (var at = renderer.Transform; at != null; at = at.Parent)
        {
            if (at.GameObject.GetComponent<SortingGroup>() is { Enabled: true } group)
            {
                found = group;
                if (group.SortAtRoot)
                {
                    break;
                }
            }
        }

        return found;
    }

    private static void BeginTarget(Camera camera, RenderTexture target)
    {
        UseTarget(target);

        // A texture for effects holds the picture of some earlier frame.
        if ((camera.Background ?? (target != camera.Target ? Color.Clear : null)) is { } color)
        {
            // Colour is multiplied by alpha, as in Look.PackTint: red 1 at alpha 0.5 is cleared as
            // 0.5.
            var packed = Color.Pack(new Vector4(color.R * color.A, color.G * color.A, color.B * color.A, color.A));
            var area = camera.PixelRect;
            // The window's scissor counts from the bottom: 720 high, with an area at 100 and 200
            // high, gives 420. A texture takes the area's Y as it is.
            var top = target == null ? App.Height - area.Y - area.Height : area.Y;
            // Limits the clearing to this camera's rectangle, so pictures of other cameras beside
            // it survive.
            Rlgl.EnableScissorTest();
            Rlgl.Scissor((int)area.X, (int)top, (int)area.Width, (int)area.Height);
            Rlgl.ClearColor((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));
            Rlgl.ClearScreenBuffers();
            Rlgl.DisableScissorTest();
        }
    }

    private static void Finish()
    {
        // Adds up over all flushes of the frame. ImageEffects draws with a list of its own, so its
        // blits are not counted.
        list.Flush();
        Batches += list.Batches;
    }
}

using System.Collections.Generic;
using System.Numerics;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>Changes the finished picture of the camera on its object.</summary>
public interface IImageEffect
{
    /// <summary>Must fill the destination, where null is the window.</summary>
    void OnRenderImage(RenderTexture source, RenderTexture destination);
}

/// <summary>Copies pictures from texture to texture, on the way through a material.</summary>
public static class ImageEffects
{
    private static readonly DrawList list = new();
    private static readonly Material across = new(Shaders.Blur);
    private static readonly Material down = new(Shaders.Blur);

    /// <summary>Fills the destination, or the window with null, with the whole source.</summary>
    public static void Blit(Texture source, RenderTexture destination, Material material = null)
    {
        var (width, height) = destination == null ? (App.Width, App.Height) : (destination.Width, destination.Height);
        RenderScene.UseTarget(destination);
        if (destination != null && !App.IsHeadless)
        {
            Rlgl.ClearColor(0, 0, 0, 0);
            Rlgl.ClearScreenBuffers();
        }

        list.Begin(Matrix3x2.Identity, width, height, destination);
        list.Quad(source, Rect.Unit, new Vector2(0, height), new Vector2(width, 0), Matrix3x2.Identity, Look.Plain, material);
        list.Flush();
        RenderScene.EndTarget(destination);
    }

    /// <summary>A soft copy, smaller by the given factor; more rounds make it softer. The caller releases it.</summary>
    public static RenderTexture Blur(Texture source, int smaller = 4, int rounds = 3, float spread = 1)
    {
        var result = RenderTexture.GetTemporary(int.Max(1, source.Width / smaller), int.Max(1, source.Height / smaller));
        var other = RenderTexture.GetTemporary(result.Width, result.Height);
        Blit(source, result);
        for (var i = 0; i < rounds; i++)
        {
            across.SetVector("_Step", new Vector2((spread + i) / result.Width, 0));
            down.SetVector("_Step", new Vector2(0, (spread + i) / result.Height));
            Blit(result, other, across);
            Blit(other, result, down);
        }

        RenderTexture.ReleaseTemporary(other);
        return result;
    }

    /// <summary>Draws all screens onto the picture, which else come only after the cameras.</summary>
    public static void AddScreens(RenderTexture picture)
    {
        RenderScene.UseTarget(picture);
        list.Begin(Matrix3x2.Identity, picture.Width, picture.Height, picture);
        Canvas.DrawAll(list);
        list.Flush();
        RenderScene.EndTarget(picture);
    }

    internal static void Find(Camera camera, List<IImageEffect> into)
    {
        into.Clear();
        var components = camera.GameObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is IImageEffect effect && components[i].state.Running)
            {
                into.Add(effect);
            }
        }
    }

    internal static void Run(List<IImageEffect> effects, RenderTexture picture, RenderTexture target)
    {
        for (var i = 0; i < effects.Count; i++)
        {
            var next = i == effects.Count - 1 ? target : RenderTexture.GetTemporary(picture.Width, picture.Height);
            effects[i].OnRenderImage(picture, next);
            RenderTexture.ReleaseTemporary(picture);
            picture = next;
        }
    }
}

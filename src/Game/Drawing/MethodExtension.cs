using System.Numerics;
using System.Text;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Short forms for what displays and windows do all the time.</summary>
public static partial class MethodExtension
{
    /// <summary>Ends a sound that follows an object; an invalid one is left alone.</summary>
    public static void DetachAndStopAudio(this SoundInstance instance, bool fade = true)
    {
        instance.Detach();
        instance.Stop(fade);
        instance.Release();
    }

    /// <summary>The child of that exact name or path, or null.</summary>
    public static GameObject FindChildByName(this GameObject parent, string childName) => parent.Transform.Find(childName)?.GameObject;

    public static void AddChild(this GameObject parent, GameObject child, bool resetTransform)
    {
        if (child == null)
        {
            Log.Error($"{parent.Name} want to add child but child is null!");
            return;
        }

        child.Transform.SetParent(parent.Transform);
        if (resetTransform)
        {
            child.Transform.ResetLocal();
        }
    }

    public static void ErrorOutGameObjectPathName(this GameObject obj, string headStr = "")
    {
        if (obj == null)
        {
            Log.Error($"ErrorGameObject gameobject is null. {headStr}");
            return;
        }

        var text = new StringBuilder(headStr).Append(" error, gameObject is ").Append(obj.Name);
        for (var at = obj.Transform.Parent; at != null; at = at.Parent)
        {
            text.Append('-').Append(at.GameObject.Name);
        }

        Log.Error(text.ToString());
    }
}

public static class UtilityHelp
{
    /// <summary>Local bounds in the world; their size turns with the object but is not scaled.</summary>
    public static Rect TransformBounds(Transform transform, Rect local)
    {
        var center = transform.TransformPoint(local.Center);
        var turned = local.Transform(Matrix3x2.CreateRotation(transform.Rotation * (float.Pi / 180)));
        return Rect.FromCorners(center - turned.Size / 2, center + turned.Size / 2);
    }
}

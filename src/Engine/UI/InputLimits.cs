using System;
using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>
/// Windows that want all input for themselves. The last of each list has it; an object may stand in a list twice and then
/// must be released twice. Destroyed ones drop out by themselves.
/// </summary>
public static class InputLimits
{
    private static readonly List<GameObject> ui = [];
    private static readonly List<GameObject> keys = [];
    private static readonly List<GameObject> player = [];

    /// <summary>Whether the player's character may not be steered now.</summary>
    public static event Action<bool> PlayerLimited;

    public static event Action<bool> UILimited;

    public static GameObject UI => Last(ui);

    public static GameObject Player => Last(player);

    /// <summary>Where keyboard and gamepad stay: in what is seen.</summary>
    public static GameObject Keys => keys.FindLast(static obj => obj is { Alive: true, ActiveInHierarchy: true });

    /// <summary>Neither keys nor the pointer reach what lies beneath. Of several windows the one drawn above the others has the input, whichever came first.</summary>
    public static void LimitUI(GameObject obj)
    {
        Insert(ui, obj);
        Insert(keys, obj);
        UILimited?.Invoke(true);
    }

    public static void ReleaseUI(GameObject obj)
    {
        keys.Remove(obj);
        Release(ui, obj, UILimited);
    }

    /// <summary>The pointer still reaches whatever is seen beside the window.</summary>
    public static void LimitKeys(GameObject obj) => Insert(keys, obj);

    public static void ReleaseKeys(GameObject obj) => keys.Remove(obj);

    public static void LimitPlayer(GameObject obj)
    {
        player.Add(obj);
        PlayerLimited?.Invoke(true);
    }

    public static void ReleasePlayer(GameObject obj) => Release(player, obj, PlayerLimited);

    public static bool CanReceiveUI(GameObject obj)
    {
        if (obj is not { Alive: true, ActiveInHierarchy: true })
        {
            return false;
        }

        for (var i = keys.Count - 1; i >= 0 && ui.Count > 0; i--)
        {
            if (obj.Transform.IsChildOf(keys[i].Transform))
            {
                return true;
            }

            if (ui.Contains(keys[i]))
            {
                return false;
            }
        }

        return true;
    }

    public static bool CanReceiveKeys(GameObject obj) =>
        obj is { Alive: true, ActiveInHierarchy: true } && (Keys is not { } limit || obj.Transform.IsChildOf(limit.Transform));

    /// <summary>The open window that an object lies in, maybe beneath others; none for what lies beneath them all.</summary>
    internal static GameObject WindowOf(GameObject obj)
    {
        for (var i = keys.Count - 1; i >= 0; i--)
        {
            if (keys[i] is { Alive: true } window && obj.Transform.IsChildOf(window.Transform))
            {
                return window;
            }
        }

        return null;
    }

    internal static bool IsOpen(GameObject window) => keys.Contains(window);

    /// <summary>Between frames: a limiting object that is gone must not lock the player out.</summary>
    internal static void DropDestroyed()
    {
        Drop(ui, UILimited);
        Drop(keys, null);
        Drop(player, PlayerLimited);
    }

    internal static void Clear()
    {
        ui.Clear();
        keys.Clear();
        player.Clear();
        PlayerLimited = null;
        UILimited = null;
    }

    private static void Insert(List<GameObject> list, GameObject obj)
    {
        var place = list.Count;
        while (place > 0 && OrderOf(list[place - 1]) > OrderOf(obj))
        {
            place--;
        }

        list.Insert(place, obj);
    }

    private static int OrderOf(GameObject obj) => obj is { Alive: true } ? obj.GetComponentInParent<Canvas>()?.Order ?? 0 : 0;

    private static GameObject Last(List<GameObject> list) => list.Count > 0 ? list[^1] : null;

    private static void Release(List<GameObject> list, GameObject obj, Action<bool> changed)
    {
        var last = Last(list);
        if (!list.Remove(obj))
        {
            return;
        }

        if (list.Count == 0)
        {
            changed?.Invoke(false);
        }
        else if (Last(list) == last)
        {
            changed?.Invoke(true);
        }
    }

    private static void Drop(List<GameObject> list, Action<bool> changed)
    {
        for (var i = list.Count - 1; i >= 0; i--)
        {
            if (!list[i].Alive)
            {
                list.RemoveAt(i);
                if (list.Count == 0)
                {
                    changed?.Invoke(false);
                }
            }
        }
    }
}

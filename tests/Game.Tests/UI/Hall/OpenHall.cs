using System;
using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.Tests;

/// <summary>The hall of a new player, without servers.</summary>
public abstract class OpenHall : IDisposable
{
    protected readonly PortailtHallUIManager hall;

    protected OpenHall()
    {
        App.Headless(1080, 1920);
        GameComponents.Register();
        Layouts.Clear();
        ContentDatabases.LoadContent();
        GameManager.Instance.SetupSaveData();
        PlayerSaveData.Current = new PlayerSaveData();
        hall = PortailtHallUIManager.Create();
        App.Step();
    }

    public void Dispose()
    {
        GameObject.Destroy(hall.GameObject);
        Close();
        PlayerSaveData.Current = new PlayerSaveData();
    }

    /// <summary>One that stays would follow the accounts of all later tests, and take the places of their lessons.</summary>
    public static void Close()
    {
        GameObject.Destroy(PortailtHallUIManager.instance?.GameObject);
        App.Step();
    }

    protected static void Press(GameObject root, string words)
    {
        var labels = new List<Label>();
        root.GetComponentsInChildren(labels);
        ((ISubmit)labels.Find(label => label.Key == words).GetComponentInParent<Selectable>()).OnSubmit();
    }

    protected static void Click(GameObject widget)
    {
        var middle = widget.Transform.TransformPoint(widget.GetComponent<UIRect>().Rect.Center);
        Input.SetMouse(Vector2.Transform(middle, widget.GetComponentInParent<Canvas>().ToPixels));
        Wait();
        Input.SetMouseButton(0, true);
        Wait();
        Input.SetMouseButton(0, false);
        Wait();
    }

    /// <summary>Loads finish one a frame.</summary>
    protected static void Wait(int frames = 6)
    {
        for (var i = 0; i < frames; i++)
        {
            App.Step();
        }
    }
}

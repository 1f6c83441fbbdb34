/*
 * Builds panels from layout templates on first use, keeps them by path, and opens, closes or
 * destroys them on request. ShowPanel goes through CreatePanel, which finds the kept panel or
 * builds one and hangs it where HomeOf says; GetPanel and ClosePanel only look up and build
 * nothing. The shared dictionary holds closed panels too, in the order of their making, and both
 * the back key's search and the clean-up after a battle walk it from the end.
 */
using System.Collections.Generic;
using Brindlex.UI;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Panels that are made when first opened and kept by the path of their layout.</summary>
public sealed partial class UIManager
{
    private const string Folder = "MobileUI/";
    private const string BroadFolder = "Landscape/";

    /// <summary>The panels hang here.</summary>
    public GameObject rootObj;

    private readonly OrderedDictionary<string, UIPanelBase> panels = [];
    private Canvas broadCanvas;
    private Canvas uprightCanvas;

    /// <summary>Panels open only while it is set.</summary>
    public bool EnableShow { get; set; }

    public T CreatePanel<T>(string path) where T : UIPanelBase => CreatePanel<T>(path, rootObj);

    public T CreatePanel<T>(string path, GameObject root) where T : UIPanelBase
    {
        if (!panels.TryGetValue(path, out var panel))
        {
            // For Relic_Menu this looks for UI/Landscape/Relic_Menu; if that is missing, or the
            // build has no keyboard, MobileUI/Relic_Menu is loaded instead.
            var isBroad = GameBuild.IsKeyboard && Resources.Exists("UI/" + BroadFolder + path);
            var obj = GameObject.Instantiate(Templates.Load((isBroad ? BroadFolder : Folder) + path), HomeOf(isBroad, root));
            UIButtonSound.AttachButtonSound(obj, false);
            panel = obj.GetComponent<T>();
            panels.Add(path, panel);
            obj.SetActive(false);
        }

        // Null if the path is already kept with a panel of another type.
        return panel as T;
    }

    /// <summary>The uppermost open panel that hears the back key, if there is one.</summary>
    private UIPanelBase OpenPanel
    {
        get
        {
            // A panel opened again keeps its place, so the one made last wins, not the one opened
            // last.
            for (var i = panels.Count - 1; i >= 0; i--)
            {
                if (panels.GetAt(i).Value is { AnswersBack: true, GameObject.ActiveSelf: true } panel)
                {
                    return panel;
                }
            }

            return null;
        }
    }

    /// <summary>On broad screens panels lie on a canvas of the shape that they are made for.</summary>
    private Transform HomeOf(bool isBroad, GameObject root)
    {
        if (!GameBuild.IsKeyboard)
        {
            return root.Transform;
        }

        // By reference, so that the canvas made below lands in its field; a destroyed one is
        // replaced. The given root plays no part here.
        ref var canvas = ref isBroad ? ref broadCanvas : ref uprightCanvas;
        if (!canvas.IsAlive())
        {
            canvas = Canvas.Create("panels", CanvasOrder - 1);
            canvas.Design = isBroad ? GameBuild.Landscape : canvas.Design;
        }

        return canvas.Transform;
    }

    public T GetPanel<T>(string path) where T : UIPanelBase => panels.GetValueOrDefault(path) as T;

    /// <summary>The opened panel; none while another of its level is open.</summary>
    public T ShowPanel<T>(string path, int bindPlayerInputIndex, PanelMutexLevel panelMutexLevel) where T : UIPanelBase
    {
        if (!EnableShow)
        {
            return null;
        }

        var panel = CreatePanel<T>(path);
        panel.panelMutexLevel = panelMutexLevel;
        // A refused panel has been made and kept all the same, with the new level but its former
        // player.
        if (!panel.CanShow())
        {
            return null;
        }

        panel.BindPlayerInputIndex = bindPlayerInputIndex;
        panel.Show();
        return panel;
    }

    public void ClosePanel(string path)
    {
        if (panels.TryGetValue(path, out var panel))
        {
            panel.Close();
            // Closing may hide the selected object; the selection must not rest on something that
            // is no longer seen.
            if (UIEvents.Selected is { ActiveInHierarchy: false })
            {
                UIEvents.Select(null);
            }
        }
    }

    /// <param name="fnBack">When the player goes back; he can once there is nothing more to wait for.</param>
    public UIWaitPanel ShowWaitPanel(bool show, System.Action fnBack = null)
    {
        if (!show)
        {
            ClosePanel(UIWaitPanel.Path);
            return GetPanel<UIWaitPanel>(UIWaitPanel.Path);
        }

        var panel = ShowPanel<UIWaitPanel>(UIWaitPanel.Path, 0, PanelMutexLevel.PanelMutexNone);
        if (panel != null)
        {
            // Each opening replaces the former callback, even with none.
            panel.fnBack = fnBack;
            panel.RefreshUI();
        }

        return panel;
    }

    /// <summary>
    /// The exceptions spare only panels kept here; the run's own windows are closed in any case.
    /// </summary>
    public void CloseAll(params UIPanelBase[] exception)
    {
        CloseControls();
        InGameUIManager.instance?.CloseAll();
        BrindlexTouchManager.Instance?.Hide();
        for (var i = 0; i < panels.Count; i++)
        {
            var panel = panels.GetAt(i).Value;
            if (System.Array.IndexOf(exception, panel) < 0)
            {
                panel.Close();
            }
        }
    }

    private void DestroyBattlePanels()
    {
        // From the end, since a removal shifts what follows: taking out index 1 moves 2 to 1, and
        // that one has already been seen.
        for (var i = panels.Count - 1; i >= 0; i--)
        {
            if (panels.GetAt(i).Value is { RemovedOnUIEnd: true } panel)
            {
                panels.RemoveAt(i);
                panel.RemoveBlockInput();
                GameObject.Destroy(panel.GameObject);
            }
        }

        UIPanelBase.ClearPanelMutexLevelStatus();
    }
}

using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.UI;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>
/// Presses each row of the developers' panel once and ends the program: "--try-panel". With "--battle" those of a fight, else
/// those of title and hall. It ends well when nothing went wrong.
/// </summary>
public sealed class PanelTrial : Component
{
    /// <summary>Time for what a row does, and for the picture.</summary>
    private const int FramesBetween = 6;

    private readonly List<string> errors = [];
    private readonly HashSet<GameScene> tried = [];
    private Queue<UIDebugSlot> rows;
    private GameScene scene;
    private string pressed = "nothing";
    private int count;

    public static void Begin()
    {
        var trial = new GameObject("panel trial").AddComponent<PanelTrial>();
        Log.MessageReceived += (message, _, type) =>
        {
            if (type is LogType.Error or LogType.Assert or LogType.Exception && message != DebugCommands.ManualError)
            {
                trial.errors.Add($"{trial.pressed}: {message.Split('\n')[0]}");
            }
        };
    }

    protected override void Update()
    {
        if (GameTime.Frame % FramesBetween != 0 || !GameManager.StaticDataInited || Scenes.Current is not (GameScene.Title or GameScene.Hall or GameScene.Battle)
            || (Scenes.Current == GameScene.Battle && !GameLogic.GameManager.Instance.IsGameLoaded))
        {
            return;
        }

        if (UIManager.Instance.GetPanel<UIDebugPanel>(UIDebugPanel.Path) is not { GameObject.ActiveSelf: true } panel)
        {
            if (Scenes.Current != scene || rows.Count > 0)
            {
                UIDebugPanel.Toggle();
            }

            return;
        }

        if (Scenes.Current != scene)
        {
            tried.Add(Scenes.Current);
            (scene, rows) = (Scenes.Current, new Queue<UIDebugSlot>(panel.Page.Where(static row => row.SlotType != UIDebugSlotType.Static)));
        }

        if (panel.IsInList)
        {
            // One of a list stands for all. What the hero has is only read.
            if (panel.Page.Count == 0)
            {
                errors.Add($"{pressed}: an empty list");
            }
            else if (panel.Page.FirstOrDefault(static row => row.SlotType != UIDebugSlotType.Static) is { } first)
            {
                Press(panel, first);
            }

            panel.Back();
        }
        else if (rows.TryDequeue(out var row))
        {
            Press(panel, row);
        }
        else if (scene == GameScene.Title && !tried.Contains(GameScene.Hall))
        {
            panel.Close();
            DebugCommands.Run("Extend_SetChannelType UserPwd");
            MobileLoadManager.Instance.btnStartGame();
        }
        else
        {
            errors.ForEach(Console.WriteLine);
            Console.WriteLine($"{count} rows pressed, {errors.Count} errors");
            Environment.ExitCode = errors.Count == 0 && count > 0 ? 0 : 1;
            App.Quit();
        }
    }

    private void Press(UIDebugPanel panel, UIDebugSlot row)
    {
        pressed = row.MessageText;
        count++;
        Console.WriteLine($"{scene}: {pressed}");
        if (row.SlotType is UIDebugSlotType.Slider or UIDebugSlotType.CustomItems)
        {
            panel.OnChangeSelection(row, true);
            panel.OnChangeSelection(row, false);
        }
        else
        {
            panel.OnClick(row);
        }
    }
}

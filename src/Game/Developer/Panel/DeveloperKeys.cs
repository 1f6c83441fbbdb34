using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Raylib_cs;

namespace Brindlex;

/// <summary>F1 opens the developers' panel; pressed while the title still loads, it keeps the player there and has the panel open next. F2 lets the run play itself, and stops that.</summary>
public sealed class DeveloperKeys : Component
{
    private static bool isWanted;

    /// <summary>The panel's page for the title is asked for or open: nobody goes in, whatever key he presses.</summary>
    public static bool StaysAtTitle => isWanted || UIDebugPanel.IsOpen;

    public static void Begin()
    {
        new GameObject("developer").AddComponent<DeveloperKeys>();
        DebugConsole.Begin();
        TestScene.Begin();
    }

    protected override void Update()
    {
        if (!GameManager.StaticDataInited && Input.GetKeyDown(KeyboardKey.F1))
        {
            isWanted = true;
        }
        else if (GameManager.StaticDataInited && (isWanted || Input.GetKeyDown(KeyboardKey.F1)))
        {
            isWanted = false;
            UIDebugPanel.Toggle();
        }

        if (GameManager.StaticDataInited && Input.GetKeyDown(KeyboardKey.F2))
        {
            GameManager.Instance.Pilot = GameManager.Instance.Pilot == null ? new Autopilot().Update : null;
        }
    }
}

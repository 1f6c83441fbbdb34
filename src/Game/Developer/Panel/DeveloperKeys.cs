using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Raylib_cs;

namespace Brindlex;

/// <summary>F1 opens the developers' panel once the content is there, F2 lets the run play itself, and stops that.</summary>
public sealed class DeveloperKeys : Component
{
    public static void Begin()
    {
        new GameObject("developer").AddComponent<DeveloperKeys>();
    }

    protected override void Update()
    {
        if (GameManager.StaticDataInited && Input.GetKeyDown(KeyboardKey.F1))
        {
            // It may have been hidden.
            UIManager.Instance.GameObject.SetActive(true);
            UIDebugPanel.Toggle();
        }

        if (GameManager.StaticDataInited && Input.GetKeyDown(KeyboardKey.F2))
        {
            GameManager.Instance.Pilot = GameManager.Instance.Pilot == null ? new Autopilot().Update : null;
        }
    }
}

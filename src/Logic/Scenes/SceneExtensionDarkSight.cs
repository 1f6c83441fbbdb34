/*
 * Turns the view's sight mask on and off for the local player; the handlers ignore everybody else.
 * Entering and leaving reuse the handlers for a rift and for cleaning, and both ways end in
 * SetDark, which keeps the state in IsEffect.
 */
using CustomEvents;

namespace GameLogic;

public class SceneExtensionDarkSightData : SceneExtensionData;

/// <summary>A dark room: the player sees only what is near. Nothing in the simulation changes.</summary>
public class SceneExtensionDarkSight : SceneExtension<SceneExtensionDarkSightData>
{
    public override void OnPlayerEnter(Player p)
    {
        if (Scene.CanShowSceneExtension)
        {
            OnRiftActive(p);
        }
    }

    public override void OnPlayerExit(Player p) => OnSceneCleand(p);

    public override void OnSceneCleand(Player p)
    {
        if (p.IsLocalPlayer)
        {
            UndoEffect(p);
        }
    }

    public override void OnRiftActive(Player p)
    {
        if (p.IsLocalPlayer)
        {
            DoEffect(p);
        }
    }

    public override void DoEffect(Player p)
    {
        SetDark(true);
        Meet(p);
    }

    public override void UndoEffect(Player p) => SetDark(false);

    private void SetDark(bool dark)
    {
        // Sends the event only on a change: leaving a room that was cleaned before sends no second
        // hide.
        if (IsEffect != dark)
        {
            IsEffect = dark;
            OVEvent.ViewLayerEvent.Invoke(new ShowSightMask { show = dark });
        }
    }
}

/*
 * Carries what the simulation wants seen or heard to the view, as events on
 * OVEvent.ViewLayerEvent. The methods are static and keep no state of their own, so no order of
 * calls is needed. Only effects can wait: the ShowFX overloads pack their arguments into one
 * event, and its delay decides whether it goes out at once or through LogicTimer.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>What the simulation has the view show and play.</summary>
public partial class GameManager
{
    /// <summary>Half the height of the normal view.</summary>
    private const float cameraSize = 5.4f;

    public static void ShowFX(LSVector2 position, Scene scene, ShowFXData effect, LSVector2 direction) =>
        ShowFX(new ShowFX { position = position, scene = scene, fxData = effect, direction = direction });

    public static void ShowFX(ShowFX fx)
    {
        // Zero and negative delays skip the timer, so the event goes out before this call returns
        // and keeps its place among the caller's other events.
        if (fx.fxData.delay <= 0)
        {
            OVEvent.ViewLayerEvent.Invoke(fx);
        }
        else
        {
            ShowLater(fx);
        }
    }

    public static void ShowFX(LSVector2 position, Scene scene, int effectID, LSVector2 direction, float delay) =>
        ShowFX(position, scene, new ShowFXData { delay = delay, effect = effectID }, direction);

    /// <param name="p">Only his device plays it; none for all devices.</param>
    public static void PlayAudioOneShot(LSVector2 position, PlayFmodSoundParam param, Player p)
    {
        // An empty sound raises no event, so callers need not check for one.
        if (!param.IsEmpty)
        {
            OVEvent.ViewLayerEvent.Invoke(new PlayAudioOneShotEvent { player = p, position = position, param = param });
        }
    }

    /// <summary>
    /// The callback holds the event, with its scene, until the timer fires. No handle is kept, so a
    /// caller cannot take it back.
    /// </summary>
    private static void ShowLater(ShowFX fx) => LogicTimer.Get().Start(fx.fxData.delay, _ => OVEvent.ViewLayerEvent.Invoke(fx));

    /// <summary>Lets a light fly to the unit with that id.</summary>
    public static void ShowFlyingSoul(int targetID, LSVector2 startPoint, FlyingSoulType type, float flyTime) =>
        OVEvent.ViewLayerEvent.Invoke(new ShowFlyingSoul { targetID = targetID, startPoint = startPoint, type = type, flyTime = flyTime });

    /// <summary>
    /// Sets targetPosition and leaves targetID at its default, the reverse of ShowFlyingSoul.
    /// </summary>
    public static void ShowFlyingSoulByPosition(LSVector2 targetPosition, LSVector2 startPoint, FlyingSoulType type, float flyTime) =>
        OVEvent.ViewLayerEvent.Invoke(new ShowFlyingSoul { targetPosition = targetPosition, startPoint = startPoint, type = type, flyTime = flyTime });

    public static void ShowHintNum(LSVector2 position, int num, HintNumberType type) =>
        OVEvent.ViewLayerEvent.Invoke(new ShowHintNum { pos = position, value = num, type = type });

    public static void ShowChatMessage(int playerIndex, int messageIndex) =>
        OVEvent.ViewLayerEvent.Invoke(new ChatMessage { playerIndex = playerIndex, messageIndex = messageIndex });

    /// <summary>
    /// Zoom multiplies the half height, so a larger value shows more: 1 gives 5.4 and 2 gives 10.8.
    /// </summary>
    public static void CameraZoom(float zoom, float duration) =>
        OVEvent.ViewLayerEvent.Invoke(new CameraZoom { size = zoom * cameraSize, duration = duration });
}

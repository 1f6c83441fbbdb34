/*
 * Turns events from the view-layer bus into spawned effects, camera shakes and zooms, vibration,
 * sounds, hint numbers, flying souls and chat messages. ConnectEffects and DisConnectEffects have
 * to name the same handlers. OnShowFX takes the longest path: it spawns through ShowEffect, then
 * goes on to ShowCameraEffect and Vibrate if the player concerned is in the event's scene. Shakes,
 * vibration and chat are dropped during chase frames, and OnChaseFrameDone sets time and leftover
 * pieces right afterwards.
 */
using System.Numerics;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex;

/// <summary>What the simulation wants to be seen, heard and felt at some place.</summary>
public sealed partial class GameManager
{
    /// <summary>The size that content calls a zoom of 1, whatever the window shows.</summary>
    private const float UsualCameraSize = 5.4f;

    /// <summary>Shows an effect of the catalogue; it goes by itself. Null when there is nothing to show.</summary>
    public GameObject ShowEffect(Vector3 position, int effectID, LSVector2 direction) =>
        ShowEffect(position, EffectDatabase.Instance.Get(effectID), direction);

    public GameObject ShowEffect(Vector3 position, EffectData effect, LSVector2 direction)
    {
        // A null effect ends as a default result with no path and leaves at the check below, which
        // is why effect can be used without a null test further down.
        var resolved = effect?.Get(direction) ?? default;
        if (string.IsNullOrEmpty(resolved.path))
        {
            return null;
        }

        var path = GameLogic.MethodExtension.AssetsPathToBuildResourcePath(resolved.path);
        var obj = ResourceCacheManager.Instance.SpawnGameoObjectByResourcePath(path, true);
        if (obj == null)
        {
            return null;
        }

        obj.Transform.Position = position + resolved.offset.ToVector();
        obj.Transform.Rotation = resolved.rotateDegree.AsFloat();
        // The delay comes from the catalogue entry, not from the resolved direction, so it is the
        // same whichever way the effect faces.
        obj.GetOrAddComponent<AutoDestroy>().destroyDelay = effect.forceDestroyDelay;
        obj.GetOrAddComponent<ResetTransform>();
        if (AllAudioCollection.Instance.effect.TryGetValue(effect.DataId, out var sounds))
        {
            // Played after the object has been placed, so the sound starts at the position with
            // the offset already added. An effect without an entry in the collection stays silent.
            FmodPlayer.PlayEventOnObjOneShot(obj.Transform.Position, obj, sounds.start);
        }

        return obj;
    }

    public void ShowCameraEffect(CameraEffectType type)
    {
        // A type without a preset, such as 0, fails the last pattern and shakes nothing.
        if (!Logic.IsChaseFrame && ConfigSaveData.Current.useCameraShake && CameraEffects.PresetOf(type) is { } preset)
        {
            CameraShake.Instance?.Shake(preset);
        }
    }

    /// <summary>For what outlives the run too: with its end the bus forgets all listeners.</summary>
    private void ConnectEffects()
    {
        var bus = OVEvent.ViewLayerEvent;
        bus.Connect<ShowFX>(OnShowFX);
        bus.Connect<ShowActionCameraShake>(OnShowActionCameraShake);
        bus.Connect<CameraZoom>(OnCameraZoom);
        bus.Connect<ShowHintNum>(OnShowHintNum);
        bus.Connect<ShowFlyingSoul>(OnShowFlyingSoul);
        bus.Connect<PlayAudioOneShotEvent>(OnPlayAudioOneShot);
        bus.Connect<ChatMessage>(OnRecieveChatMessage);
        bus.Connect<ShowSightMask>(LightingPostProcess.OnShowSightMask);
        bus.Connect<BrandGained>(UIManager.Instance.achievementHint.OnBrandGained);
        bus.Connect<ChaseFrameDone>(OnChaseFrameDone);
    }

    private void DisConnectEffects()
    {
        // Mirrors ConnectEffects line by line: a handler added there needs its counterpart here,
        // or it may go on hearing events after the disconnect.
        var bus = OVEvent.ViewLayerEvent;
        bus.DisConnect<ShowFX>(OnShowFX);
        bus.DisConnect<ShowActionCameraShake>(OnShowActionCameraShake);
        bus.DisConnect<CameraZoom>(OnCameraZoom);
        bus.DisConnect<ShowHintNum>(OnShowHintNum);
        bus.DisConnect<ShowFlyingSoul>(OnShowFlyingSoul);
        bus.DisConnect<PlayAudioOneShotEvent>(OnPlayAudioOneShot);
        bus.DisConnect<ChatMessage>(OnRecieveChatMessage);
        bus.DisConnect<ShowSightMask>(LightingPostProcess.OnShowSightMask);
        bus.DisConnect<BrandGained>(UIManager.Instance.achievementHint.OnBrandGained);
        bus.DisConnect<ChaseFrameDone>(OnChaseFrameDone);
        UIManager.Instance.achievementHint.ForgetRun();
    }

    /// <summary>A choice that was made on the way would end the rest, so that comes when the displays have heard of all.</summary>
    private void OnChaseFrameDone(ChaseFrameDone e)
    {
        // In long steps pieces bounce on and on.
        Shards.Clear();
        // A pause that is still on keeps time at 0; otherwise it runs at normal speed again.
        GameTime.Scale = bPauseGame ? 0 : 1;
        Timers.inst.Add(0, 1, RestAtStart);
    }

    private void OnRecieveChatMessage(ChatMessage e)
    {
        var messages = BrindlexConfig.Instance.messageLocalizeKey;
        // The index comes with the message, so it is checked before use: with eight keys, 0 to 7
        // pass, while -1 turns into a huge uint and is ignored. A sender without a display is
        // ignored too.
        if (!Logic.IsChaseFrame && (uint)e.messageIndex < messages.Length && playerDisplays.TryGetValue(e.playerIndex, out var display))
        {
            display.ShowMessage(Texts.Get(messages[e.messageIndex]));
        }
    }

    private void OnShowFX(ShowFX e)
    {
        // An effect on a unit is placed at the body as it is shown, at depth 0, and the event's
        // own position is then not used.
        var position = e.on == null ? e.position.ToVector() : new Vector3(DungeonUnitDisplayManager.Instance.GetShownBody(e.on), 0);
        ShowEffect(position, e.fxData.effect, e.direction);
        // The effect itself is already spawned whatever the scene; from here on only shake and
        // vibration are decided. An event that names no player is judged by the local one.
        var player = e.player ?? Logic.GetLocalPlayer();
        if (player == null || player.Scene != e.scene)
        {
            return;
        }

        // Only the shake depends on the place being in view; the vibration below comes even when
        // it is off screen.
        if (CameraEffects.IsInView(position))
        {
            ShowCameraEffect(e.fxData.cameraEffect);
        }

        Vibrate(player, e.fxData.joystickEffect);
    }

    private static void Vibrate(Player player, JoystickEffectType type)
    {
        if (type == JoystickEffectType.NoEffect || Logic.IsChaseFrame || !ConfigSaveData.Current.useVibration)
        {
            return;
        }

        var input = RewiredInputManager.Instance;
        // Only an enabled gamepad that this player used last vibrates, so somebody who has
        // switched to another kind of controller feels nothing.
        if (input.GetLastActiveController(input.GetRewired(player.PlayerIndex)) is JoystickController { Enabled: true } pad)
        {
            // Little gives strength 0.2 for 0.1 seconds and Short 0.8 for 0.2; any other type gets
            // full strength for half a second, as NoEffect has already returned.
            var (strength, seconds) = type switch
            {
                JoystickEffectType.Little => (0.2f, 0.1f),
                JoystickEffectType.Short => (0.8f, 0.2f),
                _ => (1f, 0.5f),
            };
            pad.Vibrate(strength, seconds);
        }
    }

    /// <summary>The shake of somebody else's blow is felt where it is seen.</summary>
    private void OnShowActionCameraShake(ShowActionCameraShake e)
    {
        var player = Logic.GetLocalPlayer();
        // A player's action shakes only his own screen, in view or not; another player's does not
        // shake it. For any other owner both the same scene and a visible body are needed, and
        // without an owner nothing shakes.
        if (e.owner is Player ? e.owner == player : e.owner != null && e.owner.Scene == player?.Scene && CameraEffects.IsInView(e.owner.BodyPosition.ToVector()))
        {
            ShowCameraEffect(e.type);
        }
    }

    private void OnCameraZoom(CameraZoom e)
    {
        // The tween starts from the present zoom, so a new request continues smoothly from
        // wherever the last one stands. The target is relative to the usual size: 8.1 / 5.4 gives
        // a zoom of 1.5.
        if (CameraRig.Instance is { } rig)
        {
            // What the next rooms show has nothing to do with it.
            Tween.Value(rig.Zoom, e.size / UsualCameraSize, e.duration, zoom => rig.Zoom = zoom, Gravenmoor.Engine.Ease.InOutQuad, GetDungeonRoom(Logic.GetLocalPlayer()?.Scene)?.GameObject);
        }
    }

    private void OnShowHintNum(ShowHintNum e) => HintNumberManager.Instance.ShowAt(e.pos.ToVector2(), e.value, e.type, true);

    private void OnShowFlyingSoul(ShowFlyingSoul e)
    {
        // A type without a template name shows no soul, and neither does a spawn that returns
        // null.
        if (FlyingSoulTemplates.NameOf(e.type) is { } name)
        {
            GlobalPool.Spawn(name)?.GetComponent<FlyingSoul>().Play(e.targetID, e.targetPosition.ToVector2(), e.startPoint.ToVector2(), e.flyTime);
        }
    }

    private void OnPlayAudioOneShot(PlayAudioOneShotEvent e)
    {
        // A sound without a player is played for everyone; one that belongs to a player is played
        // only if Logic.IsCanInteract accepts him.
        if (e.player == null || Logic.IsCanInteract(e.player))
        {
            FmodPlayer.PlayEventOneShot(e.position.ToVector(), e.param);
        }
    }
}

using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;

namespace Brindlex;

/// <summary>The player's controls become commands; only what has changed is sent.</summary>
public partial class PlayerDisplay
{
    /// <summary>A direction this close to an axis is the axis.</summary>
    private static readonly FP axisSnapAngle = 15;

    // From up, counter-clockwise.
    private static readonly LSVector2[] starDirections = MakeStarDirections();
    private static readonly LSVector2[] axes = [LSVector2.up, LSVector2.down, LSVector2.left, LSVector2.right];

    /// <summary>Seconds for which a click counts at least: the attack begins a little after it.</summary>
    private const double clickCounts = 0.1;

    /// <summary>A worn stick does not come back to its middle, and every push is a full one.</summary>
    private const float leastPush = 0.12f;

    private readonly WayFinder wayFinder = new();
    private double lastShotWithMouse = double.NegativeInfinity;
    private Vector2 pointedAt;
    private double lastStrike = double.NegativeInfinity;
    private InputData lastInputData = InputData.Default;

    /// <summary>The battle has not heard of keys that were released meanwhile.</summary>
    private bool wasUnheard;

    public void ResetAllInput() => lastInputData.ResetAll();

    /// <summary>What the player held when he left a run is still held there when it goes on, and is to be let go.</summary>
    public void TakeUpInput() => lastInputData = Entity.inputData;

    /// <summary>Releases all that is held, by commands: what changed the hero without one would be missing in the record of the run.</summary>
    public void LetGo()
    {
        SendChanges(InputData.Default with { rescueUp = RewiredInput?.GetButton("Rescue") == true, sellUp = RewiredInput?.GetButton("Sell") == true });
        ResetAllInput();
    }

    private bool CanPollKeysAndSendCommand() => !Entity.blockInput.IsTrue && !Services.BattleLink.DisableSendFrame && RewiredInput != null && !GameManager.Instance.bPauseGame;

    /// <summary>Right before the battle goes on, so that its next frame knows already.</summary>
    public void PollKeysAndSendCommand()
    {
        if (Entity is not { MarkDestroy: false } || !GameLogic.GameManager.Instance.IsCanInteract(Entity))
        {
            return;
        }

        aimingDirectionMarker?.SetActive(false);
        if (!CanPollKeysAndSendCommand())
        {
            BrindlexTouchManager.Instance?.moveController.Clear();
            if (!GameManager.Instance.bPauseGame)
            {
                // The battle hears nothing now, and may let go of some controls or of none: afterwards it is told whatever differs from what it has by then.
                lastInputData = Entity.inputData;
                wasUnheard = true;
            }

            return;
        }

        var input = InputData.Default;
        if (internalBlockInput)
        {
            BrindlexTouchManager.Instance?.moveController.Clear();

            // What he began before the window came ends when he lets go.
            (input.rescueUp, input.sellUp) = (RewiredInput.GetButtonUp("Rescue"), RewiredInput.GetButtonUp("Sell"));
        }
        else
        {
            ReadMove(ref input);
            ReadButtons(ref input);
            ReadAim(ref input);
            ComeAlong(ref input);
        }

        if (wasUnheard)
        {
            wasUnheard = false;
            input.rescueUp |= !RewiredInput.GetButton("Rescue");
            input.sellUp |= !RewiredInput.GetButton("Sell");
        }

        SendChanges(input);
        lastInputData = input;
    }

    private void ReadMove(ref InputData input)
    {
        var dir = ReadDirection();
        if (dir != LSVector2.zero)
        {
            AimTowards(dir);
        }

        dir = Snap(dir);
        var steered = Entity.IsConfused ? -dir : dir;

        // Led aside, whoever strikes would miss what stands beside the door.
        dir = IsStriking() ? steered : wayFinder.Lead(Entity, steered, Entity.inputData.moveDegree == Degree(lastInputData.moveDegree));
        if (dir != LSVector2.zero)
        {
            input.moveDegree = Heading(dir);
            aimingDirectionMarker?.SetActive(true);
        }

        var swipe = BrindlexTouchManager.Swiped;
        if (swipe != default)
        {
            BrindlexTouchManager.Swiped = default;
            input.skillDown = true;
            input.skillDirDegree = Heading(new LSVector2((FP)swipe.X, (FP)swipe.Y).normalized);
        }
        else if (RewiredInput.GetButtonDown("Roll"))
        {
            // Keys have no swipe: the hero rolls where he is steered, or where he looks once the battle hears of it. Led aside like a step, he would roll past the door.
            input.skillDown = true;
            input.skillDirDegree = steered != LSVector2.zero ? Heading(steered) : -1;
        }
    }

    /// <summary>From the click to the end of the blow, which may turn him until then. That it has begun is seen when the battle has answered.</summary>
    private bool IsStriking()
    {
        if (BrindlexTouchManager.Tap || RewiredInput.GetButton("Fire1") || RewiredInput.GetButton("Fire2") || RewiredInput.GetButton("UseBomb"))
        {
            lastStrike = GameTime.Now;
        }

        return GameTime.Now - lastStrike <= clickCounts + Services.BattleLink.PingMilliseconds / 1000.0 || Entity.FSM.CurrentState is PlayerWeaponAttackState;
    }

    private LSVector2 ReadDirection()
    {
        var x = RewiredInput.GetAxis("MoveHorizontal");
        var y = RewiredInput.GetAxis("MoveVertical");
        if (x * x + y * y < leastPush * leastPush)
        {
            (x, y) = (0, 0);
        }

        var touch = BrindlexTouchManager.MoveDirection;
        if (touch != default)
        {
            (x, y) = (touch.X, touch.Y);
        }

        BrindlexTouchManager.MoveDirection = default;
        return new LSVector2((FP)x, (FP)y).normalized;
    }

    private void ReadButtons(ref InputData input)
    {
        var keys = RewiredInput;
        (input.interactDown, input.interactUp) = Edges("Interact");
        (input.rescueDown, input.rescueUp) = Edges("Rescue");
        (input.sellDown, input.sellUp) = Edges("Sell");

        // A quick click is over before the battle's next frame could see it held.
        input.fire1Down = BrindlexTouchManager.Tap || keys.GetButtonDown("Fire1");
        BrindlexTouchManager.Tap = false;
        input.holdFire1 = keys.GetButton("Fire1");
        input.fire1Up = keys.GetButtonUp("Fire1");
        (input.fire2Down, input.fire2Up) = Edges("Fire2");
        (input.useItemDown, input.useItemUp) = Edges("UseItem");
        (input.useBombDown, input.useBombUp) = Edges("UseBomb");
        (input.reloadDown, input.reloadUp) = Edges("Reload");
        if (GameLogic.GameManager.Instance.gameMode == GameLogic.GameManager.GameMode.Tutorial)
        {
            input.fire2Down &= GameLogic.TutorialManager.CanUseWeaponSkill;
            input.skillDown &= GameLogic.TutorialManager.CanUsePlayerSkill;
        }

        (bool, bool) Edges(string action) => (keys.GetButtonDown(action), keys.GetButtonUp(action));
    }

    /// <summary>Who shoots with the mouse shoots at its pointer. Of several at one device it is his who has the keyboard.</summary>
    private void ReadAim(ref InputData input)
    {
        if ((Input.GetMouseButton(0) || Input.GetMouseButton(1)) && !InputMap.PointerTaken && (RewiredInput.GetButton("Fire1") || RewiredInput.GetButton("Fire2")))
        {
            lastShotWithMouse = GameTime.Now;
        }

        if (!RewiredInput.HasKeyboard || !InputMap.Mouse.Enabled || GameTime.Now - lastShotWithMouse > clickCounts || Camera.Main is not { } camera)
        {
            return;
        }

        pointedAt = camera.ScreenToWorld(Input.Mouse);
        var way = pointedAt - Entity.BodyPosition.ToVector2();
        if (way.LengthSquared() > 0.01f)
        {
            input.aimDegree = Degree(Heading(new LSVector2((FP)way.X, (FP)way.Y).normalized));
        }
    }

    private void SendChanges(in InputData input)
    {
        if (input.aimDegree != lastInputData.aimDegree)
        {
            SendFrameSyncProtocol(new CAimDir { aimDegree = input.aimDegree.AsInt(), x = (uint)(int)(pointedAt.X * 1000), y = (uint)(int)(pointedAt.Y * 1000) });
        }

        if (input.moveDegree != lastInputData.moveDegree || input.moveScale != lastInputData.moveScale)
        {
            SendFrameSyncProtocol(new CMove { moveDegree = Degree(input.moveDegree), moveScale = (input.moveScale * 100).AsInt() });
        }

        if (input.holdFire1 != lastInputData.holdFire1)
        {
            SendFrameSyncProtocol(new CHoldFire1 { hold = input.holdFire1 });
        }

        Send(ButtonCommandType.Fire1, input.fire1Down, input.fire1Up);
        Send(ButtonCommandType.Fire2, input.fire2Down, input.fire2Up);
        Send(ButtonCommandType.Interact, input.interactDown, input.interactUp);
        Send(ButtonCommandType.Rescue, input.rescueDown, input.rescueUp);
        Send(ButtonCommandType.UseItem, input.useItemDown, input.useItemUp);
        Send(ButtonCommandType.UseBomb, input.useBombDown, input.useBombUp);
        if (input.skillDown)
        {
            SendFrameSyncProtocol(new CRoll { dir = Degree(input.skillDirDegree) });
        }

        Send(ButtonCommandType.Sell, input.sellDown, input.sellUp);
        Send(ButtonCommandType.Reload, input.reloadDown, input.reloadUp);
    }

    private void Send(ButtonCommandType button, bool down, bool up)
    {
        if (down)
        {
            // Until the battle hears of it he may stand at something else.
            var meant = button is ButtonCommandType.Interact or ButtonCommandType.Sell ? Entity.NewestUsable() : null;
            SendFrameSyncProtocol(new CButton { type = button, down = true, unitID = meant?.UnitId ?? 0 });
        }

        if (up)
        {
            SendFrameSyncProtocol(new CButton { type = button, down = false });
        }
    }

    /// <summary>Turns the direction to the nearest of eight, or to an axis close by.</summary>
    internal static LSVector2 Snap(LSVector2 dir)
    {
        if (dir == LSVector2.zero)
        {
            return dir;
        }

        if (ConfigSaveData.Current.touchMoveType == TouchMoveType.All)
        {
            foreach (var axis in axes)
            {
                if (LSVector2.Angle(dir, axis) <= axisSnapAngle)
                {
                    return axis;
                }
            }

            return dir;
        }

        var best = dir;
        var smallest = FP.MaxValue;
        foreach (var star in starDirections)
        {
            var angle = LSVector2.Angle(star, dir);
            if (angle <= smallest)
            {
                (best, smallest) = (star, angle);
            }
        }

        return best;
    }

    /// <summary>Whole degrees, clockwise from the right.</summary>
    internal static FP Heading(LSVector2 dir) => FP.Round(LSVector2.MoveDegree(dir, true));

    // 0 stands for nothing in old commands, so the right is 360.
    private static int Degree(FP heading) => heading == FP.Zero ? 360 : heading.AsInt();

    private static LSVector2[] MakeStarDirections()
    {
        var directions = new LSVector2[8];
        for (var i = 0; i < directions.Length; i++)
        {
            var angle = (FP)(90 + 45 * i) * FP.Deg2Rad;
            directions[i] = new LSVector2(FP.Cos(angle), FP.Sin(angle));
        }

        return directions;
    }
}

using System;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex;

/// <summary>The picture of a player, and at his own device his hands.</summary>
/// <remarks>Told in parts: what happens to him in PlayerDisplay.Events, how he is dressed in PlayerDisplay.Looks, the end of loading in PlayerDisplay.Loading, his controls in PlayerDisplay.Input, how he walks when nobody holds any in PlayerDisplay.Company, where signs hang over his head in PlayerDisplay.Signs.</remarks>
public sealed partial class PlayerDisplay : ActorDisplay
{
    /// <summary>From the hero's feet to the marker of the way he goes.</summary>
    private const float MarkerReach = 0.62f;

    private const float GroundSlant = 0.6f;

    /// <summary>Where the light in the gate of the far wall begins, counted from the gate, and how far one walks until it has swallowed him.</summary>
    private const float LightBegins = -0.5f;
    private const float LightDepth = 0.7f;

    /// <summary>Whoever stops in the gate still sees himself.</summary>
    private const float LeastSeen = 0.7f;

    [Optional] public SpineAnimationColor blinkComp;
    [Optional] public GameObject aimingDirectionMarker;
    [Optional] public GameObject interactHint;

    /// <summary>The key in it is one of this device.</summary>
    [Optional] public GameObject interactKey;

    /// <summary>The chip that he holds up, in the frame of its rarity.</summary>
    [Optional] public GameObject pickUpCard;
    [Optional] public SpriteRenderer pickUpCardIcon;
    [Optional] public SpriteRenderer pickUpCardFrame;

    /// <summary>All that stands over his head.</summary>
    [Optional] public GameObject aboveHead;

    /// <summary>Life over the head.</summary>
    [Optional] public FillBar hpBar;
    [Optional] public TextMesh hpText;

    /// <summary>How far a fallen player has been helped up.</summary>
    [Optional] public FillBar ghostBar;
    [Optional] public TextMesh ghostText;
    [Optional] public FillBar progressBar;
    [Optional] public AmmoReloadProgressBar ammoReloadProgressBar;

    /// <summary>Ring round the feet of a player; tells several apart by colour.</summary>
    [Optional] public SpriteRenderer projectFoot;
    [Optional] public GameObject normalDust;

    /// <summary>The dust of the fifth hero.</summary>
    [Optional] public GameObject annieDust;
    [Optional] public TextMesh playerName;
    [Optional] public GameObject offlinePanel;

    private bool internalBlockInput;

    public new Player Entity => base.Entity as Player;

    public override bool DisplayInAllRoom => true;

    /// <summary>A window has the player's input: nothing is sent to the battle.</summary>
    public bool BlockInput { get; private set; }

    public CameraTarget CameraTarget { get; set; }

    public InputPlayer RewiredInput => Entity == null ? null : RewiredInputManager.Instance.GetRewired(Entity.PlayerIndex);

    /// <summary>His body takes the same room whatever his size, so its transform does not tell that.</summary>
    protected override Vector2 UnitScale => new(Entity.Scale.AsFloat());

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    private bool IsLocal => Entity.IsLocalPlayer;

    /// <summary>One's own stands in the corner of the screen; several at one device look for themselves among the others.</summary>
    private bool ShowsLife => !IsLocal || Game.IsLocalMultiPlay;

    private static bool IsLearning => Game.gameMode == GameLogic.GameManager.GameMode.Tutorial;

    /// <summary>The colour by which he is known among several.</summary>
    public void SetProjectColor(Color color)
    {
        if (projectFoot != null)
        {
            projectFoot.Color = color;
        }
    }

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        InputLimits.PlayerLimited += OnPlayerInputChanged;

        // With others a floor can follow while a window is open.
        internalBlockInput = BlockInput = InputLimits.Player != null;
        ChangeCommonFX();
        ChangeSkin(Entity.Data.heroIndex);
        ShowDust(Entity.Data.heroIndex);
        Hide(aimingDirectionMarker, interactHint, pickUpCard, ghostBar?.GameObject, playerName?.GameObject, offlinePanel);
        skeletonAnimation.Player.Rim = Game.IsCanInteract(Entity);
        var session = GameManager.Instance;
        session.playerDisplays[Entity.PlayerIndex] = this;
        TakeUpInput();
        if (IsLocal && Game.IsLocalMultiPlay)
        {
            SharedCamera.Begin();
        }
        else if (IsLocal)
        {
            CameraTarget = CameraRig.Instance?.AddCameraTarget(Transform);
        }

        if (session.PlayerCount == BattleData.playCount && InGameUIManager.instance is { } windows)
        {
            windows.ShowPickupPanel(true);
            windows.ShowBattlePanel(Game.gameMode != GameLogic.GameManager.GameMode.Hall);
        }

        if (IsLocal)
        {
            session.localPlayer = this;
            UIManager.Instance.DoBattleUIStart();
            InGameUIManager.instance?.uiTouchController.Show(Entity);
            session.UpdateCameraRooms();
            if (IsLearning)
            {
                TutorialManager.Init();
            }
        }

        ConnectPlayerEvents();
        if (Entity.Weapon is { } weapon)
        {
            ShowEquip(weapon.ConfigData);
        }

        projectFoot?.GameObject.SetActive(BattleData.playCount > 1);

        hpBar?.GameObject.SetActive(ShowsLife);
        hpBar?.Liquid = CooldownCues.IsOwn(Entity) ? null : Palette.Cobalt;
        if (playerName != null && Game.IsLocalMultiPlay)
        {
            playerName.GameObject.SetActive(true);
            playerName.Text = $"{Entity.PlayerIndex + 1}P";
        }
    }

    public override void OnDisplayDeSpawned()
    {
        InputLimits.PlayerLimited -= OnPlayerInputChanged;
        if (IsLearning)
        {
            TutorialManager.DeInit();
        }

        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Entity is not { } player)
        {
            return;
        }

        ReportLoadDone();
        ReadWhilePlaying();
        ShowBars(player);
        offlinePanel?.SetActive(!IsLocal && Game.allPrePlayerData[player.PlayerIndex].isOffline);
        if (IsLearning)
        {
            TutorialManager.Update();
        }

        if (IsLocal && RewiredInputManager.Instance.GetLastActiveControllerType(RewiredInput) == ControllerType.Joystick)
        {
            // A gamepad needs no mouse.
            Input.CursorVisible = false;
        }

        if (IsLocal && !internalBlockInput && RewiredInput != null)
        {
            ReadMessages();
        }
    }

    public void OnPlayerInputChanged(bool isInputLimited) => BlockInput = isInputLimited;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        internalBlockInput = BlockInput;
        ShowInGate();
        ShowBeforeWhatHidesHim();
    }

    /// <summary>One's own hero is drawn before kings and what they roll about, or he would be lost from sight behind them.</summary>
    private void ShowBeforeWhatHidesHim()
    {
        var lead = 0f;
        if (Entity is { Scene: { } room } && Game.IsCanInteract(Entity))
        {
            var here = new Vector2(Position.X, Position.Y);
            foreach (var display in DungeonUnitDisplayManager.Instance.All)
            {
                if (display.Entity is { } unit && unit.Scene == room && display.HidesHeroes is { } area && area.Contains(here))
                {
                    // Of several behind it the nearer one still stands before the others.
                    var foot = unit.Position.y.AsFloat();
                    lead = MathF.Max(lead, 0.95f * (here.Y - foot) + foot - area.Y);
                }
            }
        }

        actorRender.Lead = lead;
    }

    /// <summary>Whoever goes through the gate in the far wall pales in its light; he does not climb the wall above it.</summary>
    private void ShowInGate()
    {
        var deep = 0f;
        if (Entity?.Scene is { } room)
        {
            var place = Transform.Position;
            foreach (var door in room.doors)
            {
                var gate = door.Position.ToVector2();
                if (door.Data.direction == Direction.Down && door.CurrentState == Door.DoorState.Open && MathF.Abs(place.X - gate.X) < 1)
                {
                    deep = MathF.Max(0, place.Y - gate.Y - LightBegins);
                }
            }
        }

        var seen = Math.Max(1 - deep / LightDepth, LeastSeen);
        skeletonAnimation.Look = Look.Plain with { Tint = Color.White.WithAlpha(seen), Brightness = 2 - seen };
        skeletonAnimation.Transform.LocalPosition = new Vector3(0, -deep / Transform.LocalScale.Y, 0);
        KeepAboveHead(skeletonAnimation.Transform.LocalPosition);
        projectFoot?.Transform.Parent.GameObject.SetActive(deep < LightDepth / 2);
    }

    private static void Hide(params GameObject[] objects)
    {
        foreach (var obj in objects)
        {
            obj?.SetActive(false);
        }
    }

    private void ShowBars(Player player)
    {
        if (player.HasLeft)
        {
            // Whoever has left for good lies there with the life that he had, and nobody can help him.
            ghostBar?.GameObject.SetActive(false);
            hpBar?.GameObject.SetActive(false);
        }
        else if (ghostBar != null && player.Attr.currentResuceHP > 0)
        {
            ghostBar.GameObject.SetActive(true);
            ShowGhostBar(player.Attr.currentResuceHP);
        }

        if (hpBar is { GameObject.ActiveSelf: true })
        {
            hpBar.Current = player.Attr.Hp;
            hpBar.Max = player.Attr.ClampMaxHp;
            if (hpText != null)
            {
                hpText.Text = StringPool.GetCachedString(player.Attr.Hp);
            }
        }

        var free = interactHint is not { ActiveSelf: true };
        if (!free)
        {
            KeepHintInView();
        }

        if (ammoReloadProgressBar != null)
        {
            var reload = player.AmmoProgressDisplayInfo;
            ammoReloadProgressBar.GameObject.SetActive(free && reload.show);
            ammoReloadProgressBar.value = reload.value.AsFloat();
            ammoReloadProgressBar.startPosition = reload.startPosition.AsFloat();
            ammoReloadProgressBar.length = reload.length.AsFloat();
        }

        if (progressBar != null)
        {
            var progress = player.ProgressDisplayInfo;
            progressBar.GameObject.SetActive(free && progress.show);
            progressBar.Current = progress.value.AsFloat();
            progressBar.Color = new Color(progress.r, progress.g, progress.b, progress.a);
        }
    }

    private void ShowGhostBar(int current)
    {
        ghostBar.Current = current;
        ghostBar.Max = Entity.Attr.RescueHP;
        if (ghostText != null)
        {
            ghostText.Text = StringPool.ConcatTwoInt(current, Entity.Attr.RescueHP);
        }
    }

    /// <summary>The weapon arm and the marker turn at once, before the simulation answers.</summary>
    private void AimTowards(LSVector2 direction)
    {
        var way = direction.ToVector2();
        AimBones(way);
        if (aimingDirectionMarker != null)
        {
            // Seen at a slant like the ring on the ground.
            aimingDirectionMarker.Transform.LocalPosition = new Vector3(way.X, way.Y * GroundSlant, 0) * MarkerReach;
            aimingDirectionMarker.Transform.LocalRotation = float.RadiansToDegrees(float.Atan2(way.Y * GroundSlant, way.X));
        }
    }

    private void SendFrameSyncProtocol(pto.FrameSycCommand command) => Services.BattleLink.Send(command, Entity.PlayerIndex);
}

using System.Numerics;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using pto;
using KeyboardKey = Raylib_cs.KeyboardKey;

namespace Brindlex.UI;

/// <summary>The map of the floor: rooms that were seen, the player, and portals that take him back to where he was.</summary>
public sealed class UIMobileMiniMap : UIWindowBase, IDrag
{
    /// <summary>Of the map, where it fades.</summary>
    private const float Rim = 40;

    /// <summary>Heights of the map in a second, with the stick pushed all the way, or by keys.</summary>
    private const float StickSpeed = 0.8f;

    public UIPortalButton portalTemplate;
    public UIPortalButton exitTemplate;
    public UIPortalButton bossRoomTemplate;

    /// <summary>The picture that the minimap's camera takes.</summary>
    public Image fullMiniMap;
    public UIPlayerPosButton currentPlayerPos;
    public UIRect mapTransform;

    /// <summary>All that keys can do on a map without portals, or in a fight.</summary>
    public Button closeBtn;
    [Optional] public ActionKey closeKey;

    private UIPortalButton[] portals = [];

    /// <summary>The player still holds the keys or the stick with which he led his hero or took aim as the map came up.</summary>
    private bool wasFighting;

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    private static MiniMapCamera Filming => MiniMapCamera.Instance;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        OVEvent.ViewLayerEvent.Connect<UICloseMiniMap>(OnFloorChanged);
        GameManager.Instance.UpdateMiniMaps();
        if (Filming is { } camera)
        {
            var size = mapTransform.Rect.Size;
            camera.miniMapRenderTexture ??= RenderTexture.Create((int)size.X, (int)size.Y);
            camera.Center();
            camera.SetMiniMapMode(MiniMapMode.MiniMapFull);
            fullMiniMap.Texture = camera.miniMapRenderTexture;
        }

        fullMiniMap.GameObject.SetActive(true);
        ResetPortal();
        HidePortals();
        UpdatePortalUI();
        SelectButton();
        wasFighting = true;
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        OVEvent.ViewLayerEvent.DisConnect<UICloseMiniMap>(OnFloorChanged);
        fullMiniMap.GameObject.SetActive(false);
        Filming?.SetMiniMapMode(MiniMapMode.MiniMapSmall);
        if (Game.gameMode != GameLogic.GameManager.GameMode.Hall)
        {
            GameManager.Instance.PauseGame(false, PauseMark.MiniMap);
        }
    }

    /// <summary>The run may end by a lost line while the map is open, and its camera stays for the next one.</summary>
    protected override void OnDestroy() => Filming?.SetMiniMapMode(MiniMapMode.MiniMapSmall);

    private void OnFloorChanged(UICloseMiniMap e) => CloseMiniMap();

    public void Transport(IPortal portal)
    {
        Services.BattleLink.Send(new CPortal { portalID = Game.allPortals.IndexOf(portal) });
        CloseMiniMap();
    }

    /// <summary>The map follows the finger.</summary>
    public void OnDrag(PointerEvent pointer) => Move(-pointer.Move);

    /// <summary>Keys also choose portals that lie beyond the edge: the map comes along as far as is needed to see the whole room.</summary>
    public void Reveal(IPortal portal)
    {
        if (Filming is { } camera)
        {
            var edge = mapTransform.Rect.Size / 2 - new Vector2(Rim);
            var bound = RoomOf(portal).ColliderBound;
            Move(Vector2.Min(OnMap(camera, bound.LowerBound.ToVector2()) + edge, Vector2.Zero) + Vector2.Max(OnMap(camera, bound.UpperBound.ToVector2()) - edge, Vector2.Zero));
        }
    }

    /// <summary>However long the map is pulled, its rooms do not leave it.</summary>
    private void Move(Vector2 way)
    {
        if (Filming is { } camera)
        {
            var middle = camera.position + camera.cameraOffset;
            var from = new Vector2(middle.X, middle.Y);
            var to = from + way * (2 * camera.miniMapCamera.OrthographicSize / mapTransform.Rect.Height);
            camera.Move(new Vector3(GameManager.Instance.KeepOnMiniMap(from, to) - from, 0));
        }
    }

    protected override void Update()
    {
        if (window.isVisible)
        {
            LookAbout();
            UpdatePortalUI();
        }
    }

    /// <summary>Whoever has no mouse looks about with what chooses nothing here: a gamepad's right stick, or the letters that else lead the hero.</summary>
    private void LookAbout()
    {
        var way = new Vector2(Input.GetAxis(KeyboardKey.D, KeyboardKey.A), Input.GetAxis(KeyboardKey.W, KeyboardKey.S));
        if (way != Vector2.Zero)
        {
            UIEvents.IgnoreDirection();
        }

        foreach (var player in InputMap.Players)
        {
            if (way == Vector2.Zero)
            {
                // Alone all devices serve every player.
                way = new Vector2(player.GetAxis("UIHorizontal_Right"), player.GetAxis("UIVertical_Right"));
            }
        }

        wasFighting &= way != Vector2.Zero;
        if (!wasFighting)
        {
            Move(way * (StickSpeed * mapTransform.Rect.Height * GameTime.UnscaledDelta));
        }
    }

    private void CloseMiniMap() => window.Hide();

    private void ResetPortal()
    {
        currentPlayerPos.Enabled = true;
        foreach (var portal in portals)
        {
            GameObject.Destroy(portal.GameObject);
        }

        portals = new UIPortalButton[Game.allPortals.Count];
        for (var i = 0; i < portals.Length; i++)
        {
            var portal = Game.allPortals[i];
            var template = RoomOf(portal).sceneData.roomType == RoomType.Boss ? bossRoomTemplate : portal is BossTrigger ? exitTemplate : portalTemplate;
            portals[i] = GameObject.Instantiate(template.GameObject, mapTransform.Transform).GetComponent<UIPortalButton>();
            portals[i].relicPortal = portal;
            portals[i].OnClick += () =>
            {
                if (Game.gameMode != GameLogic.GameManager.GameMode.Tutorial || GameLogic.TutorialManager.CanUsePortal)
                {
                    Transport(portal);
                }
            };
        }

        // His face before the sign of the portal where he stands.
        currentPlayerPos.Transform.SetAsLastSibling();
    }

    /// <summary>The portal where the player stands, if it is one of the floor's.</summary>
    private void SelectButton()
    {
        var room = Game.GetLocalPlayer()?.Scene;
        var here = Game.IsRoomFlowFixed ? room?.scenePortal : null;
        Game.allPortals.ForEach(portal => portal.MarkSelectTip = portal == here);
        var index = here == null ? -1 : Game.allPortals.IndexOf(here);
        var leads = CanLeave(room) && Game.allPortals.Exists(static portal => portal.CanBeTeleport());
        UIEvents.Select(!leads ? closeBtn.GameObject : index >= 0 ? portals[index].GameObject : currentPlayerPos.GameObject);
    }

    private void UpdatePortalUI()
    {
        if (Filming is not { } camera)
        {
            return;
        }

        if (portals.Length > 0 && (Game.allPortals.Count == 0 || portals[0].relicPortal != Game.allPortals[0]))
        {
            ResetPortal();
            SelectButton();
        }

        if (Game.GetLocalPlayer() is not { } player)
        {
            return;
        }

        currentPlayerPos.GetComponent<UIRect>().Position = OnMap(camera, player.Position.ToVector2());
        if (!CanLeave(player.Scene))
        {
            HidePortals();
            return;
        }

        for (var i = 0; i < portals.Length; i++)
        {
            var bound = RoomOf(portals[i].relicPortal).ColliderBound;
            var lower = OnMap(camera, bound.LowerBound.ToVector2());
            var upper = OnMap(camera, bound.UpperBound.ToVector2());
            var place = portals[i].GetComponent<UIRect>();
            place.Position = (lower + upper) / 2;
            place.Size = upper - lower;
            portals[i].Refresh(portals[i].relicPortal);
        }
    }

    /// <summary>Nobody leaves a fight, or a fire, also when a friend has begun it since the map was opened.</summary>
    private static bool CanLeave(Scene room) => room?.CurrentState == DungeonRoomState.Cleaned && !RelicBonfire.IsBurning;

    private void HidePortals()
    {
        foreach (var portal in portals)
        {
            if (portal.GameObject == UIEvents.Selected)
            {
                UIEvents.Select(closeBtn.GameObject);
            }

            portal.GameObject.SetActive(false);
        }
    }

    private Vector2 OnMap(MiniMapCamera camera, Vector2 world) =>
        (camera.miniMapCamera.WorldToViewport(world) - new Vector2(0.5f)) * mapTransform.Rect.Size;

    private static Scene RoomOf(IPortal portal) => ((DungeonUnit)portal).Scene;
}

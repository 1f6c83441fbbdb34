using CustomEvents;

namespace GameLogic;

public enum P2PPortalType
{
    InOut = 0,

    /// <summary>Players come out here and cannot go back.</summary>
    OnlyOut = 1,

    OnlyIn = 2,
}

public class PrefabDataP2PPortal : PrefabDataRelicUseable
{
    public P2PPortalType p2pPortalType;

    /// <summary>What it plays while it is open, and while it is not.</summary>
    public string activeAnimation;

    public string inactiveAnimation;
}

/// <summary>One of two portals that lead to each other, between a room and a secret one.</summary>
public class P2PPortal : UseableRelic<PrefabDataP2PPortal>
{
    private bool active;

    public P2PPortal TargetP2PPortal { get; set; }

    /// <summary>Players who went through here and have not come back, by their places in the battle.</summary>
    public List<int> transferedPlayerList { get; } = [];

    /// <summary>The minimap shows who went through.</summary>
    public bool showPlayerMiniMapIcon { get; set; }

    /// <summary>Whom the minimap shows now; the display keeps it here.</summary>
    public int lastShowPlayerIndex { get; set; } = -1;

    public bool Active
    {
        get => active;
        set
        {
            active = value;
            InvokeEvent(new RelicPortalStatus { active = value });
        }
    }

    public override void Start()
    {
        base.Start();
        Active = Scene.CurrentState is not (DungeonRoomState.Raid or DungeonRoomState.Active);
    }

    public override void OnFixed(Player player)
    {
        if (Scene != null)
        {
            Active = !Scene.isClosed;
        }
    }

    public override bool CanUse(Player player) => active;

    /// <summary>Ghosts travel too.</summary>
    public override bool CanInteractedInPlayerState(PlayerStateData state) => state is PlayerGhostIdleStateData or PlayerGhostMoveStateData;

    public override void Interacted(Player player)
    {
        if (CurrentState != RelicState.Fixed || !active || Data.p2pPortalType != P2PPortalType.InOut || TargetP2PPortal == null)
        {
            return;
        }

        foreach (var traveller in GameManager.Instance.GetLocalPlayers(player))
        {
            if (!transferedPlayerList.Contains(traveller.PlayerIndex))
            {
                transferedPlayerList.Add(traveller.PlayerIndex);
            }

            traveller.Teleport(TargetP2PPortal.BodyPosition);
            TargetP2PPortal.transferedPlayerList.Remove(traveller.PlayerIndex);
        }
    }

    public void RemoveTargetPTransferedPlayerList(int playerIndex) => TargetP2PPortal?.transferedPlayerList.Remove(playerIndex);
}

using CustomEvents;

namespace GameLogic;

public class PrefabDataBartenderDrifter : InteractablePrefabData
{
    public Collider2DData platformBoxData;
    public Collider2DData triggerData;

    /// <summary>Text keys of what he says, line by line.</summary>
    public string[] parts = [];
}

/// <summary>Tells his story, a line to everybody who stops, and from then on waits in the hall.</summary>
public class BartenderDrifter : InteractableDungeonUnit<PrefabDataBartenderDrifter>
{
    private int partIndex;

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.triggerData, null);
        partIndex = 0;
    }

    public override void Interacted(Player player)
    {
        // Each player has met him by his own talk, not by that of a friend.
        UnlockManager.Instance.OnMeetBadLuckVendor(player);
        if (partIndex == 0)
        {
            Services.Profile.HasMetBartender = true;
        }

        InvokeEvent(new UIShowTips { show = true, player = player });
        RefreshUI();
        partIndex = LSMath.Clamp(partIndex + 1, 0, Data.parts.Length - 1);
    }

    /// <summary>His bubble opens when he speaks, not before.</summary>
    public override void ShowTip(Player player, bool show)
    {
        if (!show)
        {
            InvokeEvent(new UIShowTips { player = player });
        }
    }

    public void RefreshUI() => InvokeEvent(new StageChanged { stage = partIndex });
}

public class PrefabDataBartenderDrifterHall : InteractablePrefabData
{
    public Collider2DData triggerData;
}

/// <summary>The bartender in the hall, once he was met in a run.</summary>
public class BartenderDrifterHall : InteractableDungeonUnit<PrefabDataBartenderDrifterHall>
{
    public override void Awake()
    {
        base.Awake();
        if (Services.Profile.HasMetBartender)
        {
            AddCollider(Data.triggerData, null);
        }
        else
        {
            InvokeEvent(new StageChanged { stage = 1 });
        }
    }

    public override void Interacted(Player player) =>
        player.InvokeEvent(new UIShowUpgradeMachine { show = true, player = player, type = UpgradeMachineType.Bartender });
}

/*
 * Sells the levels of a starting supply for cassettes and disappears once the last level is
 * bought. Awake reads from the profile how far the player has come and files a request to show or
 * hide, which the next Update carries out through StateChange. Interacted pays, records and saves
 * the purchase, then raises the level or destroys the box. The weapon box and the magazine box
 * work together through the shared magazineID: the first weapon level bought brings the magazine
 * box out.
 */
using CustomEvents;

namespace GameLogic;

public enum SupplyType
{
    None = 0,
    Item = 1,
    UpgradeCard = 2,
    Weapon = 3,
    WeaponMagazine = 4,
}

public enum SupplyBoxState
{
    Hide = 0,
    Show = 1,
}

/// <summary>One level of a supply.</summary>
public class SupplyData
{
    /// <summary>In cassettes.</summary>
    public int upgradeCost;

    public int value;
}

public class PrefabDataSupply : InteractablePrefabData
{
    public SupplyType type;
    public string title;
    public string detail;

    /// <summary>Levels that were bought already.</summary>
    public int level;

    public int maxLevel;
    public List<SupplyData> valueData = [];
    [Picture] public string imagePath;
    public Collider2DData platformBoxData;
    public Collider2DData triggerData;
}

/// <summary>Sells what the next run begins with, level by level.</summary>
public class SupplyBox : InteractableDungeonUnit<PrefabDataSupply>
{
    /// <summary>What the box is to do in its next step.</summary>
    private enum Request
    {
        None = -1,
        Show = 0,
        Hide = 1,
    }

    private readonly List<LSCollider2D> colliders = [];
    private SupplyBoxState state = SupplyBoxState.Show;
    /// <summary>
    /// Holds one request until the next Update; another box of this class may set it too, as the
    /// weapon box does on the magazine box.
    /// </summary>
    private Request wantShowOrHide = Request.None;

    /// <summary>The box that makes the weapons better, which the first of them brings into the hall; -1 for none.</summary>
    public static ref int magazineID => ref Battle.Current.magazineID;

    public override void Awake()
    {
        base.Awake();
        colliders.Add(AddCollider(Data.platformBoxData, null));
        colliders.Add(AddCollider(Data.triggerData, null));

        // What waits for the next run already is not sold again.
        var bought = Services.Profile.GetInitialSupply(Data.type);
        // Counts the levels whose value is already covered: with values 1, 2, 3 and 2 bought, the
        // level is 2 and valueData[2] is next on sale. The count serves as an index, so the values
        // must be in ascending order.
        Data.level = Data.valueData.FindAll(level => level.value <= bought).Count;
        if (Data.type == SupplyType.WeaponMagazine)
        {
            magazineID = UnitId;
        }

        wantShowOrHide = IsOffered ? Request.Show : Request.Hide;
    }

    /// <summary>
    /// The magazine box has nothing to offer until some weapon supply has been bought.
    /// </summary>
    private bool IsOffered => Data.level < Data.maxLevel
        && (Data.type != SupplyType.WeaponMagazine || Services.Profile.GetInitialSupply(SupplyType.Weapon) > 0);

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        var request = wantShowOrHide;
        wantShowOrHide = Request.None;
        if (request != Request.None)
        {
            // Request and SupplyBoxState number show and hide the other way round, so the value
            // must be translated and not cast.
            StateChange(request == Request.Hide ? SupplyBoxState.Hide : SupplyBoxState.Show);
        }
    }

    public override bool CanUse(Player player) => Data.type != SupplyType.None && state != SupplyBoxState.Hide;

    public override void ShowTip(Player player, bool show)
    {
        if (state != SupplyBoxState.Hide)
        {
            InvokeEvent(new UIShowSupply { show = show, player = player, data = Data });
        }
    }

    public void RefreshUI(Player player) => InvokeEvent(new UIShowSupply { show = true, player = player, data = Data });

    public void StateChange(SupplyBoxState newState)
    {
        state = newState;
        // A hidden box also loses its bodies, so it neither blocks the way nor triggers.
        colliders.ForEach(collider => collider.Body.Enabled = newState == SupplyBoxState.Show);
        InvokeEvent(new StateChanged { stage = Data.level, state = (int)newState });
    }

    /// <summary>Buys the next level.</summary>
    public override void Interacted(Player player)
    {
        if (!CanUse(player) || Data.level >= Data.valueData.Count || player.Cassette < Data.valueData[Data.level].upgradeCost)
        {
            return;
        }

        var bought = Data.valueData[Data.level];
        player.Cassette -= bought.upgradeCost;
        Services.Profile.BuyInitialSupply(Data.type, bought);
        // Must run before the level goes up, since level 0 marks the first weapon purchase. With
        // no magazine box in the hall the lookup gives null and nothing happens.
        if (Data is { type: SupplyType.Weapon, level: 0 } && DungeonUnitManager.FindUnitByID<SupplyBox>(magazineID) is { } magazine)
        {
            magazine.wantShowOrHide = Request.Show;
            // The magazine box moves to this box's x and keeps its own height.
            magazine.Position = new LSVector2(Position.x, magazine.Position.y);
        }

        GameManager.PlayAudioOneShot(BodyPosition, GameConfig.Instance.commonAudio.pickItem, player);
        GameManager.Instance.SaveGame(true);
        Data.level++;
        // With a maxLevel of 3, the third purchase raises the level to 3 and the box goes.
        if (Data.level < Data.maxLevel)
        {
            RefreshUI(player);
            StateChange(SupplyBoxState.Show);
        }
        else
        {
            ShowTip(player, false);
            DungeonUnitManager.Destroy(this);
        }
    }
}

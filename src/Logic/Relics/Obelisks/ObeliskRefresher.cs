/*
 * Lets a player pay energy to swap the obelisks of a scene for one of another kind. Start sets the
 * first price and the kinds still to come; Interacted checks, charges, locks and draws at once,
 * while the swap itself waits in a timer. Replace then destroys the obelisks found at the time of
 * payment, puts up the drawn one and unlocks. The lock, the price and the list of kinds belong to
 * the unit, so all players share them.
 */
using CustomEvents;

namespace GameLogic;

public class PrefabDataObeliskRefresher : InteractablePrefabData
{
    public int minCostEnergy = 10;
    public int maxCostEnergy = 10;

    /// <summary>Energy that each change makes the next one dearer.</summary>
    public int costStep = 1;

    /// <summary>Seconds until the other obelisk stands there.</summary>
    public FP refreshDelay = 1;

    /// <summary>Templates of the obelisks that it can put up.</summary>
    public string[] obeliskNames = [];

    [Ref(typeof(EffectDatabase))] public int changeObeliskFX;
    public Collider2DData platformBoxData;
    public Collider2DData triggerData;
}

/// <summary>Puts another kind of obelisk in the place of the room's, for energy.</summary>
public class ObeliskRefresher : InteractableDungeonUnit<PrefabDataObeliskRefresher>
{
    /// <summary>Every kind comes once before any comes again.</summary>
    private List<string> availableList = [];

    private bool inRefreshing;
    private int currentCostEnergy;

    /// <summary>
    /// The raw price goes on rising, only what is read is held in range: with 10, 12 and a step of
    /// 1, uses cost 10, 11, 12, 12.
    /// </summary>
    public int CurrentCostEnergy => LSMath.Clamp(currentCostEnergy, Data.minCostEnergy, Data.maxCostEnergy);

    /// <summary>
    /// Below zero, paying would add energy.
    /// </summary>
    public int RealCost => LSMath.Max(CurrentCostEnergy, 0);

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.triggerData, null);
        Scene.refresher = this;
    }

    public override void Start()
    {
        base.Start();
        InitObeliskRefresher();
    }

    /// <summary>The first price again, and every kind but the one that stands in the room.</summary>
    public void InitObeliskRefresher()
    {
        currentCostEnergy = Data.minCostEnergy;
        var standing = (Scene.sceneIdUnitMap.Values.Find(static unit => unit is RelicObelisk) as RelicObelisk)?.Data.displayObjPath;
        availableList = [.. Data.obeliskNames];
        availableList.RemoveAll(name => !string.IsNullOrEmpty(standing) && standing.EndsWith(name, StringComparison.Ordinal));
        inRefreshing = false;
    }

    public override void ShowTip(Player player, bool show) => InvokeEvent(new UIShowTips { show = show, player = player });

    public override void Interacted(Player player)
    {
        if (inRefreshing || IsNewTo(player))
        {
            return;
        }

        if (player.Attr.Energy < RealCost)
        {
            OVEvent.ViewLayerEvent.Invoke(new UIErrorHint { player = player, errorReason = ErrorReason.NoEnoughEnergy });
            return;
        }

        player.Attr.Energy -= RealCost;
        currentCostEnergy += Data.costStep;
        // Locked until Replace ends, so that nobody can pay for a second swap while the first is
        // pending.
        inRefreshing = true;
        ShowTip(player, true);
        var existing = DungeonUnitManager.FindUnitsByType<RelicObelisk>(Scene);
        // All obelisks found go but only one comes, where the last of them stood, or at the
        // scene's offset if there was none.
        var place = existing.Length > 0 ? existing[^1].Position : Scene.WorldOffset;
        var name = DrawOther(existing);
        LogicTimer.Get().Start(Data.refreshDelay.AsFloat(), _ =>
        {
            // If the refresher goes during the delay, the old obelisks stay.
            if (!MarkDestroy)
            {
                Replace(existing, name, place);
            }
        });
        InvokeEvent(new ShowObeliskRefresherEffect { fxPosition = place });
    }

    /// <summary>
    /// With kinds A and B and A standing, the list starts as B. The first use draws B and empties
    /// it; the next refills it, strikes out the standing B and draws A.
    /// </summary>
    private string DrawOther(RelicObelisk[] existing)
    {
        Refill();
        foreach (var obelisk in existing)
        {
            availableList.Remove(obelisk.Data.prefabName);
        }

        // Striking out what stands may have emptied the list again, as with a single kind, which
        // then follows itself.
        Refill();
        var name = availableList.GetRandom();
        availableList.Remove(name);
        return name;
    }

    private void Refill()
    {
        if (availableList.Count == 0)
        {
            availableList.AddRange(Data.obeliskNames);
        }
    }

    private void Replace(RelicObelisk[] existing, string name, LSVector2 place)
    {
        foreach (var obelisk in existing)
        {
            Scene.allResetableUnits.Remove(obelisk);
            DungeonUnitManager.Destroy(obelisk);
        }

        var template = PrefabDataManager.Instance.GetPrefaData(PrefabDataManager.Instance.GetPrefaDataHashCodeByName(name));
        if (template?.CreateEntity(place, Scene) is { } made)
        {
            // In the place of the room's own one it stays when the room is furnished anew.
            var own = Scene.sceneIdUnitMap.Keys.FindAll(id => Scene.sceneIdUnitMap[id] is RelicObelisk);
            own.ForEach(id => Scene.sceneIdUnitMap[id] = made);
            if (own.Count == 0)
            {
                Scene.allResetableUnits.Add(made);
            }
        }

        // Reached without a template too, so that the lock cannot stay shut.
        inRefreshing = false;
        MarkChanged(null);
    }
}

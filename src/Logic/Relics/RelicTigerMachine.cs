/*
 * Runs a slot machine that takes a rising price and gives one of four random ends. Awake draws how
 * many games it lasts and prepares the odds and its own copy of the price. Interacted takes
 * payment, sets the state to Working and starts a timer; Finish then makes the machine Fixed again
 * or Broken, and Open draws the end for the player kept in currentPlayer. The Working state lets
 * only one game run at a time, so the ends can rely on that field.
 */
using CustomEvents;

namespace GameLogic;

public class PrefabDataRelicTigerMachine : PrefabDataRelicUseable
{
    /// <summary>Price of the first game.</summary>
    public AttributeCost cost = new();

    /// <summary>Every game makes the next one that much dearer, up to a limit.</summary>
    public FP costAdd;

    public FP maxCost = 100;

    /// <summary>Games until it breaks; both bounds included.</summary>
    public int availableTimesMin = 5;

    public int availableTimesMax = 10;

    // How often each end comes.
    public FP nothingWeight;
    public FP badWeight;
    public FP assetsWeight;
    public FP upgradeCardWeight;

    /// <summary>Seconds from the price to the end.</summary>
    public FP workingTime;

    [Ref(typeof(EffectDatabase))] public int nothingHappenFX;
    [Ref(typeof(EffectDatabase))] public int goodFX;
    [Ref(typeof(EffectDatabase))] public int badFX;
    [Ref(typeof(EffectDatabase))] public int brokenFX;
    [Ref(typeof(ProjectileDatabase))] public int bombProjectile;
    [Ref(typeof(AssetDropListDatabase))] public int dropList;

    /// <summary>Where loot lands, from the machine.</summary>
    public LSVector2[] spawnPoints = [];
}

/// <summary>A game of chance: nothing, a bomb, loot or a chip. It breaks for good after a number of games.</summary>
public class RelicTigerMachine : UseableRelic<PrefabDataRelicTigerMachine>
{
    private const string from = "TigerMachine";

    private static readonly FP throwTime = 0.6f;

    /// <summary>Running shares of the four ends.</summary>
    private FP[] weigthTable;

    /// <summary>
    /// A copy of its own, because CostAdd raises the values in place and the shared record must
    /// keep the first price.
    /// </summary>
    private AttributeCost costClone;
    private Player currentPlayer;
    private int maxUseCount;
    /// <summary>
    /// Counts games when they are paid for, not when they end.
    /// </summary>
    private int nowUseCount;

    /// <summary>What the next game costs; none for a free one.</summary>
    public PropAttribute? Price => costClone is { costs: [var first, ..] } ? first : null;

    public override void Awake()
    {
        base.Awake();
        // The upper bound is left out of the draw, hence the + 1: bounds of 5 and 10 call Range(5,
        // 11) and give 5 to 10 games.
        maxUseCount = LSRandom.Range(Data.availableTimesMin, Data.availableTimesMax + 1);
        // Only the ratio of the weights counts, but their sum must not be zero. Weights 5, 2, 2
        // and 1 give the bounds 0.5, 0.7, 0.9 and 1, so a draw of 0.6 in Open is a bomb.
        var total = Data.nothingWeight + Data.badWeight + Data.assetsWeight + Data.upgradeCardWeight;
        weigthTable =
        [
            Data.nothingWeight / total,
            (Data.nothingWeight + Data.badWeight) / total,
            (Data.nothingWeight + Data.badWeight + Data.assetsWeight) / total,
            FP.One,
        ];
        costClone = Data.cost.Clone();
        nowUseCount = 0;
        ShowPrice();
    }

    /// <summary>A broken one has nothing to offer: nobody mends it.</summary>
    public override bool CanUse(Player player) => CurrentState == RelicState.Fixed;

    /// <summary>
    /// Hiding always passes, so a hint can still be taken away while the machine is working or
    /// broken.
    /// </summary>
    public override void ShowTip(Player player, bool show)
    {
        if (CurrentState == RelicState.Fixed || !show)
        {
            base.ShowTip(player, show);
        }
    }

    /// <summary>Pays and plays.</summary>
    public override void Interacted(Player player)
    {
        if (CurrentState != RelicState.Fixed || nowUseCount >= maxUseCount)
        {
            return;
        }

        // A refusal comes before anything is changed: the machine stays Fixed, and neither the
        // count nor the price goes up.
        if (!costClone.CanUse(player))
        {
            var reason = Price?.type == AttributeType.Energy ? ErrorReason.NoEnoughEnergy : ErrorReason.NoEnoughMoney;
            OVEvent.ViewLayerEvent.Invoke(new UIErrorHint { player = player, errorReason = reason });
            return;
        }

        currentPlayer = player;
        CurrentState = RelicState.Working;
        // The default event has show set to false, which hides the price during the game;
        // ShowPrice brings it back in Open.
        InvokeEvent(default(RelicTigerMachineCostUpdate));
        costClone.Consume(player, true);
        Services.Statistics.Count(player, "stat_OneGameCoinsSpendOnTigerMachine", costClone.CostCoin);
        Services.Statistics.Report(player, RunEvent.CoinSpent, "TigerMachine", null, -costClone.CostCoin);
        // Must come after the payment and both statistics, which read the same costClone; earlier,
        // the player would be charged the price of the next game.
        CostAdd();
        UnlockManager.Instance.OnTigerMachineInteract(player);
        LogicTimer.Get().Start(Data.workingTime.AsFloat(), _ =>
        {
            if (!MarkDestroy)
            {
                Finish();
            }
        });
    }

    private void CostAdd()
    {
        nowUseCount++;
        for (var i = 0; i < costClone.costs?.Length; i++)
        {
            // With a price of 80, a costAdd of 15 and a maxCost of 100, the next games cost 95,
            // then 100, since 110 is cut to the limit. Every cost in the list rises, though Price
            // shows only the first.
            costClone.costs[i].value = LSMath.Clamp(costClone.costs[i].value + Data.costAdd, 0, Data.maxCost);
        }
    }

    private void Finish()
    {
        // The count already includes the game now ending: with a maxUseCount of 5, the fifth game
        // breaks the machine.
        if (nowUseCount < maxUseCount)
        {
            CurrentState = RelicState.Fixed;
        }
        else
        {
            CurrentState = RelicState.Broken;
            TakeTipsDown();
            Show(Data.brokenFX);
        }

        // Needs the new state, because it asks CanUse: players at a Fixed machine may get the hint
        // again, those at a Broken one are passed over.
        TellThoseAtIt();
        // The last game gets its end as well, although the machine is Broken by now.
        Open();
    }

    private void Open()
    {
        ShowPrice();
        var draw = LSRandom.Range(0f, 1f);
        // The comparisons are strict, so an end of weight zero has no room between its bounds and
        // cannot come up.
        if (draw < weigthTable[0])
        {
            Nothing();
        }
        else if (draw < weigthTable[1])
        {
            BadResult();
        }
        else if (draw < weigthTable[2])
        {
            AssetsResult();
        }
        else
        {
            UpgradeCardResult();
        }
    }

    private void Nothing() => Show(Data.nothingHappenFX);

    /// <summary>A bomb for whoever played.</summary>
    private void BadResult()
    {
        Show(Data.badFX);
        var damage = TransmitDamageData.Default(this, 0);
        new FireModeThrowData().CreateEntity().Shoot(Data.bombProjectile, Position, currentPlayer, damage);
    }

    private void AssetsResult()
    {
        Show(Data.goodFX);
        var (room, start) = PlaceFor(currentPlayer, Position);
        // An unknown drop list gives an empty loop: the good effect plays, but no loot appears.
        foreach (var result in AssetDropListDatabase.Instance.Get(Data.dropList)?.Generate(default) ?? [])
        {
            result.GenerateForNormal(room, true, new DropCallbacks
            {
                position = (_, _) => start,
                created = unit =>
                {
                    // Drawn for everything, also for what stays where it is.
                    var place = DrawSpawnPoint() + new LSVector2(LSRandom.Range(0f, 0.5f), LSRandom.Range(0f, 0.5f));
                    (unit as AssetUnit)?.SetMovement(throwTime, PlaceFor(currentPlayer, place).Place);
                },
            });
        }
    }

    private void UpgradeCardResult()
    {
        var isAlone = GameManager.Instance.gameMode == GameManager.GameMode.SinglePlayer;
        // A single player draws from his own pool, which loses the card below; in other modes the
        // whole database is offered and nothing is removed.
        var candidates = isAlone ? UpgradeCardManager.Instance.GetAllNormalUpgradeCard(currentPlayer) : UpgradeCardDatabase.Instance.GetAllNormalUpgradeCard();
        // When no card comes of the draw, the game ends like a blank one, and the price stays
        // paid.
        if (UpgradeCardDatabase.Instance.GetUpgradedDataByRootCardInGame(currentPlayer.PlayerIndex, candidates.GetRandom())?.Clone() is not UpgradeCardData card)
        {
            Nothing();
            return;
        }

        Show(Data.goodFX);
        var (room, start) = PlaceFor(currentPlayer, Position);
        var unit = card.CreateEntity(start, room, from, null);
        unit.SetMovement(throwTime, PlaceFor(currentPlayer, DrawSpawnPoint() + new LSVector2(LSRandom.Range(-0.5f, 0.5f), LSRandom.Range(-FP.Half, FP.Half))).Place);
        if (isAlone)
        {
            UpgradeCardManager.Instance.RemoveUpgradeCard(currentPlayer, card.DataId);
        }
    }

    private LSVector2 DrawSpawnPoint() => Position + Data.spawnPoints.GetRandom();

    private void Show(int effect) => GameManager.ShowFX(Position, Scene, effect, LSVector2.zero, 0);

    private void ShowPrice()
    {
        // A free machine sends no event. The event carries a whole number, while the price itself
        // may have a fraction.
        if (Price is { } price)
        {
            InvokeEvent(new RelicTigerMachineCostUpdate { show = true, type = price.type, value = price.value.AsInt() });
        }
    }
}

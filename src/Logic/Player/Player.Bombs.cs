/*
 * Drops bombs for a press or an effect and keeps the stock, the cool-down and the bomb kind in
 * step. PressBomb settles the direction and passes on to DropBomb, which checks stock and
 * cool-down, starts the cool-down, lets the last entry of bombWays or else the current mod do the
 * drop, and pays last. DropBombRandomInAsset shares only the stock and the chance of a free bomb.
 * The order of bombWays decides who acts, so changes to it go through ChangeBombWays.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>Dropping bombs: the stock, the kind and the cool-down.</summary>
public partial class Player
{
    private FP leftBombCDTime;

    /// <summary>What takes the place of the usual drop; only the last acts.</summary>
    private readonly List<ZoeBombEffect> bombWays = [];

    public BombMod CurrentBombMod { get; private set; }

    public bool IsBombCDFinish => leftBombCDTime <= FP.Zero;

    public FP LeftBombCDTime
    {
        get => leftBombCDTime;
        set
        {
            // Each write of zero or less raises the event, even if the cool-down was over already.
            // The value is stored first, so listeners find IsBombCDFinish true.
            leftBombCDTime = value;
            if (value <= FP.Zero)
            {
                InvokeEvent(default(BombCDTimeOver));
            }
        }
    }

    /// <summary>How much harder bombs hit.</summary>
    public FP BombBonus
    {
        get
        {
            // The acting way's share is taken out of the added ratio and multiplied in instead.
            // With a ratio of 0.5 and a share of 0.2 it is 1.3 * 1.2 - 1 = 0.56; without such a
            // way it stays 0.5.
            var way = bombWays.Count > 0 && bombWays[^1].ScalesBonuses ? bombWays[^1].Share : FP.Zero;
            return (FP.One + Attr.BombDamageRatio - way) * (FP.One + way) - FP.One;
        }
    }

    public void SetBombMod(AssetData asset, bool drop)
    {
        if (asset == null)
        {
            return;
        }

        if (asset.CreateBombMod() is { } mod)
        {
            // Without drop the old mod is replaced and its Dropped is not called.
            if (drop)
            {
                CurrentBombMod?.Dropped(true);
            }

            // Set before PickedUp and the event, so that both already find the new mod as the
            // current one.
            CurrentBombMod = mod;
            mod.PickedUp(this);
            InvokeEvent(new PlayerBombModChange { newMod = mod });
        }

        Services.Statistics.AddToList(this, "bombModUseStat", asset.DataId);
        UnlockManager.Instance.OnBombModUseUpdate(this);
    }

    /// <summary>A chip's way goes before a talent's, whichever came first, and one that gives way behind all.</summary>
    public void AddBombWay(ZoeBombEffect way) => ChangeBombWays(() => bombWays.Insert(
        way.GivesWay ? 0 : way.OwnerUpgradeCard != null ? bombWays.Count : bombWays.FindLastIndex(static other => other.OwnerUpgradeCard == null) + 1, way));

    /// <summary>
    /// If the last way goes, the one before it takes over at once.
    /// </summary>
    public void RemoveBombWay(ZoeBombEffect way) => ChangeBombWays(() => bombWays.Remove(way));

    /// <summary>
    /// Rest and Act are called only when the last entry changes, the old one resting before the new
    /// one acts. A talent's way added to a talent and a chip lands between them, so the chip's way
    /// goes on undisturbed.
    /// </summary>
    private void ChangeBombWays(Action change)
    {
        var before = bombWays.Count > 0 ? bombWays[^1] : null;
        change();
        var now = bombWays.Count > 0 ? bombWays[^1] : null;
        if (now != before)
        {
            before?.Rest();
            now?.Act();
        }
    }

    /// <param name="calculateCD">The drop waits for the cool-down.</param>
    /// <param name="dropBySelf">The player pressed for it; an effect did not.</param>
    public void DropBomb(LSVector2 targetPoint, bool calculateCD, int cost, BombMoveData move, bool dropBySelf)
    {
        if (LiveState != ActorLiveState.Alive || CurrentBombMod == null)
        {
            return;
        }

        // Runs before the checks of stock and cool-down, so a refused drop gets here too.
        OnDropBomb();
        if (Attr.Bomb < cost || (calculateCD && !IsBombCDFinish))
        {
            GameManager.PlayAudioOneShot(BodyPosition, GameConfig.Instance.commonAudio.cdUnfinish, this);
            return;
        }

        if (calculateCD)
        {
            // Only a drop that waits for the cool-down starts it again; others leave a running one
            // as it is.
            LeftBombCDTime = CurrentBombMod.CD;
        }

        if (bombWays.Count > 0)
        {
            bombWays[^1].Drop(targetPoint, move);
        }
        else
        {
            CurrentBombMod.DropBomb(targetPoint, GetTransmitDamage(false, false), Attr.BombDropBombChance, move);
        }

        // Listeners are told before the cost is paid, and of free drops too.
        onBombDropped?.Invoke(dropBySelf);
        // A free drop ends here: the stock stays and the use is not counted.
        if (IsBombFree())
        {
            return;
        }

        Attr.Bomb -= cost;
        if (dropBySelf)
        {
            Services.Statistics.Count(this, "stat_OneGameBombUse", 1);
            UnlockManager.Instance.OnBombUse(this);
        }

        if (GameManager.Instance.gameMode == GameManager.GameMode.Tutorial)
        {
            TutorialManager.OnDropBomb();
        }
    }

    /// <summary>A bomb of any kind; it leaves the cool-down alone.</summary>
    public void DropBombRandomInAsset(LSVector2 targetPoint, int cost, BombMoveData move, bool dropBySelf)
    {
        var kinds = BombDatabase.Instance.objects.Keys;
        // The empty list has to be ruled out before an index is drawn from it.
        if (LiveState != ActorLiveState.Alive || Attr.Bomb < cost || kinds.Count == 0)
        {
            return;
        }

        var kind = kinds[LSRandom.Range(0, kinds.Count)];
        // Goes straight to the drawn kind, past both bombWays and the current mod.
        BombMod.DropBomb(targetPoint, kind, this, GetTransmitDamage(false, false), Attr.BombDropBombChance, move);
        if (IsBombFree())
        {
            return;
        }

        Attr.Bomb -= cost;
        if (dropBySelf)
        {
            UnlockManager.Instance.OnBombUse(this);
        }
    }

    /// <summary>
    /// A press during the cool-down raises an event and never reaches DropBomb, while too small a
    /// stock is found only there.
    /// </summary>
    private void PressBomb()
    {
        if (!IsBombCDFinish)
        {
            InvokeEvent(new BombCDCannotUse { p = this });
            return;
        }

        if (CurrentBombMod == null)
        {
            return;
        }

        BombMoveData move = default;
        if (BombDatabase.Instance.Get(CurrentBombMod.ConfigData.bombID) is { } bomb)
        {
            move = bomb.moveData;
            var context = GetActivityContext(false);
            // The mouse comes first; then, with aim assist, the locked target, or the stick or
            // facing if there is none. Otherwise the direction of the context stands.
            if (inputData.IsMouseAim)
            {
                context.ChangeContextDir(MoveDegreeToDir(inputData.aimDegree));
            }
            else if (GameManager.Instance.aimAssistTypes[PlayerIndex] != AimAssistType.None)
            {
                context.ChangeContextDir(LockAimTarget != null ? (LockAimTarget.BodyPosition - BodyPosition).normalized : AimDirection1);
            }

            move.Direction = TutorialManager.PutsBombDown(this) ? LSVector2.zero : context.ShouldFaceDirection;
        }

        DropBomb(Position, true, CurrentBombMod.CostBomb, move, true);
    }

    /// <summary>
    /// With a chance of zero no random number is drawn. At 0.25, a draw of up to and including 0.25
    /// makes the bomb free.
    /// </summary>
    private bool IsBombFree() => Attr.BombFreeChance > FP.Zero && LSRandom.Range(FP.Zero, FP.One) <= Attr.BombFreeChance;
}

using System.Collections.Generic;
using System.Numerics;
using Brindlex.Table;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Lets pictures of what the player was given fly to where it is kept.</summary>
public sealed class PortraitUIMobileFlyingItemManager : ManagerBase<PortraitUIMobileFlyingItemManager>
{
    public PortraitUIMobileFlyingItem template;

    // From the least to the most, for the flights in a bow
    public Vector2 durationRange = new(0.6f, 1);
    public Vector2 yRange = new(70, 150);

    private static ResourceItemFlyNumber Number => ResourceItemFlyNumber.Default;

    private readonly List<PortraitUIMobileFlyingItem> spawned = [];

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    /// <summary>A pop-up closes, and what it showed goes where it is kept.</summary>
    public static void FlyAll(CellPool<PortraitUIMobileUnitDisplay> cells)
    {
        var sounds = true;
        foreach (var cell in cells?.Shown ?? [])
        {
            cell.PlayFlyAnimation();
            if (sounds)
            {
                cell.PlayFlyAudio();
            }

            sounds = false;
        }
    }

    /// <summary>In pairs that swing to both sides, to a place of the open window.</summary>
    public void FlyItem(Table.Item item, int count, GameObject from, GameObject target) => StartRoutine(FlyPairs(item.GetSprite(), Number.CountOf(count), template.PlaceOf(from), target));

    /// <summary>To the counter, the door or the bag where the hall keeps such things.</summary>
    public void FlyItemV2(Table.Item item, int count, GameObject from) => SpawnLogic(item.GetSprite(), count, from, TargetOf(item.Type));

    /// <summary>Experience of the account.</summary>
    public void FlyExp(int count, GameObject target, GameObject from) => SpawnLogic(Sprites.Get("icons/crown"), count, from, target);

    /// <summary>For having been busy.</summary>
    public void FlyActive(int count, GameObject target, GameObject from) => SpawnLogic(Sprites.Get("icons/spark"), count, from, target);

    protected override void OnDestroy() => ReleaseInstance();

    private static GameObject TargetOf(ItemType type)
    {
        var map = Hall?.GetWindow<PortrailUIMobileLevelMapPage>();
        return type switch
        {
            ItemType.Cassette => HallWallet.Seen?.cassette.GameObject,
            ItemType.Diamond => HallWallet.Seen?.diamond.GameObject,
            ItemType.Stamina => HallWallet.Seen?.energyAmount.GameObject,
            ItemType.HeroUnlock => null,
            ItemType.ActivityBattlePassCoin => map?.leftSide.mainBattlePass,
            _ => map?.rightSide.bagTarget,
        };
    }

    private void SpawnLogic(Sprite sprite, int count, GameObject from, GameObject target)
    {
        for (var i = 0; target != null && i < Number.CountOf(count) / 2; i++)
        {
            Take().Play(sprite, i, template.PlaceOf(from), target);
        }
    }

    private IEnumerator<Wait> FlyPairs(Sprite sprite, int count, Vector2 start, GameObject target)
    {
        for (var i = 0; i < count; i++)
        {
            var item = Take();
            item.Sprite = sprite;
            item.Play(start, target, GameRandom.Range(durationRange.X, durationRange.Y), GameRandom.Range(yRange.X, yRange.Y) * (i % 2 == 0 ? 1 : -1));
            if (i % 2 == 1)
            {
                yield return Wait.RealSeconds(GameRandom.Range(Number.commonSpawnInternal.X, Number.commonSpawnInternal.Y));
            }
        }
    }

    private PortraitUIMobileFlyingItem Take()
    {
        if (spawned.Find(static item => !item.GameObject.ActiveInHierarchy) is { } free)
        {
            return free;
        }

        var added = GameObject.Instantiate(template.GameObject, Transform).GetComponent<PortraitUIMobileFlyingItem>();
        spawned.Add(added);
        return added;
    }
}

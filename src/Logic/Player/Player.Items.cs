/*
 * Manages a row of up to four item slots, where null marks an empty one, so the length of the list
 * is the number of slots. AddItem fills or shifts the row, DropItem and DropItems empty it, and
 * UseItem settles cost and free uses before it reports the use. Slots are gained and lost at the
 * end of the row, together with Attr.ItemSlot. Changes are announced to the display through
 * SendItemChangeEvent.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>The short row of item slots.</summary>
public partial class Player
{
    private const int maxItemSlots = 4;

    /// <summary>An empty slot holds nothing.</summary>
    private readonly List<Item> items = [];

    public int currentSelectedItemIndex;
    public int useItemFreeCount;

    /// <summary>A gift of a chip, or a lesson's.</summary>
    public bool IsNextItemFree => GameManager.Instance.gameMode == GameManager.GameMode.Tutorial ? TutorialManager.NotCostVitality : useItemFreeCount > 0;

    public int PickHeartCount { get; set; }

    /// <summary>
    /// Builds a new array at each call, so writing to it changes no slot.
    /// </summary>
    public Item[] Items => [.. items];

    /// <summary>Number of slots, empty ones too.</summary>
    public int ItemCount => items.Count;

    /// <summary>
    /// Null both without slots and when the first slot is empty.
    /// </summary>
    public Item FirstItem => items.Count > 0 ? items[0] : null;

    /// <summary>The one that the button uses.</summary>
    public Item SelectedItem => currentSelectedItemIndex < items.Count ? items[currentSelectedItemIndex] : null;

    /// <summary>The newest item takes the first free slot; in a full row it pushes the last one out.</summary>
    public void AddItem(AssetData asset)
    {
        if (asset?.data is not ItemData data || items.Count == 0)
        {
            return;
        }

        var slot = items.IndexOf(null);
        if (slot < 0)
        {
            // The last item must go before the shift overwrites it. A full row A, B, C, D that
            // gains E drops D and becomes E, A, B, C.
            DropItem(items.Count - 1, true);
            // Runs from the back, so each item is copied on before its own slot is overwritten.
            for (var i = items.Count - 2; i >= 0; i--)
            {
                items[i + 1] = items[i];
            }

            slot = 0;
        }

        items[slot] = asset.CreateItem();
        items[slot].PickedUp(this);
        InvokeEvent(new PlayerPickUpItem { newItem = data });
        Services.Statistics.AddToList(this, "itemUseStat", asset.DataId);
        UnlockManager.Instance.OnItemUseUpdate(this);
        SendItemChangeEvent();
    }

    /// <summary>
    /// The slot must exist and the item must not be null. What lay there is dropped without leaving
    /// anything on the floor.
    /// </summary>
    public void SetItem(int slot, Item item)
    {
        if (items[slot] != null)
        {
            DropItem(slot, false);
        }

        items[slot] = item;
        item.PickedUp(this);
    }

    /// <summary>Empties a slot; what is used up leaves nothing on the floor.</summary>
    public void DropItem(int slot, bool dropDungeonItem)
    {
        if (slot >= 0 && slot < items.Count && items[slot] is { } item)
        {
            // Emptied before Dropped is called, so whatever that sets off already finds the slot
            // free.
            items[slot] = null;
            item.Dropped(dropDungeonItem && !item.IsDrain);
        }

        SendItemChangeEvent();
    }

    public void SendItemChangeEvent() => OVEvent.ViewLayerEvent.Invoke(default(ItemChanged));

    /// <summary>Scatters every item over the ground around.</summary>
    public void DropItems()
    {
        if (items.Exists(static item => item != null))
        {
            var reach = new LSVector2(2, 2);
            var places = Scene.GetGridsInRect(Position - reach, Position + reach, GroundMaterialDatabase.Instance?.GroundMask ?? 0);
            // His own place is always among the choices, so the random pick has at least one entry
            // even when no ground is found.
            places.Add(Position);
            for (var i = 0; i < items.Count; i++)
            {
                if (items[i] is { } item)
                {
                    items[i] = null;
                    item.Dropped(places[LSRandom.Range(0, places.Count)], true);
                }
            }
        }

        SendItemChangeEvent();
    }

    public void AddItemSlot()
    {
        if (items.Count < maxItemSlots)
        {
            Attr.ItemSlot++;
            items.Add(null);
        }

        SendItemChangeEvent();
    }

    public void RemoveItemSlot()
    {
        if (items.Count > 0)
        {
            Attr.ItemSlot--;
            // Attr.ItemSlot is already lowered here. With three slots and index 2 it is now 2, so
            // the index becomes 1; when the last slot goes, the inner Max keeps the upper bound at
            // 0.
            currentSelectedItemIndex = LSMath.Clamp(currentSelectedItemIndex, 0, LSMath.Max(Attr.ItemSlot - 1, 0));
            items.RemoveAt(items.Count - 1);
        }

        SendItemChangeEvent();
    }

    public void UseItem(int slot, bool ignoreCD, ActorActivityContext context, bool triggerEffect)
    {
        if (LiveState != ActorLiveState.Alive || slot < 0 || slot >= items.Count || items[slot] is not { } item)
        {
            return;
        }

        // An item that would be wasted is refused before cost or free uses are touched; the hint
        // appears only when triggerEffect is set.
        if (item is ConsumableItem { Waste: { } reason })
        {
            if (triggerEffect)
            {
                OVEvent.ViewLayerEvent.Invoke(new UIErrorHint { player = this, errorReason = reason });
            }

            return;
        }

        // Remembers whether the caller already waived the cost, before a free use can waive it
        // too. With two free uses, a normal use costs nothing and leaves one; a use that was
        // waived from the start leaves both.
        var wasFree = !context.costUseCount;
        context.costUseCount &= !IsNextItemFree;
        var id = item.Data.DataId;
        // A refusal by either call returns here, so a failed use takes no free use and is not
        // counted.
        if (!item.CanUse(context.costUseCount) || !item.Use(context, ignoreCD))
        {
            return;
        }

        // What costs nothing anyway takes no free use away.
        useItemFreeCount = LSMath.Max(useItemFreeCount - (wasFree ? 0 : 1), 0);
        if (triggerEffect)
        {
            OnAfterUseItem();
        }

        SendItemChangeEvent();
        Services.Statistics.Count(this, "stat_OneRoomItemUse", 1);
        Services.Statistics.AddToList(this, "stat_OneGameItemUseID", id);
        UnlockManager.Instance.OnItemUse(this);
    }

    /// <summary>Removes what is used up.</summary>
    public void CheckItemEquipValid(bool checkItems, bool checkEquips)
    {
        for (var i = 0; checkItems && i < items.Count; i++)
        {
            if (items[i] is { IsDrain: true })
            {
                // DropItem sets the slot to null and keeps the list's length, so the loop can go
                // on. Its own IsDrain check turns this true into false.
                DropItem(i, true);
            }
        }
    }
}

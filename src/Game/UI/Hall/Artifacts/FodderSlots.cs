using System;
using System.Numerics;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A place for something that a relic is given. A tap gives it back, a long press tells of it.</summary>
public sealed class PortraitUIMobileArtifactLevelStepUpSlot : Component
{
    public PortraitUIMobileUnitDisplay coreSlot;

    /// <summary>What the empty place waits for.</summary>
    [Optional] public Label hintText;

    public void RefreshUI(Fodder? fodder, Action click)
    {
        coreSlot.GameObject.SetActive(fodder != null);
        if (fodder is { Relic: { } relic })
        {
            coreSlot.RefreshUI(relic, 0, false, click);
            if (relic.GetArtifactData().fodderType == VAFodderType.VAFodderTypeNormal)
            {
                // It is more than fodder, and will be gone.
                coreSlot.SetHighLight();
            }

            coreSlot.OnHold = () => PortailtHallUIManager.instance?.ShowArtifactDetailPanel(relic, from: FromType.FromGacha);
        }
        else if (fodder is { } shard)
        {
            var item = ItemManager.Instance.GetItem(shard.Shard);
            coreSlot.RefreshUI(item, 1, false, click);
            coreSlot.OnHold = () => PortailtHallUIManager.instance?.ShowCommonItemDetail(item, false);
        }
    }
}

/// <summary>Something in the list that a relic could be given: a tap puts it in, a long press tells of it.</summary>
public sealed class PortraitUIMobileArtifactLevelStepUpDownSlot : Component
{
    public PortraitUIMobileUnitDisplay unitDisplay;

    /// <summary>It is worn.</summary>
    public GameObject equipNode;

    /// <summary>Takes a shard back.</summary>
    public GameObject subNode;

    private Action sub;

    /// <param name="locked">It is of no use here.</param>
    public void RefreshUI(VoidArtifactValue relic, bool picked, bool locked, Action click)
    {
        equipNode.SetActive(relic.CheckInEquip(out _));
        subNode.SetActive(false);
        unitDisplay.RefreshUI(relic, 0, false, click);
        unitDisplay.OnHold = locked || PortraitMainMenuTutorialManager.instance?.InTutorial == true ? null
            : () => PortailtHallUIManager.instance?.ShowArtifactDetailPanel(relic, from: FromType.FromGacha);
        unitDisplay.SetUsable(!locked);
        if (picked)
        {
            unitDisplay.SetTaken();
        }
    }

    /// <param name="added">So many of them are in the places.</param>
    public void RefreshUI(Table.Item shard, int added, bool locked, Action click, Action takeBack)
    {
        sub = takeBack;
        equipNode.SetActive(false);
        subNode.SetActive(added > 0);
        var owned = PlayerSaveData.Current.GetItemNum(shard.ID);
        unitDisplay.RefreshUI(shard, owned, false, click);
        unitDisplay.OnHold = locked || PortraitMainMenuTutorialManager.instance?.InTutorial == true ? null : () => PortailtHallUIManager.instance?.ShowCommonItemDetail(shard, false);
        unitDisplay.SetUsable(!locked);
        if (added > 0)
        {
            unitDisplay.countLabel.Text = $"{added}/{owned}";
        }
    }

    public void SubNum() => sub();
}

/// <summary>A relic on its way from the list to its place.</summary>
public sealed class PortraitUIMobileVAFlyItem : Component
{
    public PortraitUIMobileUnitDisplay unitDisplay;
    public float flyDuration = 0.28f;

    public void Fly2Target(VoidArtifactValue relic, GameObject from, GameObject to, Action onComplete)
    {
        var (start, end, rect) = (PortraitUIMobileFlyingItem.CenterOf(from), PortraitUIMobileFlyingItem.CenterOf(to), GetComponent<UIRect>());
        unitDisplay.RefreshUI(relic, 0, true);
        GameObject.SetActive(true);
        var size = to.GetComponent<UIRect>().Size.X / from.GetComponent<UIRect>().Size.X;
        Tween.Value(0, 1, flyDuration, share =>
        {
            rect.Position = Vector2.Lerp(start, end, share);
            Transform.LocalScale = new Vector2(1 + (size - 1) * share);
            if (share >= 1)
            {
                GameObject.SetActive(false);
                onComplete();
            }
        }, Gravenmoor.Engine.Ease.InOutQuad, GameObject);
    }
}

using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Feeds a relic: others and chunks raise its level, relics like it give a star, copies wake it.</summary>
public sealed class PortraitUIMobileArtifactLevelAndStepUpPanel : UIWindowBase, ISampled
{
    public enum PanelState
    {
        Empty = 0,
        LevelUp = 1,
        StepUp = 2,
        AwakeUp = 3,
    }

    public Label titleLabel;
    public PortraitUIMobileUnitDisplay targetSlot;
    public Image[] nowStars;
    public Image[] nextStars;
    public Label nowLevelLabel;
    public Label nextLevelLabel;
    public ValueBar expBar;
    public Label expLabel;

    /// <summary>How many materials it takes.</summary>
    public Label needLabel;
    public PortraitUIMobileWeaponUpgradeAsset cassette;
    public ScrollList gridView;
    public Label emptyView;
    public GameObject oneClickBtn;
    public PortraitUIMobileGrayButton upgradeBtn;

    private readonly HashSet<int> selectedSet = [];
    private readonly Dictionary<int, int> voidChunkAdded = [];
    private VoidArtifactValue target;
    private PanelState state;
    private VoidArtifactValue[] relics = [];
    private int[] chunks = [];

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private VoidArtifactData Data => target.GetArtifactData();

    private int Needed => state switch
    {
        PanelState.StepUp => VoidArtifactAscendManager.Instance.GetItem(target.startNum + 1, Data.rarity)?.CostSameStarNum ?? 0,
        PanelState.AwakeUp => target.GetNextAwake()?.CostSameIDNum ?? 0,
        _ => 0,
    };

    private int AddedExp => relics.Where(one => selectedSet.Contains(one.id)).Sum(static one => one.GetArtifactExp()?.ProvideExp ?? 0)
        + voidChunkAdded.Sum(static chunk => ItemManager.Instance.GetItem(chunk.Key).TargetID * chunk.Value);

    private ArtifactGrowth Growth => ArtifactGrowth.Of(target.level, target.exp + AddedExp, Data.rarity, Data.fodderType, target.GetMaxLevel());

    public void SetData(VoidArtifactValue artifact, PanelState panelState) => (target, state) = (artifact, panelState);

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        if (target != null)
        {
            Clear();
            RefreshUI(false);
        }
    }

    /// <summary>Picks the least valuable until the relic can grow no more.</summary>
    public void OneClickFill()
    {
        foreach (var chunk in chunks)
        {
            for (var left = Save.GetItemNum(chunk) - voidChunkAdded.GetValueOrDefault(chunk); left > 0 && !IsFull(); left--)
            {
                voidChunkAdded[chunk] = voidChunkAdded.GetValueOrDefault(chunk) + 1;
            }
        }

        foreach (var relic in relics.Reverse().Where(static one => one.GetArtifactData() is { rarity: VoidArtifactRarity.Rare } or { fodderType: VAFodderType.VAFodderTypeExp }))
        {
            if (!IsFull())
            {
                selectedSet.Add(relic.id);
            }
        }

        RefreshUI(true);

        bool IsFull() => Growth.Level >= target.GetMaxLevel();
    }

    public void Upgrade()
    {
        if (!cassette.Enough)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_No_EnoughCassette"));
        }
        else if (!HasEnough)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_No_EnoughUpMaterial"));
        }
        else if (relics.Any(one => selectedSet.Contains(one.id) && one.GetArtifactData() is { rarity: not VoidArtifactRarity.Rare, fodderType: VAFodderType.VAFodderTypeNormal }))
        {
            UIManager.Instance.confirmationDialog.ShowDialog(null, "", Texts.Get("Notice_Artifact_Upgrade_RareArti"), _ => Send(), static _ => { }, true, false);
        }
        else
        {
            Send();
        }
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample()
    {
        target = new VoidArtifactValue { id = 1, itemID = 240301, level = 3, exp = 60, startNum = 1 };
        state = PanelState.LevelUp;
        RefreshUI(false);
    }

    private bool HasEnough => state == PanelState.LevelUp ? AddedExp > 0 : selectedSet.Count == Needed;

    private void Clear()
    {
        selectedSet.Clear();
        voidChunkAdded.Clear();
    }

    private void RefreshUI(bool keepPosition)
    {
        var isLevelUp = state == PanelState.LevelUp;
        titleLabel.Text = Texts.Get("Relic_" + state);
        targetSlot.RefreshUI(target, 0, true);
        relics = PortraitUIMobileArtifactListPanel.Sorted((one, data) => one.id != target.id && state switch
        {
            PanelState.StepUp => target.CompareStepUp(one),
            PanelState.AwakeUp => target.CompareAwake(one),
            _ => data.fodderType != VAFodderType.VAFodderTypeAscend && one.GetArtifactExp() != null,
        });
        chunks = isLevelUp ? [.. GameConfig.VoidChunk.Where(static chunk => Save.GetItemNum(chunk) > 0)] : [];
        gridView.Show(chunks.Length + relics.Length, ShowCell, keepPosition);
        emptyView.GameObject.SetActive(chunks.Length + relics.Length == 0);
        emptyView.Text = Texts.Get("Relic_No_" + state);
        oneClickBtn.SetActive(isLevelUp);
        needLabel.GameObject.SetActive(!isLevelUp);
        needLabel.Text = isLevelUp ? "" : Texts.Format("Relic_Need_" + state, selectedSet.Count, Needed);
        ShowChange();
    }

    /// <summary>The relic as it is, and as it will be.</summary>
    private void ShowChange()
    {
        var next = new VoidArtifactValue { id = target.id, itemID = target.itemID, level = target.level, startNum = target.startNum, awakeLevel = target.awakeLevel };
        var cost = 0;
        switch (state)
        {
            case PanelState.StepUp:
                next.startNum++;
                cost = VoidArtifactAscendManager.Instance.GetItem(next.startNum, Data.rarity)?.CostCassette ?? 0;
                break;
            case PanelState.AwakeUp:
                next.awakeLevel++;
                cost = target.GetNextAwake()?.CostCassette ?? 0;
                break;
            default:
                (next.level, cost) = (Growth.Level, Growth.Cassettes);
                break;
        }

        PortraitUIMobileArtifactDetailPanel.ShowStars(nowStars, target);
        PortraitUIMobileArtifactDetailPanel.ShowStars(nextStars, next);
        nowLevelLabel.Text = $"{target.level}/{target.GetMaxLevel()}";
        nextLevelLabel.Text = $"{next.level}/{next.GetMaxLevel()}";
        var isLevelUp = state == PanelState.LevelUp;
        expBar.GameObject.SetActive(isLevelUp);
        if (isLevelUp)
        {
            var step = VoidArtifactExpManager.Instance.GetItem(next.level + 1, Data.rarity, Data.fodderType)?.CostExp ?? 0;
            (expBar.Max, expBar.Value) = (Math.Max(step, 1), Math.Min(Growth.Exp, Math.Max(step, 1)));
            expLabel.Text = next.level >= target.GetMaxLevel() ? Texts.Get("Agent_Maxed") : $"{Growth.Exp}/{step}";
        }

        cassette.RefreshUI(GameConfig.Item_Material_Cassette_ID, cost);
        upgradeBtn.button.GetComponentInChildren<Label>().Text = Texts.Get("Relic_" + state);
        upgradeBtn.SetGray(!HasEnough || !cassette.Enough);
    }

    private void ShowCell(GameObject cell, int index)
    {
        var unit = cell.GetComponent<PortraitUIMobileUnitDisplay>();
        if (index < chunks.Length)
        {
            var chunk = chunks[index];
            var added = voidChunkAdded.GetValueOrDefault(chunk);
            unit.RefreshUI(ItemManager.Instance.GetItem(chunk), Save.GetItemNum(chunk) - added, false, () => AddChunk(chunk));
            unit.dayText.GameObject.SetActive(added > 0);
            unit.dayText.Text = "+" + StringPool.GetCachedString(added);
            return;
        }

        var relic = relics[index - chunks.Length];
        unit.RefreshUI(relic, 0, false, () => Pick(relic));
        if (selectedSet.Contains(relic.id))
        {
            unit.SetTaken();
        }
    }

    private void AddChunk(int chunk)
    {
        if (Growth.Level >= target.GetMaxLevel())
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Relic_Full"));
            return;
        }

        var added = voidChunkAdded.GetValueOrDefault(chunk) + 1;
        voidChunkAdded[chunk] = added > Save.GetItemNum(chunk) ? 0 : added;
        RefreshUI(true);
    }

    private void Pick(VoidArtifactValue relic)
    {
        if (!selectedSet.Remove(relic.id))
        {
            if (state == PanelState.LevelUp ? Growth.Level >= target.GetMaxLevel() : selectedSet.Count >= Needed)
            {
                UIManager.Instance.commonHint.ShowHint(Texts.Get("Relic_Full"));
                return;
            }

            selectedSet.Add(relic.id);
        }

        RefreshUI(true);
    }

    private void Send()
    {
        var service = ServiceNetworkManager.Instance.Service;
        var kind = state switch
        {
            PanelState.StepUp => UpgradeVoidArtifactType.Ascend,
            PanelState.AwakeUp => UpgradeVoidArtifactType.Awake,
            _ => UpgradeVoidArtifactType.Normal,
        };
        if (target.CheckInEquip(out var slot))
        {
            service.UpgradeVoidArtifactOnBodyAsync(new PlayerRequestUpgradeVoidArtifactOnBody { slotIndex = slot, useArtifacts = [.. selectedSet], useItems = new(voidChunkAdded), operateType = kind }, (head, reply) =>
            {
                if (head.Errno == 0)
                {
                    Save.voidArtifactInBag.CopyFrom(reply.voidArtifactInBag);
                    Save.voidArtifactOnBody.CopyFrom(reply.voidArtifactOnBody);
                    Grown(reply.items, () => Save.voidArtifactOnBody[slot]);
                }
            });
        }
        else
        {
            service.UpgradeVoidArtifactInBagAsync(new PlayerRequestUpgradeVoidArtifactInBag { artifactID = target.id, useArtifacts = [.. selectedSet], useItems = new(voidChunkAdded), operateType = kind }, (head, reply) =>
            {
                if (head.Errno == 0)
                {
                    Grown(reply.items, () => Save.voidArtifactInBag[target.id]);
                }
            });
        }
    }

    /// <summary>A new star or awakening is shown large; a level more only here.</summary>
    private void Grown(AllItemValue items, Func<VoidArtifactValue> read)
    {
        Save.SaveAllItemValue(items);
        var before = target;
        target = read();
        Clear();
        UIManager.Instance.PlayUpgradeSuccessSFX();
        if (state == PanelState.LevelUp && target.level < target.GetMaxLevel())
        {
            RefreshUI(true);
            return;
        }

        Close();
        if (state != PanelState.LevelUp)
        {
            PortailtHallUIManager.instance?.ShowVAUpCongratulationPanel(before, target);
        }
    }
}

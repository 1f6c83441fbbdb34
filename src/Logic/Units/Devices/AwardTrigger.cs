using Brindlex.Table;
using CustomEvents;
using purchase;

namespace GameLogic;

public class PrefabDataAwardTrigger : InteractablePrefabData
{
    public Collider2DData platformBoxData;
    public Collider2DData triggerData;
}

/// <summary>What a player can choose at an award trigger.</summary>
public struct SellData
{
    /// <summary>The choice was shown to the player.</summary>
    public bool triggered;

    /// <summary>The player has chosen, or given up.</summary>
    public bool used;

    /// <summary>What the run itself offers; a place may be empty.</summary>
    public DungeonUnitData[] data;
}

/// <summary>Offers every player a choice of rewards, once, as soon as one of them comes near.</summary>
public class AwardTrigger : InteractableDungeonUnit<PrefabDataAwardTrigger>
{
    private const string from = "AwardTrigger";

    private SellData[] playerSellDatas = [];

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.triggerData, null);
    }

    public override void Start()
    {
        base.Start();
        DoGenerate();
    }

    public SellData GetSellData(int playerIndex) => playerSellDatas[playerIndex];

    public void MarkSellDataUsed(int playerIndex) => playerSellDatas[playerIndex].used = true;

    public override bool CanUse(Player player) =>
        base.CanUse(player) && player.PlayerIndex < playerSellDatas.Length && playerSellDatas[player.PlayerIndex] is { used: false, triggered: false };

    /// <summary>The first one to come near opens the choice for everybody.</summary>
    public override void ShowTip(Player player, bool show)
    {
        if (!show)
        {
            base.ShowTip(player, false);
            return;
        }

        if (!CanUse(player))
        {
            return;
        }

        var game = GameManager.Instance;
        foreach (var other in game.Company)
        {
            other.AdRefreshChipSelectUsed = other.GearRefreshChipSelectUsed = other.IncreaseChipUsed = false;
            playerSellDatas[other.PlayerIndex].triggered = true;
            if (other.LiveState != ActorLiveState.Deading)
            {
                ReplaceOutdatedChips(other);
                ChoiceProcessManager.Instance.AddAwardTriggerCountDown(other, UnitId);
                var hint = new UIShowControlHint { show = true, player = other, unit = this };
                InvokeEvent(hint);
                other.InvokeEvent(hint);
            }
        }

        game.openAwardTriggerCount++;
    }

    /// <summary>What the server has fixed for a player at this choice; nothing when it has not.</summary>
    public List<IntKeyValuePair> GetOutGameDrops(int playerIndex) => FindFixed(playerIndex)?.drops;

    /// <summary>Takes one of the rewards: first come those of the server, then the run's own.</summary>
    public void Buy(Player player, int slotIndex)
    {
        var sell = playerSellDatas[player.PlayerIndex];
        if (sell.used)
        {
            return;
        }

        var fixedCount = GetOutGameDrops(player.PlayerIndex)?.Count ?? 0;
        var chosen = slotIndex - fixedCount;
        if (slotIndex < 0 || chosen >= sell.data.Length)
        {
            Log.Warning($"there is no reward {slotIndex}");
            return;
        }

        if (chosen >= 0)
        {
            var reward = sell.data[chosen];
            player.PickUp(reward, true);
            ReturnChips(player, sell.data);
            if (player.LiveState == ActorLiveState.Deading)
            {
                // Who has fallen meanwhile can take nothing; it waits where he lies.
                DropListGenerateResult.Lay(player.PlayerIndex, reward, player.Scene, null, from, null, new DropCallbacks { position = (_, _) => player.Position });
            }
        }
        else
        {
            FindFixed(player.PlayerIndex).selectIndex = slotIndex;
        }

        // Whoever begins the room again, having left the run, may have taken something else before.
        if (fixedCount > 0 && player.IsLocalPlayer)
        {
            OVEvent.ViewLayerEvent.Invoke(new FinishSelectAwardTrigger { selectOutGameItemIndex = chosen < 0 ? slotIndex : -1 });
        }

        MarkSellDataUsed(player.PlayerIndex);
    }

    public void Reset() { }

    public void DoGenerate()
    {
        playerSellDatas = new SellData[BattleData.Instance.GetGameLevelDataInfo().playCount];
        for (var i = 0; i < playerSellDatas.Length; i++)
        {
            playerSellDatas[i].data = Generate(i);
        }
    }

    private static DungeonUnitData[] Generate(int playerIndex)
    {
        var level = BattleData.Instance.GetGameLevelDataInfo();
        var row = ChapterCollectionManager.Instance.GetItem(level.chapter, level.episode, level.playCount);
        int[] weights = [.. row?.SelectAwardWeight ?? []];
        return weights.Length == 0 ? [] : Roll(playerIndex, row.SelectAward[LSRandom.RandomByWeight(weights)].Droplist);
    }

    /// <summary>The rewards were drawn with the floor; whoever has no use for one of the chips by now is offered others.</summary>
    private void ReplaceOutdatedChips(Player player)
    {
        ref var sell = ref playerSellDatas[player.PlayerIndex];
        if (Array.Exists(sell.data, reward => reward is UpgradeCardData card && !player.HasUseFor(card)))
        {
            ReturnChips(player, sell.data);
            sell.data = Generate(player.PlayerIndex);
        }
    }

    /// <summary>All that the player has not taken.</summary>
    private static void ReturnChips(Player player, DungeonUnitData[] rewards)
    {
        foreach (var reward in rewards)
        {
            if (reward is UpgradeCardData card)
            {
                UpgradeCardManager.Instance.ReturnUpgradeCard(player, card.DataId);
            }
        }
    }

    /// <summary>Whoever has left the run and begins the room again is not offered what he has taken.</summary>
    private static BattleFixedRewardItem FindFixed(int playerIndex)
    {
        var reward = GameManager.Instance.allPlayerUnlockData[playerIndex]?.fixedReward;
        return reward?.chooseAwards == null || reward.battleID != Services.BattleLink.BattleID
            ? null
            : reward.chooseAwards.Find(static item => item.drops != null && item.selectIndex < 0 && item.episode == LogicSceneChangeManager.Instance.Episode
                && item.indexInEpisode == GameManager.Instance.openAwardTriggerCount - 1);
    }

    private static DungeonUnitData[] Roll(int playerIndex, List<int> dropLists)
    {
        var offered = new List<DungeonUnitData>();
        return [.. dropLists.ConvertAll(dropList =>
        {
            if (AssetDropListData.GenerateOneForShop(playerIndex, dropList, offered) is not { } found)
            {
                return null;
            }

            offered.Add(found);
            return Prepare(playerIndex, found.Clone());
        })];
    }

    private static DungeonUnitData Prepare(int playerIndex, DungeonUnitData copy)
    {
        var game = GameManager.Instance;
        var player = game.allPlayers[playerIndex];
        if (copy is UpgradeCardData card)
        {
            card.FromLocation1 = player.IsLocalPlayer ? from : card.FromLocation1;
            Services.Statistics.Report(player, RunEvent.ChipAppear, from, null, card.DataId);
            UpgradeCardManager.Instance.RemoveUpgradeCard(player, card.DataId);
        }
        else if (copy is AssetData asset)
        {
            if (asset.data is WeaponData weapon)
            {
                weapon.GenerateRandomAffixAndLevel(game.GetLucky(), 1, GameConfig.Instance.maxWeaponLevel, null);
                weapon.GenerateRandomSpecialAttack();
                Services.Statistics.Report(player, RunEvent.WeaponAppear, from, null, asset.DataId);
            }

            asset.FromLocation1 = player.IsLocalPlayer ? from : asset.FromLocation1;
        }

        return copy;
    }
}

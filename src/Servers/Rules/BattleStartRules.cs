/*
 * Prepares and starts runs and records the choices made in them. Prepare draws the fixed rewards
 * and keeps them on the account as NextBattle; Start takes the stamina and moves them into a
 * Battle in account.Battles. Choose and CompleteRift then mark rooms of that battle through
 * Decide, and those marks decide what BattleEndRules pays out. A run started without a matching
 * preparation still works, but holds no fixed rewards.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>A run begins: what it holds is fixed beforehand, and it costs stamina once its first floor stands.</summary>
public static class BattleStartRules
{
    private const int mostAnEpisode = 2;

    /// <summary>Whoever begins anew leaves a run behind that he never ends.</summary>
    private const int mostOpen = 8;

    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestGenerateBattleFixedReward, CallbackGenerateBattleFixedReward>(Prepare);
        table.On<PlayerRequestBattleStart, CallbackBattleStart>(Start);
        table.On<PlayerRequestChooseAwardInGame, Callback>(Choose);
        table.On<PlayerRequestCompleteRiftInGame, Callback>(CompleteRift);
        table.On<PlayerRequestUseReliveCoin, CallbackUseReliveCoin>(static (account, _) => new() { items = Use(account, GameConfig.Item_Relive_Coin) });
        table.On<PlayerRequestUseChipRefreshGear, CallbackUseChipRefreshGear>(static (account, _) => new() { items = Use(account, GameConfig.Item_Chip_Refresh_Gear) });
    }

    private static CallbackGenerateBattleFixedReward Prepare(Account account, PlayerRequestGenerateBattleFixedReward request)
    {
        // Refused here, where the player is still in the hall.
        StaminaRules.Check(account, request.chapter, false);

        // The seed stays the same until Start replaces NextDraw, so preparing the same chapter
        // again with the same maxEpisode repeats the same draws and cannot be used to reroll them.
        var random = new Random(account.NextDraw ^ request.chapter);
        var reward = new BattleFixedReward { battleID = request.battleID, rifts = [], chooseAwards = [], bossDrop = [] };
        foreach (var row in ChapterFixedDropManager.Instance.GetAllItem().Where(row => row.Chapter == request.chapter && row.Episode <= request.maxEpisode))
        {
            // A rift gives one thing, a gift is a choice of several.
            AddRooms(reward.rifts, row.RiftDrop, row.Episode, 1);
            AddRooms(reward.chooseAwards, row.AssetChooseDrop, row.Episode, 2);
            // Boss drops come from the last episode alone, one entry from each of its lists.
            foreach (var list in row.Episode == request.maxEpisode ? row.BossDrop ?? [] : [])
            {
                reward.bossDrop.AddRange(Draw(random, list, 1));
            }
        }

        (account.NextBattle, account.NextChapter) = (reward, request.chapter);
        return new CallbackGenerateBattleFixedReward { fixedReward = reward };

        void AddRooms(List<BattleFixedRewardItem> rooms, List<int> lists, int episode, int choices)
        {
            // A missing list counts as empty and adds no room. At most the first two lists of an
            // episode are used for each kind of room.
            for (var i = 0; i < Math.Min(mostAnEpisode, lists?.Count ?? 0); i++)
            {
                // A selectIndex of -1 means undecided, and such a room pays nothing at the end.
                // Episode and indexInEpisode together are the key by which Decide finds the room.
                rooms.Add(new BattleFixedRewardItem { drops = Draw(random, lists[i], choices), selectIndex = -1, episode = episode, indexInEpisode = i });
            }
        }
    }

    private static CallbackBattleStart Start(Account account, PlayerRequestBattleStart request)
    {
        var alone = request.playerNum < 2;
        // Only a player alone in a campaign chapter is held to his own progress. In company he may
        // enter a later one, while a chapter below 1 is refused to everyone.
        if (request.chapter < 1 || (alone && Catalogue.IsCampaign(request.chapter) && (request.chapter > account.Info.chapter || !Catalogue.HasChapter(request.chapter))))
        {
            throw new RefusedException(E_Code.E_PlayerRequestErrorChapter, $"chapter {request.chapter}");
        }

        var reply = new CallbackBattleStart { battleID = request.battleID, chapter = request.chapter, playerNum = request.playerNum };
        if (!alone && account.FindBattle(request.battleID) != null)
        {
            // The player was lost and has come back: his device runs the battle from its beginning.
            (reply.success, reply.stamina) = (true, account.Info.stamina);
            return reply;
        }

        var cost = StaminaRules.CostOf(request.chapter, !alone) * (request.levelGap ? StaminaRules.Config.RookiesBringerStaminaMulti : 1);
        var isTower = Catalogue.IsTower(request.chapter);
        // Too little stamina or no tower ticket is not an exception: nothing is taken, and the
        // reply goes out with the current stamina and without success being set.
        if (account.Info.stamina >= cost && (!isTower || TowerRules.TicketsOf(account) > 0))
        {
            account.Info.stamina -= cost;
            account.TowerRuns += isTower ? 1 : 0;
            account.Count(TaskIdentify.ConsumeStamina, cost);
            var isPrepared = account.NextBattle?.battleID == request.battleID;
            // Rewards drawn for another chapter are not carried over, even under the same battle
            // id; Fixed is then null.
            var prepared = isPrepared && account.NextChapter == request.chapter ? account.NextBattle : null;
            // Removing the old entry first keeps each battle id in the list only once when a run
            // is started again.
            account.Battles.RemoveAll(battle => battle.Id == request.battleID);
            account.Battles.Add(new Battle { Id = request.battleID, Chapter = request.chapter, Players = request.playerNum, Fixed = prepared });
            if (account.Battles.Count > mostOpen)
            {
                // The last one that he began alone may wait in his save.
                var waiting = account.Battles.FindLast(static battle => battle.Players < 2 && !Catalogue.IsTower(battle.Chapter));
                // New battles are added at the end, so this drops the oldest one, or the second
                // oldest if the oldest is the one to keep. The ninth battle thus pushes one out
                // and leaves eight.
                account.Battles.Remove(account.Battles.Find(battle => battle != waiting));
            }

            // Another device may have prepared one meanwhile.
            account.NextBattle = isPrepared ? null : account.NextBattle;
            // A tutorial leaves the seed as it was, so it does not change what the next chapter
            // will hold.
            account.NextDraw = Catalogue.IsTutorial(request.chapter) ? account.NextDraw : account.Random.Next();
            (reply.success, reply.costStamina) = (true, cost);
        }

        reply.stamina = account.Info.stamina;
        return reply;
    }

    private static Callback Choose(Account account, PlayerRequestChooseAwardInGame request)
    {
        // An unknown battle, or one without prepared rewards, gives null, and the choice is passed
        // over without an error.
        Decide(account.FindBattle(request.battleID)?.Fixed?.chooseAwards, request.episode, request.indexInEpisode, request.selectIndex);
        return new Callback();
    }

    private static Callback CompleteRift(Account account, PlayerRequestCompleteRiftInGame request)
    {
        // A rift was drawn with a single drop, so choice 0 simply marks it as closed.
        Decide(account.FindBattle(request.battleID)?.Fixed?.rifts, request.episode, request.indexInEpisode, 0);
        return new Callback();
    }

    private static void Decide(List<BattleFixedRewardItem> rooms, int episode, int index, int choice)
    {
        var room = rooms?.Find(room => room.episode == episode && room.indexInEpisode == index);
        // Who begins the room again, having left the run, may choose otherwise, also what the run offers. He gets one thing all the same.
        if (room != null && choice >= -1 && choice < room.drops.Count)
        {
            room.selectIndex = choice;
        }
    }

    /// <summary>Several different entries of a list, the heavier ones more likely.</summary>
    private static List<IntKeyValuePair> Draw(Random random, int list, int count)
    {
        // Worked on as a copy, because drawn entries are removed and the table's own list must
        // stay whole.
        var left = new List<IntKVWPair>(ChapterFixedDropItemManager.Instance.GetItem(list)?.Items ?? []);
        var drawn = new List<IntKeyValuePair>();
        while (drawn.Count < count && left.Count > 0)
        {
            var at = random.Next(Math.Max(1, left.Sum(static entry => entry.Weight)));
            // Each weight is subtracted until the number falls below zero. With weights 5, 3 and 2
            // and a draw of 6, the first leaves 1 and the second -2, so the second is taken. If
            // all weights are zero nothing gets below zero, and the first entry is used.
            var entry = left.Find(entry => (at -= entry.Weight) < 0) ?? left[0];
            left.Remove(entry);
            drawn.Add(new IntKeyValuePair { ID = entry.ID, Num = entry.Num });
        }

        return drawn;
    }

    private static AllItemValue Use(Account account, int item)
    {
        account.Pay(item, 1);
        return account.Bag();
    }
}

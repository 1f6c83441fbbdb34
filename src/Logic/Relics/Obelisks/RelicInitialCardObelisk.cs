using System.Text;
using System.Text.Json;

namespace GameLogic;

/// <summary>Its tags are at least as many as its chips.</summary>
public class PrefabDataInitialCardObelisk : PrefabDataRelicEveryTagObelisk;

/// <summary>What the obelisk of first chips keeps between runs.</summary>
public sealed class InitialObelisCardkData
{
    /// <summary>Its offers for each player, as text; empty before they are drawn.</summary>
    public string generated { get; set; } = "";

    public bool lastGameKilledBoss { get; set; }

    /// <summary>Nothing when the text cannot be read.</summary>
    public static List<List<ObelisCardkSellData>> ToArrayData(string target)
    {
        try
        {
            return string.IsNullOrEmpty(target) ? null : ContentSerializer.Read<List<List<ObelisCardkSellData>>>(Encoding.UTF8.GetBytes(target), "the first chips");
        }
        catch (JsonException e)
        {
            Log.Warning(e.Message);
            return null;
        }
    }

    public static string SaveData(List<List<ObelisCardkSellData>> offers) => Encoding.UTF8.GetString(ContentSerializer.Write(offers));

    public override string ToString() => $"Generated :{generated}lastGameKilledBoss:{lastGameKilledBoss}";
}

/// <summary>Gives the first chips of a run. They stay the same until a boss has fallen or the run is over.</summary>
public class RelicInitialCardObelisk : RelicEveryTagObelisk, IConfiguredBy<PrefabDataInitialCardObelisk>
{
    private static GameManager Game => GameManager.Instance;

    public override void Start()
    {
        base.Start();
        CurrentState = Game.unluckVendor ? RelicState.Fixed : RelicState.Broken;
    }

    /// <summary>It serves in any state.</summary>
    public override void Interacted(Player player)
    {
        if (player.LiveState != ActorLiveState.Deading)
        {
            ShowOffer(player);
        }
    }

    public override void ResetUpgradeCard(Player player)
    {
        ReturnCard(player);
        var offers = InitialObelisCardkData.ToArrayData(Game.InitialObeliskCard.generated);
        if (offers == null || IsOutdated(player, offers))
        {
            offers = Generate(player);
        }

        if (player.PlayerIndex >= offers.Count)
        {
            return;
        }

        foreach (var entry in offers[player.PlayerIndex])
        {
            playerUpgradeCards[player].cards.Add(entry);
            if (entry.cardID > 0)
            {
                UpgradeCardManager.Instance.RemoveUpgradeCard(player, entry.cardID);
            }
        }
    }

    private static bool IsOutdated(Player player, List<List<ObelisCardkSellData>> offers) =>
        player.PlayerIndex < offers.Count && offers[player.PlayerIndex].Exists(entry => !IsStillFor(player, entry.cardID));

    /// <summary>He may have taken the chip on an earlier floor. Since another run he may have raised it in the hall, or play alone now.</summary>
    private static bool IsStillFor(Player player, int chip)
    {
        var chips = UpgradeCardDatabase.Instance;
        return chips.Get(chip) is { FitsCompany: true } card
            && player.CanPickUpCard(card)
            && chips.GetUpgradedDataByRootCardInGame(player.PlayerIndex, chips.Get(card.RootCardID)) == card;
    }

    /// <summary>Draws the tags for all, then chips for every place in the battle.</summary>
    private List<List<ObelisCardkSellData>> Generate(Player player)
    {
        var left = new List<int>(Array.ConvertAll(Data.tagConfig, static entry => entry.upgradeCardTag));
        var tags = new List<int>();
        for (var i = 0; i < Data.cardNumber; i++)
        {
            var index = LSRandom.Range(0, left.Count);
            tags.Add(left[index]);
            left.RemoveAt(index);
        }

        var offers = new List<List<ObelisCardkSellData>>();
        for (var place = 0; place < GameManager.MAX_PLAYER_COUNT; place++)
        {
            offers.Add(Generate(player, place, tags));
        }

        Keep(new InitialObelisCardkData { generated = InitialObelisCardkData.SaveData(offers), lastGameKilledBoss = Game.InitialObeliskCard.lastGameKilledBoss });
        return offers;
    }

    private List<ObelisCardkSellData> Generate(Player player, int place, List<int> tags)
    {
        var offer = new List<ObelisCardkSellData>();
        foreach (var tag in tags)
        {
            var candidates = GetCandidates(player, tag);
            candidates.RemoveAll(card => offer.Exists(entry => entry.cardID == card.DataId));
            if (candidates.GetRandom() is { } card)
            {
                offer.Add(ObelisCardkSellData.DefaultCard(UpgradeCardDatabase.Instance.GetUpgradedDataByRootCardInGame(place, card).DataId, FP.Zero));
            }
        }

        return offer;
    }

    private static void Keep(InitialObelisCardkData data)
    {
        Game.InitialObeliskCard = data;
        if (!BattleData.Instance.isReplay && BattleData.Instance.CurrentPlayerIndex == 0 && Game.gameMode is GameManager.GameMode.SinglePlayer or GameManager.GameMode.MultiPlayer)
        {
            Services.Profile.SaveInitialObelisk(data);
            Game.SaveGame(true);
        }
    }
}

namespace GameLogic;

/// <summary>What a run shows of the player's account: its soul currency and its blueprints.</summary>
public partial class Player
{
    public int Cassette
    {
        get => Services.Profile.GetCurrency(GameConfig.Item_Material_Cassette_ID);
        set
        {
            var before = Cassette;
            Services.Profile.AddCurrency(GameConfig.Item_Material_Cassette_ID, value - before);
            var gain = Cassette - before;
            if (gain == 0)
            {
                return;
            }

            var receiver = GameManager.Instance.IsOnlineMultiPlayer ? GameManager.Instance.GetLocalPlayer() : this;
            receiver.ShowHintValue(gain, HintNumberType.Soul);
            if (gain > 0)
            {
                // Whoever picked them up: they are the account's, which is paid for what stands here.
                var own = GameManager.Instance.GetLocalPlayer();
                Services.Statistics.Count(own, "stat_OneGameGetCassette", gain);
                Services.Statistics.Count(own, "stat_PickCassette", gain);
                receiver.ShowFXOnBody(GameConfig.Instance.getTokenFX, true, Data.bodyPositionOffset, $"cassette{PlayerIndex}", true);
            }
        }
    }

    /// <summary>All that the account has spent on common upgrades.</summary>
    public int BluePrintCostSoul => s_BluePrintCostSoul(GameManager.Instance.commonUpgradeLevels[PlayerIndex]);

    public int BluePrintLevel => LevelOf(BluePrintCostSoul);

    /// <summary>The same without a player, by what he has bought.</summary>
    public static int s_BluePrintLevel(IEnumerable<KeyValuePair<int, int>> upgrades) => LevelOf(s_BluePrintCostSoul(upgrades));

    public static int s_BluePrintCostSoul(IEnumerable<KeyValuePair<int, int>> upgrades)
    {
        var cost = 0;
        foreach (var (id, level) in upgrades)
        {
            var levels = CommonUpgradeDatabase.Instance?.Get(id)?.levelData ?? [];
            for (var i = 0; i <= level && i < levels.Length; i++)
            {
                cost += levels[i].upgradeCost;
            }
        }

        return cost;
    }

    /// <summary>The highest level that so much spent has reached; 1 at least.</summary>
    private static int LevelOf(int cost)
    {
        var thresholds = GameConfig.Instance.bluePrintLevelData ?? [];
        return LSMath.Max(Array.FindLastIndex(thresholds, entry => cost >= entry.souls) + 1, 1);
    }
}

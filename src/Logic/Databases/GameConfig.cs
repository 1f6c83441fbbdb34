namespace GameLogic;

/// <summary>Global values of the game, from the resource "game_config".</summary>
public partial class GameConfig
{
    public const string RES_PATH = "game_config";
    public const int AssetDatabase_EnergyID = 300002;
    public const int AssetDatabase_HeartID = 28;

    [Ref(typeof(EffectDatabase))] public int defaultHitFX;
    public CommonAudioConfig commonAudio;

    /// <summary>Seconds between the decision to leave a floor and the change.</summary>
    public FP loadingDelayTime = 2.5f;

    public MonsterAttrRate[] monsterToughnessRate;

    public static void Init(byte[] content)
    {
        Instance = content == null ? new GameConfig() : ContentSerializer.Read<GameConfig>(content, RES_PATH);
        Instance.InitData();
    }

    /// <summary>Derives what the tables say about the whole game.</summary>
    private void InitData() { }

    public void SetupCurrAssetDrop() { }

    public void SetupCurrRelicGeneration() { }

    public static GameConfig Instance { get; private set; } = new();
}

public struct MonsterAttrRate
{
    public GameDifficulty difficulty;
    public int level;
    public int playerNum;
    public FP rate;
}

public struct CommonAudioConfig
{
    public PlayFmodSoundParam hpUp;
}

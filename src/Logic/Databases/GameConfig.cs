namespace GameLogic;

/// <summary>Global values of the game, from the resource "game_config".</summary>
public partial class GameConfig
{
    public const string RES_PATH = "game_config";
    public const int AssetDatabase_EnergyID = 300002;
    public const int AssetDatabase_HeartID = 28;

    [Ref(typeof(EffectDatabase))] public int defaultHitFX;
    public CommonAudioConfig commonAudio;

    public static GameConfig Instance { get; private set; } = new();
}

public struct CommonAudioConfig
{
    public PlayFmodSoundParam hpUp;
}

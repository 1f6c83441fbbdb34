namespace GameLogic;

/// <summary>Fixed values of the battle loop.</summary>
public static class Config
{
    public const uint FrameRate = 30;

    /// <summary>Milliseconds of one logic frame; divisor of the times below, which count logic frames.</summary>
    public const uint FrameInterval = 1000 / FrameRate;

    /// <summary>The logic step in seconds.</summary>
    public const float FrameIntervalSingle = 1f / 30;

    public const uint OrginMaxRunFrameCount = 8;
    public const uint ChaseMaxRunFrameCount = 32;
    public const int SyncInterval = 90;
    public const uint OutOfLoadingFrame = FrameInterval * 60;
    public const uint OutOfPreData = FrameInterval * 40;
    public const uint DisconnectedKickTime = 1080000;
    public const float NoOperationDisconnectTime = 60f;
    public const uint OfflineGameOverTime = 90000;

    public static readonly FP ThresholdLimit = 1.5f;
    public static readonly FP StandThresholdLimit = 0.1f;

    /// <summary>Most logic frames run in one rendered frame; raised while a client catches up.</summary>
    public static ref uint MaxRunFrameCount => ref Battle.Current.maxRunFrameCount;
}

using purchase;

namespace Brindlex;

/// <summary>The player's stamina as the server last told it. A run costs some; the server takes it and gives it back by and by.</summary>
public sealed partial class StaminaManager
{
    public static StaminaManager Instance { get; } = new();

    public int Stamina { get; private set; }

    /// <summary>A bit for each daily time window whose free stamina was taken.</summary>
    public int StaminaAwardByTime { get; private set; }

    /// <summary>Awards for adverts taken today.</summary>
    public int StaminaAwardByAd { get; private set; }

    /// <summary>Milliseconds until an advert may be watched for more; -1 while unknown.</summary>
    public int NextADLeftTime { get; private set; } = -1;

    public void SetStamina(int stamina) => Stamina = stamina;

    public void SaveStamina(CallbackGetPlayerFullInfo info)
    {
        SetStamina(info.stamina);
        StaminaAwardByTime = info.staminaAwardByTime;
        StaminaAwardByAd = info.staminaAwardByAd;
        NextADLeftTime = info.gainADStaminaLeftTime;
    }
}

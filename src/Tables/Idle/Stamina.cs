namespace Brindlex.Table;

/// <summary>Rules of stamina; the game uses row 0. Times are in seconds.</summary>
[Table(nameof(ID))]
public partial class StaminaConfig
{
    public int ID { get; set; }
    public int ConsumeStaminaOneTime { get; set; }

    /// <summary>Time between two regenerations.</summary>
    public int CountInterval { get; set; }

    public int PerIntervalAddStamina { get; set; }

    /// <summary>Adverts a day, the pause after one and the stamina it gives.</summary>
    public int ADGainMaxTime { get; set; }

    public int ADGainInterval { get; set; }
    public int PerADAddStamina { get; set; }

    /// <summary>Gap between the highest and the lowest agent that makes a run one of unequal players.</summary>
    public int RookiesBringerLvDiffer { get; set; }

    public int RookiesBringerStaminaMulti { get; set; }
    public int MultiPlayerConsumeStaminaOneTime { get; set; }
}

/// <summary>A time of day at which stamina is given for free.</summary>
[Table(nameof(Index))]
public partial class StaminaRegulationTime
{
    /// <summary>Number of the window, 0 to 31; the server keeps a bit for each that was claimed.</summary>
    public int Index { get; set; }

    public int StartHourTime { get; set; }
    public int StartMinuteTime { get; set; }
    public int EndHourTime { get; set; }
    public int EndMinuteTime { get; set; }
    public int GainCount { get; set; }
}

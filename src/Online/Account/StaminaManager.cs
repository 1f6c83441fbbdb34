using System;
using Brindlex.Table;
using Common;
using GameLogic;
using purchase;

namespace Brindlex;

/// <summary>
/// The player's stamina as the server last told it. A run costs some; the server takes it, lets it grow back and hands out
/// more. Here is only counted until there is a reason to ask again.
/// </summary>
public sealed class StaminaManager
{
    private const float checkInterval = 10;

    private readonly Observable<int> stamina = new();
    private float sinceCheck = checkInterval;

    /// <summary>Of a millisecond, not yet counted.</summary>
    private double rest;

    public static StaminaManager Instance { get; } = new();

    /// <summary>Tells the stamina after each regular question.</summary>
    public event Action<int> StaminUpdate;

    /// <summary>Tells the server's time, in local time.</summary>
    public event Action<DateTime> SyncDateTime;

    public bool Inited { get; private set; }

    public StaminaConfig StaminaConfig => StaminaConfigManager.Instance.GetItem(0);

    public int Stamina => stamina.Value;

    /// <summary>For displays that follow it.</summary>
    public ObservableBase StaminaValue => stamina;

    /// <summary>What the account's level lets grow back; gifts may go beyond.</summary>
    public int MaxStamina => AccountLevelManager.Instance.GetItem(PlayerSaveData.Current.accountLevel.Value?.level ?? 1)?.MaxStamina ?? 0;

    public bool StamaEnough => Stamina >= StaminaConfig.ConsumeStaminaOneTime;

    /// <summary>A bit for each daily time window whose free stamina was taken.</summary>
    public int StaminaAwardByTime { get; private set; }

    /// <summary>Awards for adverts taken today.</summary>
    public int StaminaAwardByAd { get; private set; }

    /// <summary>Milliseconds until some grows back; -1 while unknown.</summary>
    public int NextSettleLeftTime { get; private set; } = -1;

    /// <summary>Milliseconds until an advert may be watched for more; -1 while unknown.</summary>
    public int NextADLeftTime { get; private set; } = -1;

    /// <summary>One more today, and none has to be waited for.</summary>
    public bool CanWatchAdvert => Inited && StaminaConfig.ADGainMaxTime - StaminaAwardByAd >= 1 && NextADLeftTime < 1;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    public bool StamaFull() => Stamina >= MaxStamina;

    /// <summary>At each login, before there is a hall, and maybe twice.</summary>
    public void InitData(CallbackGetPlayerFullInfo info)
    {
        SaveStamina(info);
        Inited = true;
        RequestStamina(null);
    }

    /// <summary>Who has none left is reminded when it has come back.</summary>
    public void SetStamina(int inStamina)
    {
        stamina.Value = inStamina;
        if (inStamina == 0)
        {
            GameNotificationController.Instance?.SendStaminaNotification();
        }
        else
        {
            GameNotificationController.Instance?.ClearStaminaNotification();
        }
    }

    public void SaveStamina(CallbackGetPlayerFullInfo info)
    {
        SetStamina(info.stamina);
        KMBFriendsManager.Instance.InitData(info.staminaSendCount, info.staminaReceiveCount);
        StaminaAwardByTime = info.staminaAwardByTime;
        StaminaAwardByAd = info.staminaAwardByAd;
        NextADLeftTime = info.gainADStaminaLeftTime;
        Log.Info($"stamina {Stamina}, taken by time {StaminaAwardByTime}, by adverts {StaminaAwardByAd}, next advert {NextADLeftTime}");
    }

    /// <summary>Once per rendered frame.</summary>
    public void Update(float deltaTime)
    {
        sinceCheck += deltaTime;
        if (sinceCheck >= checkInterval)
        {
            sinceCheck = 0;
            ExecuteRequestStamina();
        }

        if (Inited)
        {
            rest += deltaTime * 1000d;
            var passed = (int)Math.Round(rest);
            rest -= passed;
            NextADLeftTime = Math.Max(-1, NextADLeftTime - passed);
            NextSettleLeftTime -= passed;
            if (NextSettleLeftTime < 0)
            {
                NextSettleLeftTime += StaminaConfig.CountInterval * 1000;
                if (ServiceNetworkManager.Instance.CanSendInfo)
                {
                    RequestStamina(null);
                }
            }
        }
    }

    public void ExecuteRequestStamina()
    {
        if (ServiceNetworkManager.Instance.CanSendInfo)
        {
            RequestStamina(StaminUpdate);
        }
    }

    public void RequestStamina(Action<int> cb) => Service.StaminaAsync(new PlayerRequestStamina(), (head, reply) =>
    {
        if (head.Errno == 0)
        {
            stamina.Value = reply.stamina;
            NextSettleLeftTime = reply.nextSettleLeftTime;
            cb?.Invoke(reply.stamina);
        }
    });

    /// <summary>Takes the stamina for an advert that was watched.</summary>
    /// <param name="inquireADStaminaLeftTime">Only asks when the next one may be.</param>
    /// <param name="cb">Gets the stamina in every case, last.</param>
    public void RequestGainADStamina(bool inquireADStaminaLeftTime, Action<int> cb, Action maxed, Action notyet) =>
        Service.GainADStaminaAsync(new PlayerRequestGainADStamina { inquireADStaminaLeftTime = inquireADStaminaLeftTime }, (head, reply) =>
        {
            Log.Info($"stamina for an advert: error {head.Errno}, stamina {reply?.stamina}, taken {reply?.staminaAwardByAd}, next advert {reply?.gainADStaminaLeftTime}");
            switch ((E_Code)head.Errno)
            {
                case E_Code.E_PlayerRequestGainADStaminaNotYet:
                    NextADLeftTime = reply?.gainADStaminaLeftTime ?? NextADLeftTime;
                    notyet?.Invoke();
                    break;
                case E_Code.E_PlayerRequestGainADStaminaMaxCount:
                    StaminaAwardByAd = reply?.staminaAwardByAd ?? StaminaAwardByAd;
                    NextADLeftTime = reply?.gainADStaminaLeftTime ?? NextADLeftTime;
                    maxed?.Invoke();
                    break;
                case E_Code.E_Ok:
                    stamina.Value = reply.stamina;
                    (StaminaAwardByAd, NextADLeftTime) = (reply.staminaAwardByAd, reply.gainADStaminaLeftTime);
                    break;
            }

            cb?.Invoke(reply?.stamina ?? Stamina);
        });

    /// <summary>Takes what the server gives at this hour.</summary>
    public void RequestGainRegulationTimeStamina(Action cb, Action maxed, Action notyet) =>
        Service.GainRegulationTimeStaminaAsync(new PlayerRequestGainRegulationTimeStamina(), (head, reply) =>
        {
            Log.Info($"stamina of the hour: error {head.Errno}, stamina {reply?.stamina}");
            switch ((E_Code)head.Errno)
            {
                case E_Code.E_PlayerRequestGainRegulationTimeStaminaHadGain:
                    maxed?.Invoke();
                    break;
                case E_Code.E_PlayerRequestGainRegulationTimeStaminaNotBegin:
                    notyet?.Invoke();
                    break;
                case E_Code.E_Ok:
                    stamina.Value = reply.stamina;
                    StaminaAwardByTime = reply.staminaAwardByTime;
                    break;
            }

            cb?.Invoke();
        });

    /// <summary>Whether there is enough for a run; nothing is taken yet. Who is on the way to others always hears the answer, whatever else is being asked.</summary>
    public void RequestCheckStamina(Action<MatchmakingError> cb, bool multiPlayer, int enterChapter) =>
        Service.CheckStaminaAsync(new PlayerRequestCheckStamina { chapter = enterChapter, multiPlayer = multiPlayer }, (head, _) => cb(head.Errno switch
        {
            0 => MatchmakingError.Success,
            (int)E_Code.E_PlayerRequestNotEnoughStamina => MatchmakingError.StaminaNotEnough,
            _ => MatchmakingError.UnKnow,
        }), keepOneInstance: !multiPlayer);

    public void RequestGetSeverTime() => Service.GetServerTimeAsync(new PlayerRequestGetServerTime(), (head, reply) =>
    {
        if (head.Errno == 0)
        {
            var time = ServerTimeManager.ConvertJavaLongtimeToDatetime(reply.serverTime);
            SyncDateTime?.Invoke(time);
            Log.Info($"SeverTime {time:yyyy-MM-dd HH:mm:ss}");
        }
    });
}

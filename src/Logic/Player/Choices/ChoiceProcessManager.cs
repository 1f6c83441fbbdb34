using CustomEvents;
using pto;

namespace GameLogic;

/// <summary>The choices that players make in a run. At one device players choose one after the other and have all the time, with others online half a minute; nobody is hurt meanwhile.</summary>
public class ChoiceProcessManager
{
    private const float sharedTime = 30;

    private readonly Dictionary<Player, PlayerChoiceProcess> playerChoiceProcessDict = [];

    public static ChoiceProcessManager Instance => Battle.Current.choices;

    /// <summary>Seconds for one choice.</summary>
    public static float countTimeTotal => GameManager.Instance is { IsSinglePlayer: true } or { IsLocalMultiPlay: true } ? float.MaxValue : sharedTime;

    public void AddChipSelectCountDown(Player player)
    {
        Log.Info($"AddChipSelectCountDown playerIndex {player.PlayerIndex} LeftChooseChipCount {player.LeftChooseChipCount}");
        if (player.HasLeft || player.LiveState == ActorLiveState.Deading || !ProcessOf(player).OpenChips())
        {
            player.LeftChooseChipCount = 0;
            return;
        }

        // Whoever has a second pick in the open choice keeps it.
        player.LeftSelectChipCount = LSMath.Max(player.LeftSelectChipCount, 1);
        PlayerChoiceProcess.ShowPanel(player);
    }

    /// <summary>The floor may have ended, or a run been left, while a player was still to choose.</summary>
    public void OpenOwedChips()
    {
        foreach (var player in GameManager.Instance.allPlayers)
        {
            if (player.LeftChooseChipCount > 0 && GetChipTime(player) < 0)
            {
                AddChipSelectCountDown(player);
            }
        }
    }

    public void AddWeaponSelectCountDown(Player player)
    {
        if (ProcessOf(player).OpenWeapons())
        {
            player.InvokeEvent(new UIStartChioceWeapon { show = true, player = player });
        }
    }

    public void AddAwardTriggerCountDown(Player player, int unitId)
    {
        Log.Info($"AddAwardTriggerCountDown playerIndex {player.PlayerIndex} unitID {unitId}");
        ProcessOf(player).OpenAward(unitId);
    }

    public void DoAwardTrigger(Player player, CAwardTrigger command) => playerChoiceProcessDict.GetValueOrDefault(player)?.DoAwardTrigger(command);

    public void DoChipSelect(Player player, CEnergySelectPanel command) => playerChoiceProcessDict.GetValueOrDefault(player)?.DoChipSelect(command);

    public float GetLeftTime(Player player) => playerChoiceProcessDict.GetValueOrDefault(player)?.GetLeftTime() ?? 0;

    public float GetChipTime(Player player) => playerChoiceProcessDict.GetValueOrDefault(player)?.GetChipTime() ?? -1;

    public bool IsProcessingAwardTrigger(Player player) => playerChoiceProcessDict.GetValueOrDefault(player) is { IsProcessingAward: true };

    /// <summary>Somebody is still choosing. Who is away may choose when he comes back in time, but nobody waits for him.</summary>
    public bool NeedWaitChoiceProcess()
    {
        var game = GameManager.Instance;
        foreach (var player in game.allPlayers)
        {
            if (GetLeftTime(player) > 0 && !game.IsPlayerDisconnect(player.PlayerIndex))
            {
                return true;
            }
        }

        return false;
    }

    public void DeInit() => playerChoiceProcessDict.Clear();

    private PlayerChoiceProcess ProcessOf(Player player)
    {
        if (!playerChoiceProcessDict.TryGetValue(player, out var process))
        {
            process = new PlayerChoiceProcess(player);
            playerChoiceProcessDict.Add(player, process);
        }

        return process;
    }
}

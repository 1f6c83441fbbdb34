using System.Collections.Generic;
using System.Linq;
using GameLogic;

namespace Brindlex.UI;

/// <summary>The members of the player's lobby. He steers his own seat; the owner chooses how hard it will be, and begins.</summary>
public sealed class OnlineSelectCharacter : SelectCharacter
{
    private readonly List<PlayerSimpleData> players = [];

    private static MatchmakingManager Lobby => MatchmakingManager.Instance;

    private static GameStartPresetData Preset => GameManager.Instance.GameStartPresetDataInstance;

    /// <summary>Who has just come is seen once he has told of himself.</summary>
    public override IReadOnlyList<PlayerSimpleData> Players => players;

    public override bool CanStart => Lobby.ReadyToStart && Lobby.IsOwner;

    public override string RoomName => Lobby.GetCurrLobbyData(LobbyKeys.Name) ?? "";

    public override GameDifficulty Difficulty => Lobby.GetGameDifficulty();

    public override int Chapter => Lobby.GetChapter();

    public override bool LeadsOut => Lobby.IsOwner && !Lobby.IsReady;

    public override VoteType VoteType => Lobby.GeVoteType();

    public override bool IsControllable(int seat) => players[seat].playerID == Lobby.GetSelfID();

    public override void Enter() => Update();

    public override void Update()
    {
        players.Clear();

        // Each has the colour here that he has on this screen in the battle, where a player comes first on his own.
        players.AddRange(MatchmakingManager.InBattleOrder(Lobby.GetLobbyMembers().Where(static member => member.dataReady), static member => member.playerID, Lobby.GetOwnerID())
            .OrderBy(static member => member.playerID != Lobby.GetSelfID()));
    }

    /// <summary>Whoever is ready takes that back first, by its button.</summary>
    public override bool Leave()
    {
        if (Lobby.IsReady)
        {
            return false;
        }

        Lobby.LeaveLobby();
        return true;
    }

    public override void StepHero(int seat, int step)
    {
        if (IsControllable(seat) && !Lobby.IsReady)
        {
            Preset.SelectedHeroIndex = StepFrom(Preset.SelectedHeroIndex, step);
            Lobby.SetCharacterIndex(Preset.SelectedHeroIndex);
        }
    }

    public override void ChangeDifficulty(GameDifficulty difficulty) => Lobby.ChangeGameDifficulty(difficulty);

    public override void ChangeChapter(int chapter)
    {
        Preset.PresetChapter = chapter;
        Lobby.SetCurrLobbyData(LobbyKeys.Chapter, StringPool.GetCachedString(chapter));
    }

    public override void StartCoopGame() => Lobby.CheckLobbyToPlayGame();
}

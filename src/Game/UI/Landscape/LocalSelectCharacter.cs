using System.Collections.Generic;
using GameLogic;

namespace Brindlex.UI;

/// <summary>A player who has taken a seat at this device.</summary>
public sealed class LocalChoice
{
    public int charactorIndex;
    public bool ready;

    public bool charactorLocked => !PlayerSaveData.Current.unlockHeroIndex.Contains(charactorIndex);
}

/// <summary>Who plays together at one device, and with whom. A seat belongs to a controller; whoever leaves frees it and the others close up.</summary>
public sealed class LocalSelectCharacter
{
    private readonly List<LocalChoice> players = [];

    public IReadOnlyList<LocalChoice> Players => players;

    /// <summary>Alone one plays elsewhere.</summary>
    public bool CanStart => players.Count > 1 && players.TrueForAll(static player => player.ready && !player.charactorLocked);

    public void AddPlayer()
    {
        // Each begins with an agent that nobody has, if there is one.
        var taken = players.ConvertAll(static player => player.charactorIndex);
        var free = PlayerSaveData.Current.unlockHeroIndex.FindIndex(hero => !taken.Contains(hero));
        players.Add(new LocalChoice { charactorIndex = free < 0 ? PlayerSaveData.Current.lastSelectIndex : PlayerSaveData.Current.unlockHeroIndex[free] });
    }

    public void RemovePlayer(int seat)
    {
        if (seat < players.Count)
        {
            players.RemoveAt(seat);
        }
    }

    /// <summary>Once ready, a player stays with his agent.</summary>
    public void StepHero(int seat, int step)
    {
        const int all = GameLogic.GameManager.MAX_HERO_COUNT;
        if (!players[seat].ready)
        {
            players[seat].charactorIndex = (players[seat].charactorIndex + step + all) % all;
        }
    }

    public void ReadyToGame(int seat) => players[seat].ready = !players[seat].ready && !players[seat].charactorLocked;
}

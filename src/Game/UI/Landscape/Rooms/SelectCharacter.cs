using System.Collections.Generic;
using GameLogic;

namespace Brindlex.UI;

/// <summary>Who sits in a room, and what a player may do there: at one device, or with others online.</summary>
public abstract class SelectCharacter
{
    public abstract IReadOnlyList<PlayerSimpleData> Players { get; }

    /// <summary>All are ready, and it is this player's to begin.</summary>
    public abstract bool CanStart { get; }

    public abstract string RoomName { get; }

    public abstract GameDifficulty Difficulty { get; }

    /// <summary>This player chooses where the run goes and how hard it will be.</summary>
    public virtual bool LeadsOut => true;

    /// <summary>Where the run goes.</summary>
    public abstract int Chapter { get; }

    public virtual VoteType VoteType => VoteType.Together;

    /// <summary>The player at this device may change the agent there.</summary>
    public virtual bool IsControllable(int seat) => true;

    public abstract void Enter();

    /// <summary>Once per rendered frame.</summary>
    public virtual void Update()
    {
    }

    /// <returns>False when there is something else to take back first.</returns>
    public abstract bool Leave();

    public abstract void StepHero(int seat, int step);

    public abstract void ChangeDifficulty(GameDifficulty difficulty);

    public abstract void ChangeChapter(int chapter);

    public abstract void StartCoopGame();

    /// <summary>From the last agent on to the first, and back.</summary>
    protected static int StepFrom(int hero, int step) => (hero + step + GameLogic.GameManager.MAX_HERO_COUNT) % GameLogic.GameManager.MAX_HERO_COUNT;
}

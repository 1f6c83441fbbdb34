namespace Brindlex;

/// <summary>What online play has the player see, and what it asks of his screens. A program without a picture does none of it.</summary>
public interface IOnlineView
{
    /// <summary>A battle or the tutorial is on screen.</summary>
    bool IsInGame => true;

    /// <summary>Where the player is, for the log.</summary>
    string SceneName => "";

    /// <summary>A battle is about to start.</summary>
    void PrepareBattle() { }

    void ShowLoading(bool show) { }

    void PauseGame(bool pause) { }

    /// <summary>The connection is gone; it can be tried again, or left at that.</summary>
    void ShowLost(string text, bool canReconnect) { }

    void ShowReconnecting(string text) { }

    void HideLost() { }

    void ReturnToMainMenu() { }

    /// <summary>The player is back in the battle that stood still here. What his device had said last may never have come.</summary>
    void GoOn() { }

    /// <summary>Who walks through the hall leaves it: that is a battle too, and only one can be played.</summary>
    void LeaveHall() { }

    /// <summary>The computer has slept, or the window was put away for as long.</summary>
    void WakeUp() { }

    /// <summary>The battle that the player has dropped out of is over for him: it is paid as far as it had come.</summary>
    void LoseBattle() { }
}

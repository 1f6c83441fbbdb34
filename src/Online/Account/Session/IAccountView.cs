using System;
using purchase;

namespace Brindlex;

/// <summary>What the session with the servers has the player see. A program without a picture shows none of it.</summary>
public interface IAccountView
{
    /// <param name="staysThroughScenes">It is still there when another scene opens.</param>
    void ShowDialog(string text, Action confirmed = null, bool staysThroughScenes = false) { }

    /// <summary>A question that is better answered with no.</summary>
    void Ask(string text, Action<bool> answered) => answered(false);

    void ShowHint(string text) { }

    /// <summary>A request has failed: its error number's text.</summary>
    void ShowErrorHint(int errorNumber) { }

    /// <summary>The title may be left: the logic server is there.</summary>
    void SetCanStart() { }

    /// <summary>The login has ended without success; the player may try again.</summary>
    void EnableStartButton() { }

    void HideDisconnectPanel() { }

    /// <summary>Ends the program.</summary>
    void Quit() { }

    void ShowAccountLevel(int before, int now, GetItemInfo items) { }
}

using System;

namespace Brindlex;

/// <summary>The publisher's library, as narrow as the game sees it: calls by name on a thread of its own, whose results come on such a thread too.</summary>
public interface IQVEngineHelper
{
    /// <summary>Later, in the order of asking.</summary>
    void RunOnUiThread(Action action);

    /// <summary>Only there.</summary>
    /// <param name="arguments">Texts and dictionaries of texts; a call with a result has its <see cref="IQVSDKEngineCallback"/> last.</param>
    void Call(string method, params object[] arguments);

    /// <summary>What the library knows at once, on any thread; empty when it is nothing.</summary>
    string Query(string key);
}

/// <summary>Receives results, on a thread of the library. What touches the game goes on by <see cref="GlobalActionManager"/>.</summary>
public interface IQVSDKEngineCallback
{
    void onQVSDKResult(int requestCode, int resultCode, string resultData);

    /// <summary>Results whose request has a name and no number.</summary>
    void onQVSDKResult(string requestCode, int resultCode, string resultData)
    {
    }
}

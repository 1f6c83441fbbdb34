using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Texts that go by themselves, when they have been read: their tween "Hide" waits for that.</summary>
internal static class PassingText
{
    /// <param name="lookUp">Seconds until somebody has looked up.</param>
    public static void Play(GameObject obj, string text, float lookUp = 1.5f)
    {
        foreach (var component in obj.Components)
        {
            if (component is TweenAnimation { Id: "Hide" } hide)
            {
                hide.Delay = lookUp + SecondsToRead(text);
            }
        }

        Tween.RestartAll(obj);
    }

    /// <summary>A Chinese or Japanese sign says as much as two letters.</summary>
    private static float SecondsToRead(string text)
    {
        var letters = 0;
        foreach (var sign in text ?? "")
        {
            letters += sign < '\u2e80' ? 1 : 2;
        }

        return letters / 20f;
    }
}

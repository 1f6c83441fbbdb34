namespace GameLogic;

/// <summary>Finds visible text by key.</summary>
public interface ITextLookup
{
    string Language { get; }

    string Get(string key);

    string GetByLanguage(string key, string language);
}

/// <summary>Visible text by key, in the player's language.</summary>
public static class Localization
{
    public static string Get(string key) => Services.Text.Get(key);

    public static string GetByLanguage(string key, string language) => Services.Text.GetByLanguage(key, language);
}

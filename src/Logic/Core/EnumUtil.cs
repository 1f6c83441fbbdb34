namespace GameLogic;

/// <summary>A word for an enumeration value, as scene and node names use it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DescriptionExAttribute(string description) : Attribute
{
    public string Description { get; } = description;
}

/// <summary>Texts of enumeration values, and the difficulty words in the names of scenes and nodes.</summary>
public static class EnumUtil
{
    private static readonly OrderedDictionary<string, int> enumDic =
        EnumToDictionary(typeof(GameDifficulty), static value => GetDescription(value, true));

    /// <summary>The value's description; without one its name, if asked for; null when the enumeration has no such value.</summary>
    public static string GetDescription(Enum value, bool nameInstead)
    {
        var name = Enum.GetName(value.GetType(), value);
        if (name == null)
        {
            return null;
        }

        var attribute = (DescriptionExAttribute)Attribute.GetCustomAttribute(value.GetType().GetField(name), typeof(DescriptionExAttribute));
        return attribute?.Description ?? (nameInstead ? name : null);
    }

    /// <summary>The values' numbers by text, in numeric order.</summary>
    public static OrderedDictionary<string, int> EnumToDictionary(Type enumType, Func<Enum, string> getText)
    {
        if (!enumType.IsEnum)
        {
            throw new ArgumentException("传入的参数必须是枚举类型！", nameof(enumType));
        }

        var texts = new OrderedDictionary<string, int>();
        foreach (Enum value in Enum.GetValues(enumType))
        {
            texts.Add(getText(value), Convert.ToInt32(value));
        }

        return texts;
    }

    /// <summary>The first difficulty whose word the name contains.</summary>
    public static GameDifficulty GetGameDifficulty(string nodeName)
    {
        foreach (var (word, difficulty) in enumDic)
        {
            if (nodeName.Contains(word, StringComparison.Ordinal))
            {
                return (GameDifficulty)difficulty;
            }
        }

        return GameDifficulty.DifficultyNone;
    }

    /// <summary>The scene name with its difficulty word exchanged; unchanged when it has none.</summary>
    public static string ReplaceGameDifficulty(string sceneName, GameDifficulty difficulty)
    {
        string oldWord = null;
        string newWord = null;
        foreach (var (word, value) in enumDic)
        {
            newWord = value == (int)difficulty ? word : newWord;
            oldWord = sceneName.Contains(word, StringComparison.Ordinal) ? word : oldWord;
        }

        return oldWord == null || newWord == null ? sceneName : sceneName.Replace(oldWord, newWord, StringComparison.Ordinal);
    }
}

namespace GameLogic;

/// <summary>A record with a name and a description of its own, and more texts for some kinds. The compiler refuses one without them.</summary>
public interface IHasTexts
{
    string LocalizationCategory { get; }

    /// <summary>The name, the description, and what the kind adds where a record has it.</summary>
    string[] LocalizationKeys { get; }
}

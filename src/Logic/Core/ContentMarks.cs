namespace GameLogic;

/// <summary>The number of a named layer; content gives the name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class LayerAttribute : Attribute;

/// <summary>The default surprises, so the content compiler warns when the field is left out.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SetItAttribute(string why) : Attribute
{
    public string Why { get; } = why;

    /// <summary>Warns only where this other field is given.</summary>
    public string With { get; init; }
}

/// <summary>Names a picture; the content compiler warns while there is none of that name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class PictureAttribute : Attribute;

/// <summary>Names a sound event; the content compiler warns while there is none of that name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SoundAttribute : Attribute;

/// <summary>The field names templates of displays, which are loaded before they are due.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DisplayTemplateAttribute : Attribute;

using System;

namespace Tables.Generator;

/// <summary>What one annotated class turns into. Plain texts, so that an unchanged class is not written again.</summary>
/// <param name="listEntry">What the list of all of its kind says of it; none for a record that is in no list.</param>
internal readonly struct GeneratedSource(string file, string source, string listEntry = "") : IEquatable<GeneratedSource>
{
    public string File { get; } = file;

    public string Source { get; } = source;

    public string ListEntry { get; } = listEntry;

    public bool Equals(GeneratedSource other) => File == other.File && Source == other.Source && ListEntry == other.ListEntry;

    public override bool Equals(object other) => other is GeneratedSource source && Equals(source);

    public override int GetHashCode() => Source.GetHashCode();
}

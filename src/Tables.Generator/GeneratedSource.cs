using System;

namespace Tables.Generator;

/// <summary>What one annotated class turns into. Plain texts, so that an unchanged class is not written again.</summary>
internal readonly struct GeneratedSource(string file, string source, string catalogEntry) : IEquatable<GeneratedSource>
{
    public string File { get; } = file;

    public string Source { get; } = source;

    public string CatalogEntry { get; } = catalogEntry;

    public bool Equals(GeneratedSource other) => File == other.File && Source == other.Source && CatalogEntry == other.CatalogEntry;

    public override bool Equals(object other) => other is GeneratedSource source && Equals(source);

    public override int GetHashCode() => Source.GetHashCode();
}

namespace Gravenmoor.Servers;

internal static class Kept
{
    public const string Shelf = "services";
}

/// <summary>What a service remembers as a whole.</summary>
internal sealed class Kept<T> where T : class, new()
{
    private readonly Shelf<T> shelf;

    public Kept(RecordStore records, string name)
    {
        shelf = new Shelf<T>(records, Kept.Shelf);
        Value = shelf.Open(name);
    }

    public T Value { get; }

    public void Save() => shelf.Save();
}

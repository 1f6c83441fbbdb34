namespace Gravenmoor.Servers;

/// <summary>What a service remembers as a whole.</summary>
internal sealed class Kept<T> where T : class, new()
{
    private const string place = "services";

    private readonly Shelf<T> shelf;
    private readonly string name;

    public Kept(RecordStore records, string name)
    {
        this.name = name;
        shelf = new Shelf<T>(records, place, mostBytes: Limits.LongestRecord);
        Value = shelf.Open(name);
    }

    public T Value { get; private set; }

    /// <exception cref="ServiceException">There is no room for it; all is as it was saved before.</exception>
    public void Save()
    {
        try
        {
            shelf.Save();
        }
        catch (ServiceException)
        {
            shelf.Release();
            Value = shelf.Open(name);
            throw;
        }
    }
}

namespace GameLogic;

/// <summary>Named values of a checkpoint, as buffs and affixes keep them.</summary>
public static class SavedValues
{
    /// <summary>Takes a value over; it stays as it is when none of that name and kind was saved.</summary>
    public static void Read<T>(this Dictionary<string, object> saved, string key, ref T value)
    {
        if (saved != null && saved.TryGetValue(key, out var found) && found is T kept)
        {
            value = kept;
        }
    }
}

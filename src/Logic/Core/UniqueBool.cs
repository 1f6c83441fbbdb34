namespace GameLogic;

/// <summary>A flag that many owners raise and lower, each under its own key, without knowing of each other.</summary>
/// <remarks>Changed in place: keep it in a field, never behind a copying property.</remarks>
public struct UniqueBool
{
    public event Action<bool> onValueChange;

    private HashSet<string> keys;
    private bool disable;

    public static UniqueBool Default => new() { keys = [] };

    public bool IsEnable
    {
        readonly get => !disable;
        set => disable = !value;
    }

    public readonly bool IsTrue => !disable && keys is { Count: > 0 };

    public void SetValue(string key, bool value)
    {
        keys ??= [];
        var before = keys.Count > 0;
        if (value)
        {
            keys.Add(key);
        }
        else
        {
            keys.Remove(key);
        }

        var after = keys.Count > 0;
        if (before != after)
        {
            onValueChange?.Invoke(after);
        }
    }
}

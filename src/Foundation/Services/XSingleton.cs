namespace Common;

/// <summary>One shared instance of a plain class, made on first use. Main thread only.</summary>
public abstract class XSingleton<T> where T : class, new()
{
    private static T? this_obj;

    public static T me
    {
        get => this_obj ??= new T();
        set => this_obj = value;
    }

    public static void CreateInstance() => this_obj ??= new T();

    public static void ReleaseInstance() => this_obj = null;
}

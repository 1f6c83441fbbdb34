namespace Gravenmoor.Engine;

public static class Sound
{
    internal static void Close()
    {
    }
}

/*
 * Holds two static methods with empty bodies; calling them changes nothing.
 */
namespace Gravenmoor.Engine;

internal static class Tweens
{
    public static void Run()
    {
    }

    public static void Clear()
    {
    }
}

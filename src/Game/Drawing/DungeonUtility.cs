/*
 * Hands the given object straight on to the engine's Destroy.
 */
using Gravenmoor.Engine;

namespace Brindlex;

public static class DungeonUtility
{
    public static void DestoryObject(GameObject obj) => GameObject.Destroy(obj);
}

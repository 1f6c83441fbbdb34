using System.Globalization;

namespace GameLogic;

/// <summary>
/// What the names of rooms say: "Build_CaveFL01_s02_Crossing_Challenge" is a room of floor 01, two rooms long, and a
/// challenge. On a floor the second copy of a room has the key "...|1".
/// </summary>
public partial class RoomFlowCommon
{
    public const string ScenePrefix = "Build_";

    /// <summary>By the end of the name. Where one ending holds another, the longer one comes first.</summary>
    private static readonly ESpawnerDataType[] kinds =
    [
        ESpawnerDataType.Boss, ESpawnerDataType.Misc, ESpawnerDataType.Drifter, ESpawnerDataType.ItemStock, ESpawnerDataType.WeaponStock,
        ESpawnerDataType.BlackMarket, ESpawnerDataType.DiamondHeart, ESpawnerDataType.CoinHeist, ESpawnerDataType.BombStock,
        ESpawnerDataType.AddChest, ESpawnerDataType.AddArcade, ESpawnerDataType.AddPortal, ESpawnerDataType.PortalChest,
        ESpawnerDataType.PortalChallenge, ESpawnerDataType.Chest, ESpawnerDataType.Shop, ESpawnerDataType.Relic, ESpawnerDataType.Rift,
        ESpawnerDataType.Arcade, ESpawnerDataType.EggBonfire, ESpawnerDataType.EggBoomer, ESpawnerDataType.Pandora,
        ESpawnerDataType.Starter, ESpawnerDataType.Portal,
    ];

    /// <param name="name">As its file in content/rooms is called.</param>
    public static bool HasRoom(string name) => SceneManager.HasScene(ScenePrefix + name);

    /// <summary>One can be in it: a floor's main scene only tells how the floor is made.</summary>
    public static bool IsRoom(string name) => HasRoom(name) && !name.Contains("RandomScene");

    /// <summary>The authored room behind a key.</summary>
    public static string GetSceneOrginName(string sceneKeyName) => sceneKeyName.Split('|')[0];

    /// <summary>The floor that a main scene is for, 0 when its name does not say.</summary>
    public static int GetFloorBySceneName(string mainSceneName)
    {
        if (string.IsNullOrEmpty(mainSceneName))
        {
            return 0;
        }

        var part = Part(mainSceneName, 1);
        if (part.Length <= 2)
        {
            Log.Error("mainSceneName too short " + mainSceneName);
            return 0;
        }

        return ParseInt(part[^2..]) ?? 0;
    }

    /// <summary>The floor that a room is for, 1 when its name does not say.</summary>
    public static int GetSceneFloor(Scene scene) => Part(scene.sceneData.scenename, 1) is { Length: >= 2 } part ? ParseInt(part[^2..]) ?? 1 : 1;

    /// <summary>In rooms, 0 when the name does not say; decides which battle groups fit.</summary>
    public static int GetRoomLength(string sceneName) => Part(GetSceneOrginName(sceneName), 2) is { Length: > 1 } part ? ParseInt(part[1..]) ?? 0 : 0;

    public static ESpawnerDataType GetSpawnerDataType(string sceneName)
    {
        foreach (var kind in kinds)
        {
            if (sceneName.EndsWith(kind.ToString(), StringComparison.OrdinalIgnoreCase))
            {
                return kind;
            }
        }

        return ESpawnerDataType.Challenge;
    }

    private static string Part(string name, int index) => name.Split('_') is { } parts && parts.Length > index ? parts[index] : "";

    private static int? ParseInt(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;
}

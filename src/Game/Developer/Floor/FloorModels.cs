using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The rules of a floor as a walk through it: "--window floor", or "--window floor/ID" for other rules than the first.</summary>
public static class FloorModels
{
    private static readonly Vector2 roomSize = new(4.6f, 2.4f);

    public static bool TryOpen(string name)
    {
        if (name.Split('/') is not ["floor", .. var id])
        {
            return false;
        }

        ContentDatabases.LoadContent();
        if (id is [var text])
        {
            if (!int.TryParse(text, out var rules) || SceneFlowDatabase.Instance.Get(rules) == null)
            {
                return false;
            }

            RoomFlowBHTree.Rules = rules;
        }

        var view = new GameObject("floor");
        Camera.Main = view.AddComponent<Camera>();
        Camera.Main.OrthographicSize = 14;
        Camera.Main.Background = Palette.Deep;
        var watcher = new GameObject("watcher").AddComponent<RoomFlowBHTreeWatcher>();
        watcher.player = view.Transform;
        watcher.info = AddText(view.Transform, new Vector2(0, -9), 24);
        view.AddComponent<RoomFlowBHTreeMono>();
        return true;
    }

    private const float FallenAway = 4;

    public static GameObject AddRoom(Vector2 place, string kind, string scene)
    {
        var room = AddBox("room", place, roomSize, Palette.Dusk, 1);
        AddText(room.Transform, new Vector2(0, 0.4f), 48).Text = kind;
        AddText(room.Transform, new Vector2(0, -0.4f), 22).Text = scene;
        return room;
    }

    public static GameObject AddWay(Vector2 place, bool isSide) =>
        AddBox("way", place, isSide ? new Vector2(0.6f, 0.4f) : new Vector2(0.4f, 0.7f), Palette.Marigold, 0);

    /// <summary>Lets it fall out of the picture.</summary>
    public static void Drop(GameObject model)
    {
        model.AddComponent<RigidBody2D>();
        GameObject.Destroy(model, FallenAway);
    }

    private static GameObject AddBox(string name, Vector2 place, Vector2 size, Color color, int order)
    {
        var obj = new GameObject(name);
        obj.Transform.Position = new Vector3(place, 0);
        var box = obj.AddComponent<AreaRenderer>();
        box.Size = size;
        box.Fill = color;
        box.SortingOrder = order;
        return obj;
    }

    private static TextMesh AddText(Transform parent, Vector2 place, float size)
    {
        var obj = new GameObject("text", parent);
        obj.Transform.LocalPosition = new Vector3(place, 0);
        var text = obj.AddComponent<TextMesh>();
        text.FontSize = size;
        text.SortingOrder = 2;
        return text;
    }
}

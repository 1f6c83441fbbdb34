using System;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>All kinds of monsters side by side: "--window monsters", or some of them by their ids: "--window monsters/1000-1999".</summary>
public static class MonsterSheet
{
    private const string Name = "monsters";
    private const int Columns = 4;
    private const int Front = 6;

    /// <summary>Kings are drawn smaller, to fit in.</summary>
    private const float KingSize = 0.45f;

    private static readonly Vector2 first = new(-2.95f, 5.7f);
    private static readonly Vector2 step = new(1.95f, -1.7f);

    public static bool TryOpen(string name)
    {
        var words = name.Split('/', '-');
        if (words[0] != Name || !Array.TrueForAll(words[1..], static word => int.TryParse(word, out _)))
        {
            return false;
        }

        var (from, to) = words is [_, var low, var high] ? (int.Parse(low), int.Parse(high)) : (0, int.MaxValue);
        ContentDatabases.LoadContent();
        var view = new GameObject("showcase").AddComponent<Camera>();
        view.OrthographicSize = 7.1f;
        view.Background = Color.Hex("#4A3A63");
        Camera.Main = view;
        var count = 0;
        foreach (var (id, row) in MonsterDatabase.Instance.objects)
        {
            if (id >= from && id <= to)
            {
                Show(row, first + step * new Vector2(count % Columns, count / Columns));
                count++;
            }
        }

        return true;
    }

    private static void Show(MonsterData row, Vector2 place)
    {
        AddFigure(row, place);
        var label = new GameObject("name").AddComponent<TextMesh>();
        label.GameObject.Transform.Position = new Vector3(place - new Vector2(0, 0.28f), 0);
        label.FontSize = 20;
        label.Text = $"{row.DataId} {row.LocalizedName()}";
    }

    /// <summary>The look of a monster, which stands there and breathes.</summary>
    public static GameObject AddFigure(MonsterData row, Vector2 place)
    {
        var manager = PrefabDataManager.Instance;
        var template = manager.GetPrefaData(manager.GetPrefaDataHashCodeByPath(row.path));
        var original = Templates.Load(template.displayObjPath).GetComponentInChildren<SkeletonAnimation>(true);
        var obj = new GameObject(row.identifyName);
        obj.Transform.Position = new Vector3(place, 0);
        obj.Transform.LocalScale = original.Transform.LocalScale * (row.IsKing ? KingSize : 1);
        var figure = obj.AddComponent<SkeletonAnimation>();
        figure.Data = original.Data;
        figure.InitialSkinName = original.InitialSkinName;
        figure.Loop = true;
        figure.AnimationName = figure.Data.GetAnimation8DirByName("idle")[Front].aniName;
        return obj;
    }
}

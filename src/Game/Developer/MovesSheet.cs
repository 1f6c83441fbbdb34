using System;
using System.Linq;
using System.Numerics;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>
/// Every animation of a skeleton as a row of moments: "--window moves/gnawer". "--window moves/player/up/12/role_01/sword" turns it,
/// leaves out the first twelve, dresses it and puts a weapon into its hand.
/// </summary>
public static class MovesSheet
{
    private const int Moments = 10;
    private const int MostRows = 12;
    private const float Cell = 1.1f;
    private const float HalfWidth = Moments * Cell / 2;

    public static bool TryOpen(string path)
    {
        if (path.Split('/') is not ["moves", var skeleton, .. var words] || !Resources.Exists("Skeletons/" + skeleton)
            || !Enum.TryParse(words.ElementAtOrDefault(0) ?? "Down", true, out FaceDirection facing) || !Enum.IsDefined(facing)
            || !int.TryParse(words.ElementAtOrDefault(1) ?? "0", out var skipped))
        {
            return false;
        }

        var data = SkeletonData.Load(skeleton);
        var view = new GameObject("showcase").AddComponent<Camera>();
        view.OrthographicSize = HalfWidth * App.Height / App.Width;
        view.Background = Color.Hex("#4A3A63");
        Camera.Main = view;
        var y = view.OrthographicSize - Cell;
        foreach (var name in data.GetAnimationCollectionNames().Skip(skipped).Take(MostRows))
        {
            var item = data.GetAnimation8DirByName(name)[(int)facing];
            for (var i = 0; i < Moments; i++)
            {
                var figure = AddFigure(data, item, new Vector2((i + 0.5f) * Cell - HalfWidth, y), words.ElementAtOrDefault(2), words.ElementAtOrDefault(3));
                figure.Advance(data.FindAnimation(item.aniName).Duration * i / (Moments - 1));
                figure.timeScale = 0;
            }

            var label = new GameObject("name").AddComponent<TextMesh>();
            label.Transform.Position = new Vector3(0, y - 0.15f, 0);
            label.FontSize = 20;
            label.Text = name;
            y -= Cell;
        }

        return true;
    }

    private static SkeletonAnimation AddFigure(SkeletonData data, BXAnimationDataItem item, Vector2 place, string skin, string weapon)
    {
        var figure = new GameObject(data.Name).AddComponent<SkeletonAnimation>();
        figure.Transform.Position = new Vector3(place, place.Y);
        figure.Data = data;
        figure.InitialSkinName = skin ?? "";
        if (weapon != null)
        {
            var look = LookAtlas.Load($"SpineManualData/Weapon/{weapon}_Atlas");
            figure.ChangeDisplay("weapon", look, weapon + "/", Color.White, null, AttachReplaceType.Weapon);
            figure.ChangeDisplay("shield", look, weapon + "/", Color.White, null, AttachReplaceType.Weapon);
        }

        figure.Loop = false;
        figure.AnimationName = item.aniName;
        figure.Skeleton.FlipX = item.flipX;
        return figure;
    }
}

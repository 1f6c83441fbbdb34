/*
 * Fills a headless engine with a camera, 500 sprites and 60 skeletons, and measures App.Step on
 * them. Setup runs the scene for 100 frames first, so that Frame starts from a scene already in
 * motion. Drift moves the sprites and sets their sorting order every frame, while the skeletons
 * stay in place and only play their animation. Report prints the batch count that the last frame
 * left in RenderScene.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Gravenmoor.Engine;

namespace Gravenmoor.Bench;

/// <summary>
/// A frame of a busy fight without the graphics driver: 500 objects with sprites that move, and 60 skeletons. At most 2 ms,
/// no allocation and 80 draw calls.
/// </summary>
[MemoryDiagnoser]
public class EngineFrameBench
{
    private static readonly string[] pictures = ["props/jar_blue", "props/chest_a", "effects/smoke", "effects/glow", "weapons/sword", "icons/heart"];

    [GlobalSetup]
    public void Setup()
    {
        App.Headless();
        new GameObject("camera").AddComponent<Camera>();
        for (var i = 0; i < 500; i++)
        {
            var obj = new GameObject("sprite");
            // The integer division comes first, so this is a grid of 25 columns and 20 rows:
            // object 27 stands in column 2 of row 1, at x -3.2 and y -5.4.
            obj.Transform.LocalPosition = new Vector3(i % 25 * 0.3f - 3.8f, i / 25 * 0.6f - 6, 0);
            obj.AddComponent<SortingGroup>().SortingLayer = "Character";
            obj.AddComponent<SpriteRenderer>().Sprite = Sprites.Find(pictures[i % pictures.Length]) ?? Sprites.Get("effects/spark");
            obj.AddComponent<Drift>();
        }

        for (var i = 0; i < 60; i++)
        {
            var obj = new GameObject("skeleton");
            obj.Transform.LocalPosition = new Vector3(i % 8 - 3.5f, i / 8 * 1.5f - 6, 0);
            obj.AddComponent<SortingGroup>().SortingLayer = "Character";
            var skeleton = obj.AddComponent<SkeletonAnimation>();
            skeleton.Data = SkeletonData.Load(i % 2 == 0 ? "gnawer" : "player");
            skeleton.AnimationName = skeleton.Data.GetAnimation8DirByName("move")[0].aniName;
            skeleton.Loop = true;
        }

        // The first frames fill what later ones use again.
        for (var i = 0; i < 100; i++)
        {
            App.Step();
        }
    }

    [Benchmark]
    public int Frame()
    {
        App.Step();
        return RenderScene.Batches;
    }

    [GlobalCleanup]
    public void Report() => System.Console.WriteLine($"// draw calls: {RenderScene.Batches}");

    private sealed class Drift : Component
    {
        private SortingGroup group;

        protected override void Awake() => group = GetComponent<SortingGroup>();

        protected override void Update()
        {
            var place = Transform.LocalPosition;
            // X grows for 60 frames and shrinks for the next 60, so a sprite swings by about 0.6
            // units and does not wander off during a long run.
            Transform.LocalPosition = place with { X = place.X + (GameTime.Frame % 120 < 60 ? 0.01f : -0.01f) };
            // The lower an object stands, the higher its order: y -6 gives 600, y 3 gives -300.
            group.SortingOrder = -(int)(place.Y * 100);
        }
    }
}

/*
 * Shows skeleton animations in a window, for looking at rather than measuring. Run splits the
 * command line into the leading words and the switches of the game, then has App.Run call Show,
 * which picks Sheet or Strip. Both create a camera and a grid of figures through AddCamera and
 * AddFigure, and write the names over it in an App.Overlay handler. Figures are placed in world
 * units but names in pixels, so both calculations must follow the same cell size.
 */
using System;
using System.CommandLine;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using Common;
using Gravenmoor.Engine;
using Raylib_cs;
using Color = Gravenmoor.Engine.Color;

/// <summary>
/// Pictures of skeletons for the eye of whoever animates them:
/// gallery SKELETON FACING [SKIN] [WEAPON] [FIRST] [COUNT] shows every animation as a row of moments. Add the switches of the
/// game, such as --shot FILE@FRAME. gallery all shows everything alive on one sheet.
/// </summary>
public static class SkeletonGallery
{
    private const int Moments = 10;
    private const float Cell = 1.1f;

    public static void Run(string[] args)
    {
        Resources.Source = new FolderResources(Path.GetFullPath("out/content"));
        var switches = new AppSwitches();
        // The skeleton, facing and other words are not declared to the parser, so it has to let
        // unmatched tokens pass.
        var command = new Command("gallery") { TreatUnmatchedTokensAsErrors = false };
        switches.AddTo(command);
        var options = switches.Read(command.Parse(args));
        options.FixedDelta = 1 / 60f;
        // Words end at the first switch, so a skin or weapon written after one is not seen. The
        // first word is the command's own name, which is why Show starts reading at index 1.
        var words = args.TakeWhile(word => !word.StartsWith("--", StringComparison.Ordinal)).ToArray();
        App.Run(options, () => Show(words));
    }

    private static void Show(string[] words)
    {
        if (words[1] == "all")
        {
            Sheet();
        }
        else
        {
            Strip(words);
        }
    }

    /// <summary>Every collection of every skeleton in a cell of its own, repeating.</summary>
    private static void Sheet()
    {
        const int columns = 16;
        string[] weapons = ["spark_gun", "whip", "maul", "orbs", "saw", "sword", "shield_set", "mortar"];
        string[] skeletons = ["player", "gnawer", "spitter", "rammer", "fusebug", "warden", "shardwing", "knell", "old_kiln", "loot", "shot_ours", "shot_theirs", "bomb", "chest", "door", "fx_explosion", "fx_hit", "fx_puff", "fx_shatter", "fx_slash", "fx_muzzle", "fx_slam", "fx_heal", "fx_poison", "fx_burn", "fx_freeze", "fx_shock", "fx_shield", "fx_lock_small", "fx_zone_small"];
        var cells = skeletons.SelectMany(name => SkeletonData.Load(name).GetAnimationCollectionNames().Select(set => (Data: SkeletonData.Load(name), Set: set))).ToArray();
        var camera = AddCamera(0);
        var width = App.Width / (float)columns;
        // A cell is 1.45 units wide and high. At 1600 x 900 a column takes 100 pixels, so 9 cells
        // fit in the height, which are 13.05 units, and half of that is 6.525.
        camera.OrthographicSize = App.Height / width * 1.45f / 2;
        App.Overlay += _ =>
        {
            for (var i = 0; i < cells.Length; i++)
            {
                Raylib.DrawText(cells[i].Set, (int)(i % columns * width) + 6, (int)(i / columns * width) + 4, 10, Raylib_cs.Color.White);
            }
        };
        for (var i = 0; i < cells.Length; i++)
        {
            var (data, set) = cells[i];
            // The choices below depend on the position in the whole list of cells, so adding a
            // skeleton or collection shifts the facing, skin and weapon of those after it.
            var facing = data.Id == 1 && i % 3 == 1 ? 6 : i % 4 == 3 ? 4 : 0;
            // x is the middle of the column, and the figure's origin lies 0.82 of a cell below the
            // cell's top edge. Effects are raised by 0.4 units.
            var at = new Vector2((i % columns + 0.5f - columns / 2f) * 1.45f, camera.OrthographicSize - (i / columns + 0.82f) * 1.45f + (data.Name[..2] == "fx" ? 0.4f : 0));
            var ghost = set.StartsWith("ghost", StringComparison.Ordinal);
            var skin = data.Id != 1 ? null : ghost ? "role_01_ghost" : $"role_0{i % 5 + 1}";
            // Only the skeleton with Id 1 carries a weapon, and not as a ghost. Cutting and firing
            // sets get a weapon that suits them; the rest take turns through the list.
            var weapon = data.Id != 1 || ghost ? null : set.StartsWith("cut", StringComparison.Ordinal) ? "sword" : set.StartsWith("fire", StringComparison.Ordinal) ? "spark_gun" : weapons[i % weapons.Length];
            var figure = AddFigure(data, at, data.GetAnimation8DirByName(set)[facing], skin, weapon);
            figure.State.GetCurrent(0).Loop = true;
            figure.Player.Rim = data.Id == 1 && i % 7 == 0;
            figure.Transform.LocalScale = new Vector2(data.Name switch { "door" => 0.62f, "old_kiln" => 0.42f, "fx_explosion" => 0.5f, _ => 1 });
        }
    }

    private static void Strip(string[] words)
    {
        var data = SkeletonData.Load(words[1]);
        var facing = Number(words, 2, 0);
        var first = Number(words, 5, 0);
        var names = data.GetAnimationCollectionNames().Skip(first).Take(Number(words, 6, 100)).ToArray();
        var pad = data.Name.StartsWith("fx_", StringComparison.Ordinal) ? 0.5f : 0;
        // Makes the chosen rows fill the height, counting 100 pixels to a unit at zoom 1. With 20
        // rows in 1100 pixels the zoom is 0.5 and the camera sees 22 units, which is 20 times
        // Cell.
        var zoom = App.Height / (names.Length * Cell * 100);
        var camera = AddCamera(App.Height / 100f / zoom / 2);
        var top = camera.OrthographicSize - Cell + 0.12f;
        for (var row = 0; row < names.Length; row++)
        {
            var item = data.GetAnimation8DirByName(names[row])[facing];
            var duration = data.FindAnimation(item.aniName).Duration;
            for (var i = 0; i < Moments; i++)
            {
                var at = new Vector2(-App.Width / 200f / zoom + 0.75f + i * Cell, top - row * Cell + pad);
                var figure = AddFigure(data, at, item, words.ElementAtOrDefault(3), words.ElementAtOrDefault(4));
                // The first column shows the start and the last the very end: 0.9 seconds are
                // shown in steps of 0.1. The time scale of 0 then holds the pose.
                figure.Advance(duration * i / (Moments - 1));
                figure.timeScale = 0;
                figure.Transform.LocalScale = new Vector2(data.Name == "old_kiln" ? 0.42f : 1);
            }
        }

        App.Overlay += _ =>
        {
            for (var row = 0; row < names.Length; row++)
            {
                Raylib.DrawText(names[row], 4, (int)((row + 0.6f) * Cell * 100 * zoom), 14, Raylib_cs.Color.White);
            }
        };
    }

    /// <summary>
    /// A missing word gives the usual value, but one that is not a whole number throws. Words count
    /// by position, so FIRST can only be given together with SKIN and WEAPON.
    /// </summary>
    private static int Number(string[] words, int index, int usual) =>
        index < words.Length ? int.Parse(words[index], CultureInfo.InvariantCulture) : usual;

    private static Camera AddCamera(float halfHeight)
    {
        var camera = new GameObject("camera").AddComponent<Camera>();
        camera.OrthographicSize = halfHeight;
        camera.Background = Color.Hex("#54488A");
        return camera;
    }

    private static SkeletonAnimation AddFigure(SkeletonData data, Vector2 at, BXAnimationDataItem item, string skin, string weapon)
    {
        var figure = new GameObject(data.Name).AddComponent<SkeletonAnimation>();
        figure.Transform.LocalPosition = new Vector3(at, at.Y);
        figure.Data = data;
        figure.InitialSkinName = skin ?? "";
        if (!string.IsNullOrEmpty(weapon))
        {
            var look = LookAtlas.Load($"SpineManualData/Weapon/{weapon}_Atlas");
            // Both slots take their pictures from the atlas of the one weapon, so that a set with
            // a shield shows both parts.
            figure.ChangeDisplay("weapon", look, weapon + "/", Color.White, null, AttachReplaceType.Weapon);
            figure.ChangeDisplay("shield", look, weapon + "/", Color.White, null, AttachReplaceType.Weapon);
        }

        // Strip needs an animation that stops at its end; Sheet switches repeating on afterwards.
        figure.Loop = false;
        figure.AnimationName = item.aniName;
        figure.Skeleton.FlipX = item.flipX;
        return figure;
    }
}

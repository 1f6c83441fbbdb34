/*
 * Turns the written view of a room into a tree of game objects. Build reads the view, makes an
 * inactive root with a DungeonRoom on it, hangs the dark, the tiles, props and lights below it,
 * draws the minimap apart from it, and only then switches the root on. On the "Floor" layer the
 * order of drawing is fixed by numbers: the dark at -2, the surroundings at -1, tiles from 0, flat
 * props at 10, glows at 11 and the tops from 12. AreaRenderer draws the boxes of the minimap, and
 * Flicker moves the scale of lights that burn unsteadily.
 */
using System;
using System.Linq;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Builds the objects of a room from its written view: tiles, things on the floor, lights, and its shape for the minimap.</summary>
public static class RoomBuilder
{
    /// <summary>
    /// A prop of four pictures goes round in half a second.
    /// </summary>
    private const float PropPicturesPerSecond = 8;

    // On the tiles of the floor, and below the doors.
    private const int FlatOrder = 10;
    private const int LightOrder = 11;
    /// <summary>
    /// The first of the tops, with each further layer one higher. The layers of the floor count up
    /// from 0 in the same way, so ten of them fit before they reach FlatOrder.
    /// </summary>
    private const int TopsOrder = 12;

    /// <summary>Radius of the glow sprite in units.</summary>
    private const float GlowRadius = 1.2f;

    /// <summary>What lies round a light is lit further than its glow is seen.</summary>
    private const float LightReach = 1.8f;
    private const float LightStrength = 0.35f;

    /// <summary>So much of the side walls is seen that whoever stands at them is whole.</summary>
    private const float SideWall = 0.45f;

    private const float MapOutline = 0.45f;

    public static DungeonRoom Build(string sceneName)
    {
        var view = RoomView.Read(Common.Resources.ReadBytes(RoomView.Root + sceneName));
        var room = new GameObject(sceneName);

        // The room finds its place in the simulation once it is whole.
        room.SetActive(false);
        var dungeonRoom = room.AddComponent<DungeonRoom>();
        // Has to be set before AddMiniMap, which takes both the theme and the name of the map from
        // it.
        dungeonRoom.OriginName = sceneName;
        dungeonRoom.Sight = SightOf(view);
        AddSurroundings(room.Transform, sceneName, view);
        AddTiles(room.Transform, view, view.Layers, 0);
        AddTiles(room.Transform, view, view.Tops, TopsOrder);
        foreach (var prop in view.Props)
        {
            AddProp(room.Transform, prop);
        }

        foreach (var light in view.Lights)
        {
            AddLight(room.Transform, light);
        }

        AddMiniMap(dungeonRoom, view);
        room.SetActive(true);
        return dungeonRoom;
    }

    private static Rect SightOf(RoomView view)
    {
        // Aggregate has no starting value, so a view without any floor area throws here.
        var floor = view.Floor.Select(static area => new Rect(area.X, area.Y, area.Width, area.Height)).Aggregate(static (all, area) => all.Union(area));
        // Wider by SideWall on both sides and higher by one cell at the top: a floor of 10 by 6
        // with cells of 1 gives 10.9 by 7.
        return new Rect(floor.X - SideWall, floor.Y, floor.Width + 2 * SideWall, floor.Height + view.CellSize);
    }

    /// <summary>The dark around a room goes on to the edge of a wide window.</summary>
    private static void AddSurroundings(Transform room, string name, RoomView view)
    {
        var ground = Child(room, "dark", -Surroundings.Reach, Surroundings.Reach);
        // From the corner at (-40, 40) a scale of 80 covers Reach to each side, for a picture of
        // one unit that extends right and down from its origin.
        ground.Transform.LocalScale = new Vector2(2 * Surroundings.Reach);
        var dark = ground.AddComponent<SpriteRenderer>();
        dark.Sprite = Sprites.Get($"tiles/{view.Theme}/wall_top");
        dark.SortingLayer = "Floor";
        dark.SortingOrder = -2;
        var surroundings = Child(room, "surroundings", 0, 0).AddComponent<Surroundings>();
        surroundings.SortingLayer = "Floor";
        surroundings.SortingOrder = -1;
        surroundings.Fill(name, view);
    }

    private static void AddTiles(Transform room, RoomView view, int[][] layers, int order)
    {
        var sprites = view.TileSet.Select(Sprites.Get).ToList();
        for (var i = 0; i < layers.Length; i++)
        {
            // One tilemap for each layer, moved by half the room's size so that the middle of the
            // grid lies on the room's origin.
            var map = Child(room, "tiles", -view.Width / 2, -view.Height / 2).AddComponent<Tilemap>();
            map.SortingLayer = "Floor";
            map.SortingOrder = order + i;
            map.TileSet = sprites;
            map.CellSize = new Vector2(view.CellSize);
            map.SetBounds(0, 0, view.Columns - 1, view.Rows - 1);
            for (var cell = 0; cell < layers[i].Length; cell++)
            {
                // A negative number leaves the cell empty; the others are places in the tile set.
                if (layers[i][cell] >= 0)
                {
                    // Cells are written row after row: with 20 columns, cell 45 is column 5 of row
                    // 2.
                    map.SetTile(cell % view.Columns, cell / view.Columns, (uint)layers[i][cell]);
                }
            }
        }
    }

    private static void AddProp(Transform room, in RoomProp prop)
    {
        // The first picture gives the name and the look at rest, so a prop needs at least one.
        var obj = Child(room, prop.Sprites[0], prop.X, prop.Y);
        obj.Transform.LocalScale = new Vector2(prop.Scale);
        var renderer = obj.AddComponent<SpriteRenderer>();
        renderer.Sprite = Sprites.Get(prop.Sprites[0]);
        renderer.FlipX = prop.FlipX;
        if (prop.Flat)
        {
            renderer.SortingLayer = "Floor";
            renderer.SortingOrder = FlatOrder;
        }
        else
        {
            // Sorted with the units by where it stands.
            var foot = Child(room, "foot", prop.X, prop.Foot);
            // The foot hangs on the room and not on the prop, so the prop's scale does not shift
            // the height by which it is sorted.
            obj.AddComponent<DynamicRender>().rootTransform = foot.Transform;
        }

        if (prop.Sprites.Length > 1)
        {
            var animator = obj.AddComponent<SpriteAnimator>();
            animator.Animations.Add(new SpriteClip { Name = "play", Frames = [.. prop.Sprites.Select(Sprites.Get)], FramesPerSecond = PropPicturesPerSecond });
            animator.StartAnimation = "play";
        }
    }

    private static void AddLight(Transform room, in RoomLight light)
    {
        var obj = Child(room, "light", light.X, light.Y);
        // The sprite is GlowRadius wide from its middle, so a light of radius 3 is scaled by 2.5.
        obj.Transform.LocalScale = new Vector2(light.Radius / GlowRadius);
        var glow = obj.AddComponent<SpriteRenderer>();
        glow.Sprite = Sprites.Get("effects/glow");
        glow.SortingLayer = "Floor";
        glow.SortingOrder = LightOrder;
        glow.Look = new Look(Color.Hex(light.Color)) { Additive = true };
        var shine = Child(obj.Transform, "shine", 0, 0);
        shine.Layer = BrindlexConfig.LightLayer;
        // Multiplies with the scale of the glow above it: a light of radius 3 shines 5.4 units
        // far. Being its child, the shine also follows the flicker.
        shine.Transform.LocalScale = new Vector2(LightReach);
        var pool = shine.AddComponent<SpriteRenderer>();
        pool.Sprite = glow.Sprite;
        pool.Look = new Look(Color.Hex(light.Color).WithAlpha(LightStrength)) { Additive = true };
        if (light.Flickers)
        {
            obj.AddComponent<Flicker>();
        }
    }

    /// <summary>Rooms are small glazed tiles on the map, in the colour of their planet.</summary>
    private static void AddMiniMap(DungeonRoom room, RoomView view)
    {
        // Any other theme gets the last colour, so a new planet works without an entry here.
        var glaze = RoomView.ThemeOf(room.OriginName) switch
        {
            "emberwaste" => Palette.Clay,
            "pale_rime" => Palette.Cobalt,
            "heartworks" => Palette.Orchid,
            _ => Palette.Celadon,
        };
        // Made without a parent, so moving or switching off the room does not by itself carry over
        // to its map. MiniMapRoot is the way to it.
        var map = new GameObject("minimap " + room.OriginName);
        room.MiniMapRoot = map.Transform;
        foreach (var area in view.Floor)
        {
            // Areas are given by their lowest corner, boxes by their middle.
            AddBox(room, map.Transform, area.X + area.Width / 2, area.Y + area.Height / 2, area.Width, area.Height, glaze);
        }

        foreach (var door in view.Doorways)
        {
            // Reaches out to the next room's.
            var (along, across) = (view.CellSize * 3, view.CellSize);
            var isSide = door.OutX != 0;
            // Three cells long and centred one cell outwards: with cells of 1, a door at x = 5
            // that leads to the right is drawn from 4.5 to 7.5, half a cell of it inside the room.
            AddBox(room, map.Transform, door.X + door.OutX * across, door.Y + door.OutY * across, isSide ? along : across, isSide ? across : along, Palette.Marigold);
            // These are the outline, gloss and fill that AddBox has just added. The 3 has to
            // change with the number of areas there.
            foreach (var part in room.MiniMap[^3..])
            {
                room.MiniMapDoorways.Add(part, new Vector2(door.X, door.Y));
            }
        }
    }

    /// <summary>With an outline behind and a gloss on its upper edge.</summary>
    private static void AddBox(DungeonRoom room, Transform map, float x, float y, float width, float height, Color color)
    {
        AddArea(room, map, x, y, width + 2 * MapOutline, height + 2 * MapOutline, Palette.Ink, 0);
        // The band lies from 0.45 to 0.9 below the upper edge and ends 0.675 short of each side.
        // Order 2 puts it over the fill, although it is added first.
        AddArea(room, map, x, y + height / 2 - MapOutline * 1.5f, width - 3 * MapOutline, MapOutline, Palette.Flash.WithAlpha(0.5f), 2);
        AddArea(room, map, x, y, width, height, color, 1);
    }

    private static void AddArea(DungeonRoom room, Transform map, float x, float y, float width, float height, Color color, int order)
    {
        var obj = Child(map, "box", x, y);
        obj.Layer = BrindlexConfig.MiniMapLayer;
        var box = obj.AddComponent<AreaRenderer>();
        box.Size = new Vector2(width, height);
        box.Fill = color;
        box.SortingOrder = order;
        // The order in this list matters to AddMiniMap, which takes the newest pieces from its
        // end.
        room.MiniMap.Add(box);
    }

    private static GameObject Child(Transform parent, string name, float x, float y)
    {
        var child = new GameObject(name, parent);
        child.Transform.LocalPosition = new Vector3(x, y, 0);
        return child;
    }
}

/// <summary>A plain box around its object.</summary>
public sealed class AreaRenderer : Renderer
{
    public Vector2 Size { get; set; }

    /// <summary>Its own colour, below the tint that tells what is known of the room.</summary>
    public Color Fill { get; set; } = Color.White;

    /// <summary>
    /// The same corners as in Draw, brought into the world, so both have to change together.
    /// </summary>
    public override Rect Bounds => new Rect(-Size.X / 2, -Size.Y / 2, Size.X, Size.Y).Transform(Transform.WorldMatrix);

    public override void Draw(DrawList list) => list.Quad(Texture.White, Rect.Unit, -Size / 2, Size / 2, Transform.WorldMatrix, Look.Tinted(Fill));
}

/// <summary>Lets a light breathe like a fire.</summary>
public sealed class Flicker : Component
{
    /// <summary>
    /// A random start for each light, so that neighbours do not pulse in step.
    /// </summary>
    private readonly float phase = GameRandom.Range(0f, 10f);
    private Vector2 scale;

    /// <summary>
    /// AddLight sets the scale before it adds this component. Update reckons from this kept value
    /// each time, so the changes do not pile up.
    /// </summary>
    protected override void Awake() => scale = Transform.LocalScale;

    protected override void Update()
    {
        var time = (float)GameTime.Now + phase;
        // Two waves of about 0.7 and 0.27 seconds overlap, which hides the repetition. Together
        // they stay within 6 percent of the kept scale.
        Transform.LocalScale = scale * (1 + 0.035f * MathF.Sin(time * 9) + 0.025f * MathF.Sin(time * 23));
    }
}

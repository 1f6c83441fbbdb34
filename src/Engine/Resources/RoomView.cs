using System.Linq;
using System.Text.Json;

namespace Gravenmoor.Engine;

/// <summary>
/// What a room looks like: tiles, things on the floor, lights, and its shape for the minimap. Lengths are world units
/// from the room's origin, its middle. Resource "BuildScenesView/NAME".
/// </summary>
public sealed class RoomView
{
    public const string Root = "BuildScenesView/";

    /// <summary>The planet whose tiles and props the room has; also the skin of its doors.</summary>
    public string Theme;

    public float Width;
    public float Height;

    /// <summary>Edge of one tile.</summary>
    public float CellSize;

    public int Columns;
    public int Rows;

    /// <summary>Sprites of the tiles, by number.</summary>
    public string[] TileSet = [];

    /// <summary>Lowest first, all below what moves. Each has a number for every cell, row by row from the lower left; -1 for none.</summary>
    public int[][] Layers = [];

    /// <summary>The same for what is higher than the lamps, so that no light falls on it.</summary>
    public int[][] Tops = [];

    public RoomProp[] Props = [];
    public RoomLight[] Lights = [];

    /// <summary>Where one can walk, as boxes.</summary>
    public RoomArea[] Floor = [];

    public RoomDoorway[] Doorways = [];

    /// <summary>"Build_PaleRimeFL01_s01_Step_Starter" lies in pale_rime, with or without "Build".</summary>
    public static string ThemeOf(string roomName) =>
        JsonNamingPolicy.SnakeCaseLower.ConvertName(roomName.Split('_').First(static part => part != "Build")[..^"FL01".Length]);

    public static RoomView Read(byte[] bytes) => JsonSerializer.Deserialize(bytes, EngineJson.Default.RoomView);

    public byte[] Write() => JsonSerializer.SerializeToUtf8Bytes(this, EngineJson.Default.RoomView);
}

public struct RoomProp
{
    /// <summary>One sprite, or several that follow each other eight times a second.</summary>
    public string[] Sprites;

    public float X;
    public float Y;

    /// <summary>Lies flat on the floor; otherwise it stands and is sorted by its foot.</summary>
    public bool Flat;

    /// <summary>The foot of what it stands on, when that is not its own place.</summary>
    public float Foot;

    public float Scale;
    public bool FlipX;
}

public struct RoomLight
{
    public float X;
    public float Y;
    public float Radius;

    /// <summary>As "FFC233".</summary>
    public string Color;

    /// <summary>It is a fire.</summary>
    public bool Flickers;
}

public struct RoomArea
{
    public float X;
    public float Y;
    public float Width;
    public float Height;
}

public struct RoomDoorway
{
    /// <summary>The middle of the doorway.</summary>
    public float X;

    public float Y;

    /// <summary>The way out of the room, one unit long.</summary>
    public int OutX;

    public int OutY;
}

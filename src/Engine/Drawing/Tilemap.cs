using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A grid of tiles. A tile is the number of its sprite with flags for how it is turned.</summary>
public sealed class Tilemap : Renderer
{
    public const uint Empty = uint.MaxValue;
    public const uint Turned = 0x20000000;
    public const uint FlippedX = 0x40000000;
    public const uint FlippedY = 0x80000000;

    private const uint SpriteMask = 0x0FFFFFFF;

    private uint[] tiles = [];

    /// <summary>What the numbers stand for. The pivot lies at the cell's upper left corner, and 100 design pixels fill a cell's width.</summary>
    public List<Sprite> TileSet { get; set; } = [];

    public Vector2 CellSize { get; set; } = Vector2.One;

    public Material Material { get; set; }

    /// <summary>Hidden maps keep their tiles and answer questions.</summary>
    public bool Shown { get; set; } = true;

    public int MinGridX { get; private set; }

    public int MinGridY { get; private set; }

    public int GridWidth { get; private set; }

    public int GridHeight { get; private set; }

    public int MaxGridX => MinGridX + GridWidth - 1;

    public int MaxGridY => MinGridY + GridHeight - 1;

    /// <summary>In the map's own space.</summary>
    public Rect MapBounds => new(MinGridX * CellSize.X, MinGridY * CellSize.Y, GridWidth * CellSize.X, GridHeight * CellSize.Y);

    public override Rect Bounds => Shown ? MapBounds.Transform(Transform.WorldMatrix) : default;

    /// <summary>The tile of a cell, or <see cref="Empty"/>.</summary>
    public uint GetTile(int x, int y) =>
        x < MinGridX || y < MinGridY || x > MaxGridX || y > MaxGridY ? Empty : tiles[x - MinGridX + (y - MinGridY) * GridWidth];

    private (int X, int Y) GetCell(Vector2 local) => ((int)MathF.Floor(local.X / CellSize.X), (int)MathF.Floor(local.Y / CellSize.Y));

    public void SetTile(int x, int y, uint tile)
    {
        if (GridWidth == 0)
        {
            SetBounds(x, y, x, y);
        }
        else if (x < MinGridX || y < MinGridY || x > MaxGridX || y > MaxGridY)
        {
            SetBounds(Math.Min(x, MinGridX), Math.Min(y, MinGridY), Math.Max(x, MaxGridX), Math.Max(y, MaxGridY));
        }

        tiles[x - MinGridX + (y - MinGridY) * GridWidth] = tile;
    }

    /// <summary>Sets the first and last cells of the map; tiles outside are lost.</summary>
    public void SetBounds(int minX, int minY, int maxX, int maxY)
    {
        var (width, height) = (Math.Max(0, maxX - minX + 1), Math.Max(0, maxY - minY + 1));
        var moved = new uint[width * height];
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                moved[x + y * width] = GetTile(minX + x, minY + y);
            }
        }

        tiles = moved;
        (MinGridX, MinGridY, GridWidth, GridHeight) = (minX, minY, width, height);
    }

    public override void Draw(DrawList list)
    {
        // Only the cells that the list shows.
        var toPixels = Transform.WorldMatrix * list.View;
        if (!Matrix3x2.Invert(toPixels, out var back))
        {
            return;
        }

        var seen = new Rect(0, 0, list.Width, list.Height).Transform(back);
        var (firstX, firstY) = GetCell(seen.Min - CellSize);
        var (lastX, lastY) = GetCell(seen.Max + CellSize);
        for (var y = Math.Min(lastY, MaxGridY); y >= Math.Max(firstY, MinGridY); y--)
        {
            for (var x = Math.Max(firstX, MinGridX); x <= Math.Min(lastX, MaxGridX); x++)
            {
                DrawTile(list, x, y, GetTile(x, y));
            }
        }
    }

    protected internal override void OnCloned(Component source) => TileSet = ((Tilemap)source).TileSet;

    private void DrawTile(DrawList list, int x, int y, uint tile)
    {
        var index = (int)(tile & SpriteMask);
        if (tile == Empty || index >= TileSet.Count)
        {
            return;
        }

        var place = Matrix3x2.CreateScale(CellSize.X, CellSize.Y);
        if ((tile & ~SpriteMask) != 0)
        {
            // Turned about the middle of the cell.
            var center = new Vector2(0.5f, -0.5f);
            place = Matrix3x2.CreateTranslation(-center)
                * Matrix3x2.CreateScale((tile & FlippedX) != 0 ? -1 : 1, (tile & FlippedY) != 0 ? -1 : 1)
                * ((tile & Turned) != 0 ? Matrix3x2.CreateRotation(-MathF.PI / 2) : Matrix3x2.Identity)
                * Matrix3x2.CreateTranslation(center) * place;
        }

        place.M31 += x * CellSize.X;
        place.M32 += (y + 1) * CellSize.Y;
        list.Quad(TileSet[index], place * Transform.WorldMatrix, Look, Material);
    }
}

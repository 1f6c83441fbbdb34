/*
 * Counts the batches a DrawList makes of quads, to pin down what may share a draw call and what
 * parts it. The constructor, which xUnit runs anew for each test, makes the textures and opens a
 * list of 100 by 100; each test then adds quads, flushes and reads Batches, which is only looked
 * at after a flush.
 */
using System.Numerics;
using Xunit;

namespace Gravenmoor.Engine.Tests;

public class DrawListTests
{
    private readonly DrawList list = new();
    private readonly Texture[] textures = new Texture[9];

    public DrawListTests()
    {
        App.Headless();
        for (var i = 0; i < textures.Length; i++)
        {
            textures[i] = Texture.FromPixels(8, 8, default);
        }

        list.Begin(Matrix3x2.Identity, 100, 100);
    }

    [Theory]
    [InlineData(8, 1)]
    [InlineData(9, 9)]
    public void UpToEightTexturesShareADrawCallHoweverTheyMix(int count, int batches)
    {
        // With nine, each group of eight ends where the next texture comes in again.
        for (var i = 0; i < 72; i++)
        {
            // Nine textures in turn: the first batch takes 0 to 7, the next 8 and 0 to 6, and so
            // on, which makes 72 / 8 = 9.
            Draw(textures[i % count]);
        }

        list.Flush();
        Assert.Equal(batches, list.Batches);
    }

    [Fact]
    public void LooksAreFreeButMaterialsAndClipsAreNot()
    {
        Draw(textures[0]);
        list.Quad(textures[0], Rect.Unit, Vector2.Zero, Vector2.One, Matrix3x2.Identity, new Look(Color.White) { Additive = true, Gray = 1, Flash = Color.White });
        list.Flush();
        Assert.Equal(1, list.Batches);

        Draw(textures[0]);
        list.PushClip(new Rect(0, 0, 50, 50));
        Draw(textures[0]);
        list.PopClip();
        Draw(textures[0], new Material(Shaders.Blur));
        list.Flush();
        // Unclipped, clipped and blurred make three. The batch of the earlier flush is no longer
        // counted.
        Assert.Equal(3, list.Batches);
    }

    [Fact]
    public void SortingBringsTogetherWhatBelongsTogether()
    {
        var material = new Material(Shaders.Blur);
        for (var i = 0; i < 10; i++)
        {
            // The second key follows the material. In the order drawn, the two would alternate and
            // make ten batches.
            list.Sort(1, i % 2);
            Draw(textures[0], i % 2 == 0 ? null : material);
        }

        list.Flush();
        Assert.Equal(2, list.Batches);
    }

    [Fact]
    public void WhatLiesOutsideTheViewOrTheClipIsLeftOut()
    {
        list.Quad(textures[0], Rect.Unit, new Vector2(200, 0), new Vector2(210, 10), Matrix3x2.Identity, Look.Plain);
        list.PushClip(new Rect(0, 0, 10, 10));
        // Within the view but outside the clip, so only the clip can drop it.
        list.Quad(textures[0], Rect.Unit, new Vector2(40, 0), new Vector2(50, 10), Matrix3x2.Identity, Look.Plain);
        list.PopClip();
        list.Flush();
        Assert.Equal(0, list.Batches);
    }

    private void Draw(Texture texture, Material material = null) =>
        list.Quad(texture, Rect.Unit, Vector2.Zero, new Vector2(10, 10), Matrix3x2.Identity, Look.Plain, material);
}

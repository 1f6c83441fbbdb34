/*
 * Builds a canvas with a column of 30 rows of 9 labels and, beside it, a scroll list over 1,000
 * texts. Each benchmark makes one kind of change, or none, and then runs a frame with App.Step, so
 * NothingChanges gives the base cost to compare the others with. Setup scrolls the list through
 * its whole length and back before anything is measured.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Gravenmoor.Engine;

namespace Gravenmoor.Bench;

/// <summary>A window of 300 widgets beside a list of 1,000 rows: built, laid out anew, scrolled and left alone.</summary>
[MemoryDiagnoser, ShortRunJob]
public class UIBench
{
    /// <summary>
    /// Made once in Setup, so that changing or scrolling a text creates no strings while measuring.
    /// </summary>
    private readonly string[] texts = new string[1000];
    private Canvas canvas;
    private ScrollList list;
    /// <summary>
    /// Ends up as the last label of the last row, showing "Row 269" at first.
    /// </summary>
    private Label inside;
    private int step;

    [GlobalSetup]
    public void Setup()
    {
        App.Headless(1080, 1920);
        canvas = Canvas.Create("canvas");
        for (var i = 0; i < texts.Length; i++)
        {
            texts[i] = "Row " + i;
        }

        var column = Add<StackGroup>(canvas.Transform, new Vector2(500, 1900));
        column.Vertical = true;
        for (var i = 0; i < 30; i++)
        {
            var row = Add<StackGroup>(column.Transform, new Vector2(500, 60));
            row.GetComponent<UIRect>().AutoWidth = true;
            for (var j = 0; j < 9; j++)
            {
                inside = Add<Label>(row.Transform, new Vector2(50, 50));
                inside.GetComponent<UIRect>().AutoWidth = true;
                inside.Text = texts[i * 9 + j];
            }
        }

        list = Add<ScrollList>(canvas.Transform, new Vector2(500, 1800));
        list.Content = Add<Image>(list.Transform, Vector2.Zero).GetComponent<UIRect>();
        (list.Content.AnchorMin, list.Content.AnchorMax, list.Content.Pivot) = (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1));
        var cell = Add<ClayPanel>(list.Transform, new Vector2(480, 90));
        Add<Label>(cell.Transform, new Vector2(400, 60));
        list.Template = cell.GameObject;
        // Looks the label up as the first child of the cell, so it must stay first in the
        // template.
        list.Show(texts.Length, (made, index) => made.Transform.GetChild(0).GameObject.GetComponent<Label>().Text = texts[index]);
        for (var i = 0; i < 2000; i++)
        {
            Scroll();
        }
    }

    [Benchmark]
    public void LayOutAll()
    {
        canvas.Refit();
        App.Step();
    }

    [Benchmark]
    public void ChangeOneText()
    {
        inside.Text = texts[++step % 1000];
        App.Step();
    }

    [Benchmark]
    public void Scroll()
    {
        step = (step + 1) % 2000;
        // Goes down 90 units a step, the height of a cell, and back up: step 999 gives 89,910,
        // step 1000 gives 90,000 and step 1001 gives 89,910 again.
        list.MoveTo(new Vector2(0, (step < 1000 ? step : 2000 - step) * 90), smoothly: false);
        App.Step();
    }

    [Benchmark]
    public void NothingChanges() => App.Step();

    private static T Add<T>(Transform parent, Vector2 size) where T : Component, new()
    {
        var obj = new GameObject(typeof(T).Name, parent);
        obj.AddComponent<UIRect>().Size = size;
        return obj.AddComponent<T>();
    }
}

/*
 * Builds layouts from XML strings in a headless app and checks where their nodes land, how script
 * fields and handlers are bound, and what is logged about mistakes. A test makes its own
 * UIFixture, hands it XML, and then reads pixel areas, components or log messages. Screen and Cell
 * are the scripts those layouts name, so the constructor registers them before any layout is
 * built. Changes to sizes, order or position are read only after App.Step has run a frame.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Common;
using Xunit;

namespace Gravenmoor.Engine.Tests;

public class LayoutTests
{
    /// <summary>
    /// Field names are the contract here: they have to match the name and as attributes of the
    /// nodes. A plain field such as title that finds no node is logged as "Screen.title".
    /// </summary>
    public sealed class Screen : Component
    {
        public Label title;
        /// <summary>
        /// One button node can fill both this and buttons: its name attribute goes to slots, its as
        /// attribute to buttons.
        /// </summary>
        public GameObject[] slots;
        public List<Button> buttons;
        /// <summary>
        /// Filled from the attribute of the same name on the script's own node, with "2.5" turned
        /// into a float.
        /// </summary>
        public float speed;
        /// <summary>
        /// FieldsTakeTheNodesOfTheirScope has no node for this field or for later, and still
        /// expects no new error.
        /// </summary>
        [Optional] public GameObject extra;
        [Unbound] public GameObject later;
        public int clicks;

        /// <summary>
        /// Found by the text in a click attribute, although it is private.
        /// </summary>
        private void OnClick() => clicks++;
    }

    /// <summary>
    /// Has a title like Screen, so a nested cell shows that a name is bound to the nearest script
    /// and not to the outer one.
    /// </summary>
    public sealed class Cell : Component
    {
        public Label title;
    }

    public LayoutTests()
    {
        ComponentTable.Register<Screen>();
        ComponentTable.Register<Cell>();
    }

    /// <summary>
    /// The window is 1080 x 1920. Four margins run left, top, right, bottom: 1080 - 10 - 30 = 1040
    /// wide and 1920 - 20 - 40 = 1860 high. Layout y points up but pixel y down, so pos -30 lands
    /// at pixel 30, and the anchor 0.5,0,1,0.5 is the lower right quarter.
    /// </summary>
    [Theory]
    [InlineData("anchor='fill' margin='10,20,30,40'", 10, 20, 1040, 1860)]
    [InlineData("pos='0,-30' size='100,50' anchor='top'", 490, 30, 100, 50)]
    [InlineData("anchor='bottomright' size='100,50'", 980, 1870, 100, 50)]
    [InlineData("anchor='widebottom' size='0,200' margin='40,0'", 40, 1720, 1000, 200)]
    [InlineData("anchor='0.5,0,1,0.5'", 540, 960, 540, 960)]
    public void AnchorsPlaceInTheWindow(string attributes, float x, float y, float width, float height)
    {
        var ui = new UIFixture();
        var box = ui.Build($"<node anchor='fill'><clay name='box' {attributes}/></node>").Transform.Find("box").GameObject;
        Assert.Equal(new Rect(x, y, width, height), ui.PixelsOf(box));
    }

    /// <summary>
    /// Scale is the smaller of width / 1080 and height / 1920. For 1920 x 960 these are 1.78 and
    /// 0.5, so 0.5 wins and the canvas is 1920 / 0.5 = 3840 units wide.
    /// </summary>
    [Theory]
    [InlineData(540, 960, 0.5f, 1080)]
    [InlineData(1080, 2340, 1f, 1080)]
    [InlineData(1920, 960, 0.5f, 3840)]
    public void CanvasFollowsTheSmallerRatio(int width, int height, float scale, float units)
    {
        var ui = new UIFixture(width, height);
        var screen = ui.Build("<window/>");
        Assert.Equal(scale, ui.Canvas.Scale, 3);
        Assert.Equal(units, ui.Canvas.GetComponent<UIRect>().Rect.Width, 1);

        // A wide window leaves a screen its column, in the middle.
        Assert.True(screen.GetComponent<UIRect>().Rect.Width <= Canvas.WidestColumn);
        Assert.Equal(width / 2f, ui.PixelsOf(screen).Center.X, 1);
    }

    [Fact]
    public void RowsShareRoomAndFollowWhatChangesInThem()
    {
        var ui = new UIFixture();
        // Centred in 1080, the row runs from 40 to 1040, and its padding leaves 60 to 1020. The
        // flexible b takes what a, c and the gaps leave, which pushes the end of c to 1020.
        var row = ui.Build("""
            <hbox anchor="center" size="1000,100" gap="10" pad="20,0">
              <node name="a" size="100,60"/><node name="b" size="50,60" flex="1"/><text name="c" sample="12" font="30"/>
            </hbox>
            """);
        Rect Of(string name) => ui.PixelsOf(row.Transform.Find(name).GameObject);
        var before = Of("c");
        Assert.Equal(1020, before.X + before.Width, 1);
        Assert.Equal(Of("b").X + Of("b").Width + 10, before.X, 1);

        row.Transform.Find("c").GameObject.GetComponent<Label>().Text = "123456";
        App.Step();
        Assert.True(Of("c").Width > before.Width * 2);
        Assert.Equal(Of("b").X + Of("b").Width + 10, Of("c").X, 1);

        // With a moved to the end, b comes first and starts at 60, the inner left edge.
        row.Transform.Find("a").SetAsLastSibling();
        App.Step();
        Assert.Equal(60, Of("b").X, 1);
        row.Transform.Find("a").SetAsFirstSibling();
        // a is put back in front first, so b can only return to 60 if the destroyed node gives up
        // both its width and its gap.
        GameObject.Destroy(row.Transform.Find("a").GameObject);
        App.Step();
        App.Step();
        Assert.Equal(60, Of("b").X, 1);
    }

    [Fact]
    public void FieldsTakeTheNodesOfTheirScope()
    {
        var ui = new UIFixture();
        // $size|50,50 falls back to 50,50 because the use element passes no size, while $loc
        // receives its "Yes".
        ui.Add("cell", "<button script='Cell' size='$size|50,50'><text name='title' loc='$loc'/></button>");
        var made = ui.Build("""
            <window script="Screen" speed="2.5">
              <use file="cell" name="slots" as="buttons" count="3" loc="Yes"/>
              <text name="title" sample="screen"/>
            </window>
            """.Replace("window", "node"));
        var screen = made.GetComponent<Screen>();
        Assert.Equal(ui.Errors, Log.ErrorCount);
        Assert.Equal("screen", screen.title.Text);
        Assert.Equal(3, screen.slots.Length);
        Assert.Equal(3, screen.buttons.Count);
        Assert.Equal(2.5f, screen.speed);
        Assert.All(screen.slots, slot => Assert.Equal("Yes", slot.GetComponent<Cell>().title.Text));

        Texts.Language = "schinese";
        // The label was built in English and follows the language change without being rebuilt.
        Assert.Equal("是", screen.slots[0].GetComponent<Cell>().title.Text);
    }

    /// <summary>
    /// Each row holds a mistake and the word the log has to contain. Build must still return
    /// normally, or the assertion is not reached.
    /// </summary>
    [Theory]
    [InlineData("<node script='Screen'><button name='slots' as='buttons'/></node>", "Screen.title")]
    [InlineData("<node script='Cell'><text name='title' loc='Nowhere'/></node>", "Nowhere")]
    [InlineData("<node script='Cell'><text name='title'/><button click='OnNothing'/></node>", "OnNothing")]
    [InlineData("<node><img art='no/such'/></node>", "no/such")]
    [InlineData("<node><imgage/></node>", "imgage")]
    [InlineData("<node anchr='fill'/>", "anchr")]
    [InlineData("<node><use file='missing'/></node>", "missing")]
    public void WhatIsWrongIsNamed(string xml, string named)
    {
        var ui = new UIFixture();
        var said = new List<string>();
        void Listen(string text, string stack, LogType type) => said.Add(text);
        Log.MessageReceived += Listen;
        ui.Build(xml);
        Log.MessageReceived -= Listen;
        Assert.Contains(said, text => text.Contains(named));
    }

    [Fact]
    public void AMistakeHasTheLineWhereItStands()
    {
        var ui = new UIFixture();
        var said = new List<string>();
        void Listen(string text, string stack, LogType type) => said.Add(text);
        ui.Add("cell", "<node>\n<text\n/>\n<text anchr='fill'/></node>");
        Log.MessageReceived += Listen;
        ui.Build("<node>\n<use file='cell' siz='3' click='Gone'>\n\n<node><img siz='3'/></node></use>\n<img art='no/such'/></node>", "page");
        Log.MessageReceived -= Listen;
        Assert.Equal(["page(2)", "cell(4)", "page(4)", "page(5)", "page(2)"], said.Select(static text => text.Split(':')[0]));
    }

    [Fact]
    public void CopiesCallTheCopiedScript()
    {
        var ui = new UIFixture();
        var made = ui.Build("<node script='Screen'><text name='title'/><button name='slots' as='buttons' size='80,80' click='OnClick'/></node>");
        var copy = GameObject.Instantiate(made, ui.Canvas.Transform);
        // The copy would otherwise lie on the original. Moving it 300 units clears the 80 unit
        // button, so the click can reach only the copy, whose own counter must rise.
        copy.GetComponent<UIRect>().Position = new Vector2(0, 300);
        App.Step();
        ui.Click(copy.GetComponent<Screen>().buttons.Single().GameObject);
        Assert.Equal((0, 1), (made.GetComponent<Screen>().clicks, copy.GetComponent<Screen>().clicks));
    }
}

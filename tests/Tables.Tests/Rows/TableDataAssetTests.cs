using Brindlex.Table;
using Xunit;

namespace Tables.Tests.Rows;

public class TableDataAssetTests
{
    [Fact]
    public void LoadingMapsTheRowsAndTellsThemTheirIds()
    {
        var names = new Names { ids = [3, 5, 3], objects = [new() { Text = "first" }, new() { Text = "other", TableItemID = 9 }, new() { Text = "last" }] };
        names.OnAfterDeserialize();
        Assert.Equal(("last", 3), (names.GetObject(3).Text, names.GetObject(3).TableItemID));
        Assert.Equal(5, names.GetObject(5).TableItemID);
        Assert.Equal(default, names.GetObject(4));
        Assert.False(names.ContainID(4));
    }

    private struct Name : ITableItem
    {
        public string Text;

        public int TableItemID { get; set; }
    }

    private sealed class Names : TableDataAsset<Name>
    {
        public override string DisplayObjName => "Name";
    }
}

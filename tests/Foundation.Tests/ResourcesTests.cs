using System.IO;
using Common;
using Xunit;

namespace Foundation.Tests;

public class ResourcesTests
{
    [Fact]
    public void ResourcesAreFoundByPathWithoutExtension()
    {
        var root = Directory.CreateTempSubdirectory().FullName;
        Directory.CreateDirectory(Path.Combine(root, "TableData"));
        File.WriteAllBytes(Path.Combine(root, "TableData", "Item.bytes"), [1, 2]);
        var source = new FolderResources(root);
        Assert.Equal([1, 2], source.ReadBytes("TableData/Item"));
        Assert.Null(source.ReadBytes("TableData/Missing"));
    }
}

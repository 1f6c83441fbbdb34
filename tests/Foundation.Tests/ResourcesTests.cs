using System;
using System.IO;
using Common;
using Xunit;

namespace Foundation.Tests;

public sealed class ResourcesTests : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("resources").FullName;

    public void Dispose() => Directory.Delete(root, true);

    [Fact]
    public void ResourcesAreFoundByPathWithoutExtension()
    {
        Directory.CreateDirectory(Path.Combine(root, "TableData"));
        File.WriteAllBytes(Path.Combine(root, "TableData", "Item.bytes"), [1, 2]);
        var source = new FolderResources(root);
        Assert.Equal([1, 2], source.ReadBytes("TableData/Item"));
        Assert.Null(source.ReadBytes("TableData/Missing"));
    }

    [Theory]
    [InlineData("2", true)]
    [InlineData("3", false)]
    [InlineData("", false)]
    [InlineData(null, true)]
    public void PublishedFilesAreMissedWhereNotAllWereUnpacked(string published, bool complete)
    {
        Directory.CreateDirectory(Path.Combine(root, "Atlas"));
        File.WriteAllText(Path.Combine(root, "Atlas", "figures"), "");
        File.WriteAllText(Path.Combine(root, "Item.bytes"), "");
        if (published != null)
        {
            File.WriteAllText(Path.Combine(root, ".files"), published + "\n");
        }

        Assert.Equal(complete, new FolderResources(root).IsComplete);
    }
}

using System;
using System.IO;
using System.Net.Http;
using System.Threading.Tasks;
using Brindlex;
using Gravenmoor.Servers;
using Xunit;

namespace Gravenmoor.Tests;

public sealed class NoticeTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("notices").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>Who runs servers for friends writes a file, and their titles show it.</summary>
    [Fact]
    public async Task TheLoginServerHandsOutTheNoticesOfItsFolder()
    {
        using var servers = new GameServers(folder, battlePort: 0);
        using var http = new HttpClient();
        var address = servers.Address + ServiceNetworkManager.NoticePath;
        Assert.False((await http.GetAsync(address)).IsSuccessStatusCode);

        const string notice = """{"data":[{"content":{"show_title":"Tonight","show_msg":"We play at eight."}}]}""";
        await File.WriteAllTextAsync(Path.Combine(folder, "notices.json"), notice);
        Assert.Equal(notice, await http.GetStringAsync(address));
    }
}

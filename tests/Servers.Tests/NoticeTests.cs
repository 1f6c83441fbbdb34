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
    private const string notice = """{"data":[{"content":{"show_title":"Tonight","show_msg":"We play at eight."}}]}""";

    private readonly string folder = Directory.CreateTempSubdirectory("notices").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>Who runs servers for friends writes a file, and their titles show it.</summary>
    [Fact]
    public async Task TheLoginServerHandsOutTheNoticesOfItsFolder()
    {
        using var servers = new GameServers(folder, battlePort: 0);
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        var address = servers.Address + ServiceNetworkManager.NoticePath;
        Assert.False((await http.GetAsync(address)).IsSuccessStatusCode);

        await File.WriteAllTextAsync(Path.Combine(folder, "notices.json"), notice);
        Assert.Equal(notice, await http.GetStringAsync(address));
    }

    /// <summary>The title asks before the login has chosen one. Here the list is what another server hands out.</summary>
    /// <param name="hasArea">The config names a server too, which does not count beside the list.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoFindsTheServerByAListIsToldItsNotices(bool hasArea)
    {
        using var client = new TestClient();
        using var other = new GameServers(folder, battlePort: 0);
        File.WriteAllText(Path.Combine(client.Folder, "notices.json"), notice);
        File.WriteAllText(Path.Combine(folder, "notices.json"), $$$"""[{"platform":"Android","configs":[{"version":"1","data":{"loginBaseURL":"{{{client.Servers.Address}}}"}}]}]""");
        GameServerConfig.Instance = new GameServerConfig { downloadServerConfigID = "ours", downloadServerConfigURL = { ["ours"] = other.Address + ServiceNetworkManager.NoticePath } };
        if (hasArea)
        {
            GameServerConfig.Instance.serverConfig[""] = new ConfigData { loginBaseURL = other.Address };
        }

        var title = "";
        client.Session.GetGameNotice(news => title = news.data[0].content.show_title, () => title = "none");
        client.Until(() => title.Length > 0);
        Assert.Equal("Tonight", title);
    }
}

using System.IO;
using Brindlex;
using Xunit;

namespace Gravenmoor.Online.Tests;

public class GameServerConfigTests
{
    [Theory]
    [InlineData("""{ "areaId": "home", "serverConfig": { "home": { "loginBaseURL": "http://here/" } } }""", "home", "http://here/")]
    [InlineData("{ \"serverConfig\": { \"\": { \"loginBaseURL\": \"http://here/\" }, }, // as people write\n}", "", "http://here/")]
    [InlineData("""{ "areaId": "away", "serverConfig": { "home": { "loginBaseURL": "http://here/" } } }""", "away", null)]
    [InlineData("""{ "areaId": null, "serverConfig": null, "downloadServerConfigURL": null }""", "", null)]
    [InlineData("""{ "areaId": "home", """, "", null)]
    public void AFileMayLeaveOutWhatItDoesNotKnow(string text, string area, string address)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, text);
        var config = GameServerConfig.Load(file);
        File.Delete(file);

        Assert.Equal((area, address), (config.CurrentAreaID, config.CurrentConfig.loginBaseURL));
        Assert.Empty(config.downloadServerConfigURL);
    }
}

/*
 * Writes small texts to a temporary file, loads each with GameServerConfig.Load and compares the
 * area and address that come out. The first theory covers texts that leave things out and must
 * still give a usable config. The second covers slips in an address or a key, which are either
 * mended or reported in Mistake.
 */
using System.IO;
using Brindlex;
using Xunit;

namespace Gravenmoor.Online.Tests;

public class GameServerConfigTests
{
    /// <summary>
    /// Without an areaId the area is "", which may itself be a key of serverConfig. Trailing commas
    /// and // comments are accepted. An area without an entry keeps its name and has a null
    /// address, while text that breaks off gives "" and null.
    /// </summary>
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

    /// <summary>Else he would play alone and not know why.</summary>
    [Theory]
    [InlineData("""{ "areaId": "home", "serverConfig": { "home": { "loginBaseURL": "http://here:27100" } } }""", "http://here:27100/")]
    [InlineData("""{ "areaId": "home", "serverConfig": { "home": { "loginBaseURL": "http://here:27100/ " } } }""", "http://here:27100/")]
    [InlineData("""{ "areaId": "home", "serverConfig": { "home": { "loginBaseURL": "http://here/" } }""", null)]
    [InlineData("""{ "areaId": "home", "serverConfig": { "home": { "loginBaseURL": "192.168.1.20:27100" } } }""", null)]
    [InlineData("""{ "areaId": "home", "serverconfig": { "home": { "loginBaseURL": "http://here/" } } }""", null)]
    [InlineData("""{ "areaId": "hom", "serverConfig": { "home": { "loginBaseURL": "http://here/" } } }""", null)]
    public void WhoseFileHasAMistakeIsTold(string text, string address)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, text);
        var config = GameServerConfig.Load(file);
        File.Delete(file);

        // A missing final slash and a trailing space are mended. An unclosed brace, an address
        // without a scheme, a key in the wrong case and an unknown area leave the address null,
        // and then Mistake must name the file.
        Assert.Equal((address, address == null), (config.CurrentConfig.loginBaseURL, config.Mistake?.Contains(file) == true));
    }
}

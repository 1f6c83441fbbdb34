/*
 * Tests the services that keep or share data between players: key values, attributes, word filter,
 * avatars, moments and red packets. Each test starts its own TestServices with an empty folder,
 * joins players through it and calls the services as those players. A NeighbourInvoker takes the
 * part of a game server where a player may not act, as in making friends, reloading words or
 * reviewing pictures. Ok unwraps an answer and fails the test on an error, while expected refusals
 * are read from Code.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Threading.Tasks;
using Gravenmoor.Servers;
using pbs;
using wend_core;
using Xunit;

namespace Gravenmoor.Tests;

public class SharedStoreTests
{
    /// <summary>
    /// Fetches avatars by their address. A proxy set on the computer must not stand between the
    /// test and the local server.
    /// </summary>
    private static readonly HttpClient web = new(new SocketsHttpHandler { UseProxy = false });

    [Fact]
    public void ValuesKeepTheirTypes()
    {
        using var services = new TestServices();
        var game = services.Join("1");
        var values = new KVStoreServiceWrapper(game);
        values.Set("text", "abc");
        values.Set("number", 42);
        values.Set("record", new BaseAttrib { Name = "Ash", Level = 3 });
        // Volume starts at 5 in the class, so a store that left out zeros would give back 5 here
        // instead of 0.
        values.Set("choice", new Choice { Volume = 0, key = "F2" });

        services.Restart();
        // The restarted server may listen on another port, and the game still holds the old
        // address.
        game.URL = services.Address;

        Assert.Equal(("abc", 42, 3), (values.Get<string>("text"), values.Get<int>("number"), values.Get<BaseAttrib>("record").Level));
        // Read without the wrapper, the value is JSON text, so the quotation marks belong to it.
        Assert.Equal("\"abc\"", new KVStoreService(game).GetValue("text").Ok().Value);
        Assert.Equal((0, "F2"), values.Get<Choice>("choice") is var choice ? (choice.Volume, choice.key) : default);
        Assert.Equal(7, values.Get("missing", 7));
        // Without a default, a missing key is an error; with one, as above, the default comes
        // back.
        Assert.StartsWith("KVStoreService.Get: ", Assert.Throws<IOException>(() => values.Get<int>("missing")).Message);
        values.Del("text");
        Assert.Equal(["choice", "number", "record"], values.Keys().Order());
        string error = null;
        // A record cannot be read as a number. The asynchronous call hands this over as text
        // instead of throwing.
        values.GetAsync<int>("record", (told, _) => error = told);
        game.Until(() => error != null);
        Assert.NotEmpty(error);
    }

    /// <summary>No key comes in any more, but those that are there take new values.</summary>
    [Fact]
    public void AFullStoreCanStillBeChanged()
    {
        using var services = new TestServices();
        var values = new KVStoreService(services.Join("1", false));
        // Fills the store to its limit of 1000 keys, "0" to "999". Changing "999" then adds no
        // key, while "1000" would be the 1001st and gets 400.
        values.SetValues([.. Enumerable.Range(0, 1000).Select(static i => new pbs.KeyValuePair { Key = $"{i}", Val = "old" })]).Ok();

        values.SetValue("999", "new").Ok();

        Assert.Equal((400, 1000, "new"), (values.SetValue("1000", "one more").Code, values.GetKeys().Ok().Keys.Count, values.GetValue("999").Ok().Value));
    }

    [Fact]
    public void AttribsAreMergedAndShownWithFriends()
    {
        using var services = new TestServices();
        var (mine, friends) = (new AttribService(services.Join("1")), new FriendService(services.Join("2")));
        new FriendService(new NeighbourInvoker(services.Services)).AddFriend("", "1", "2").Ok();
        mine.UpdateAttrib(new BaseAttrib { Name = "Ash", Level = 3, Ext = new() { ["a"] = "1" } }).Ok();
        // The merge carries no name, so "Ash" stays; level 4 replaces 3, and the Ext entries "a"
        // and "b" are both kept, which makes two.
        mine.MergeAttrib(new BaseAttrib { Level = 4, Ext = new() { ["b"] = "2" } }).Ok();

        var seen = friends.GetFriendList().Ok().Friends.Friends.Single().Attrib;

        Assert.Equal(("Ash", 4, true, 2), (seen.Name, seen.Level, seen.Online, seen.Ext.Count));
        Assert.Equal("1", mine.GetAttribByName("Ash").Ok().AttribList.Single().Uid);
    }

    [Fact]
    public void WordsOfTheListsAreStarredOut()
    {
        using var services = new TestServices();
        var words = new WordFilterService(services.Join("1"));
        File.WriteAllText(Path.Combine(services.Folder, "words.txt"), "crack\ncrack pot\n裂缝\n");
        // The first pattern is broken, with an open bracket. It must not keep the second one from
        // working.
        File.WriteAllText(Path.Combine(services.Folder, "patterns.txt"), "(glue\ngl+ue\n");
        new WordFilterService(new NeighbourInvoker(services.Services)).ReloadFilter().Ok();

        var clean = words.WordFilter(Filter.Configured, "Crack the cracker with glllue, 用crack补裂缝吧, crackー, crack pot", false, null, null).Ok();

        // Case does not count, and a word inside a longer Latin one, as in "cracker", is left
        // alone, while Chinese neighbours do not protect it. The longer entry wins: "crack pot"
        // becomes nine stars, not five and " pot". Each sign gives one star.
        Assert.Equal(("***** the cracker with ******, 用*****补**吧, *****ー, *********", true), (clean.Text, clean.Dirty));
        Assert.False(words.WordFilter(Filter.Permit, "crack", false, null, null).Ok().Dirty);
        Assert.Equal(403, words.ReloadFilter().Code);
    }

    [Fact]
    public async Task AvatarsAreSeenUnlessTheyAreRejected()
    {
        using var services = new TestServices();
        var avatars = new AvatarService(services.Join("1"));
        // The beginning of a PNG and three more bytes are enough for the upload, which does not
        // need a complete picture.
        byte[] picture = [0x89, (byte)'P', (byte)'N', (byte)'G', 1, 2, 3];

        Assert.Equal(400, avatars.UploadAvatar("no picture").Code);
        avatars.UploadAvatar(Convert.ToBase64String(picture)).Ok();
        // Player 2 has no avatar and is left out of the answer, hence Single.
        var url = avatars.GetAvatar(["1", "2"]).Ok().Avatars.Single().AvatarURL;
        Assert.Equal(picture, await web.GetByteArrayAsync(url));

        var review = new AvatarService(new NeighbourInvoker(services.Services));
        // The picture is still waiting for review although it could already be fetched. Only the
        // rejection takes away its address and makes the old one fail.
        Assert.Equal(1, review.ListAvatar(ReviewType.Passed, ReviewType.Pending, 0, 0, null, 0, 10).Ok().Total);
        review.ReviewAvatar(["1"], ReviewType.Reject).Ok();
        Assert.Null(avatars.GetAvatar(["1"]).Ok().Avatars.Single().AvatarURL);
        await Assert.ThrowsAsync<HttpRequestException>(() => web.GetByteArrayAsync(url));
    }

    [Fact]
    public void MomentsReachFriendsButNotWhomTheAuthorShutsOut()
    {
        using var services = new TestServices();
        new FriendService(new NeighbourInvoker(services.Services)).AddFriend("", "1", "2").Ok();
        var (mine, theirs) = (new MomentsService(services.Join("1")), new MomentsService(services.Join("2")));
        for (var i = 0; i < 22; i++)
        {
            mine.AddMoment([(byte)i]).Ok();
        }

        var first = theirs.QueryTimeline("2", 0).Ok().Moments;
        // The last MomentId of one page is where the next begins, without repeating it; 0 starts
        // at the newest. Both pages together must give 21 down to 0.
        var rest = theirs.QueryTimeline("2", first[^1].MomentId).Ok().Moments;
        Assert.Equal(Enumerable.Range(0, 22).Reverse(), first.Concat(rest).Select(static moment => (int)moment.Data[0]));

        theirs.LikeOp(first[0].MomentId, true).Ok();
        theirs.AddComment(first[0].MomentId, 0, "nice").Ok();
        var seen = mine.QueryMoments("1", 0).Ok().Moments[0];
        Assert.Equal(("2", "nice"), (seen.Likes.Single(), seen.Comments.Single().Content));

        // Shutting out player 2 also hides moments he has already seen and liked, so taking back
        // the like finds nothing.
        mine.DisallowUserOp("2", true).Ok();
        Assert.Empty(theirs.QueryTimeline("2", 0).Ok().Moments);
        Assert.Equal(404, theirs.LikeOp(first[0].MomentId, false).Code);
    }

    [Fact]
    public void EveryShareOfAPacketGoesToAnotherPlayer()
    {
        using var services = new TestServices();
        var sender = new RedPacketService(services.Join("1"));
        var id = sender.SendRedPacket(0, RedPacketType.Lucky, null, 5, 100, 3, 0, "open", null, "all").Ok().Rid;
        // The replies are kept in order, since only the third can show the packet empty.
        var got = new List<RecvRedPacketReply>();

        Assert.Equal((int)ErrRed.PacketTokenWrong, sender.RecvRedPacket(id, "shut").Code);
        foreach (var user in (string[])["2", "3", "4"])
        {
            got.Add(new RedPacketService(services.Join(user)).RecvRedPacket(id, "open").Ok());
        }

        Assert.Equal(100, got.Sum(static share => share.Amount));
        // The lucky share is the largest one. Amounts are drawn by the service, so only their sum
        // and this relation can be tested.
        Assert.Equal(got.Max(static share => share.Amount), got.Single(static share => share.IsLucky).Amount);
        Assert.Equal((0, 0), (got[2].Packet.RemainNum, got[2].Packet.RemainAmount));
        Assert.Equal((int)ErrRed.PacketShortage, sender.RecvRedPacket(id, "open").Code);
        Assert.Equal(3, sender.GetRecvRecordPage(id, 0, 10).Ok().Total);
        Assert.Equal(0, sender.GetRedPacketPage(0, 10, "all", false, false, true).Ok().Total);
    }

    /// <summary>
    /// Has a public field beside a property, so both kinds must survive being stored.
    /// </summary>
    private sealed class Choice
    {
        public string key;

        public int Volume { get; set; } = 5;
    }
}

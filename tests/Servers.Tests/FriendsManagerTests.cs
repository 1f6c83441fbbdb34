/*
 * Drives the friends manager singleton through a test server, then checks the day rules of stamina
 * gifts without one. In the first test one client logs in as two accounts in turn: the first takes
 * a nickname and leaves its session behind for a `FriendService` that answers in its name, the
 * second acts through `friends`. Answers come only while client and mobile manager are updated, so
 * every request that is waited for goes through `Await`.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex;
using pbs;
using purchase;
using wend_core;
using Xunit;

namespace Gravenmoor.Tests;

public class FriendsManagerTests
{
    private static readonly KMBFriendsManager friends = KMBFriendsManager.Instance;

    [Fact]
    public void AStrangerIsFoundBecomesAFriendAndGetsStaminaOnceADay()
    {
        using var client = new TestClient();
        Assert.True(client.Login(account: "somebody else"));
        client.Ask<CallbackSetNickname>(reply => client.Session.Service.SetNicknameAsync(new PlayerRequestSetNickname { nickname = "Ann-Marie Moor" }, reply));
        // Taken before the second login, after which `PlatformManager` gives the id of the other
        // account, as the answer to the request below relies on.
        var (session, other) = (client.Session, PlatformManager.Instance.GetUserId());
        var theirs = new FriendService(new DefaultHttpServiceInvoker { URL = session.ServiceURL, AppId = session.ServiceAppid, UserId = other, Token = session.ServiceToken });
        Assert.True(client.Login());
        KMBMobileManager.Instance.Init([]);
        try
        {
            // The typed text is lower case and stops within the last name, yet has to find
            // "Ann-Marie Moor".
            Assert.Equal([other], Rows(cb => friends.StartSearchUserData(KMBFriendsManager.SearchedName("ann-marie m"), cb)).Select(static row => row.id));
            Assert.Equal(FriendActionResult.Success, Await<FriendActionResult>(cb => friends.ApplyAddFriend(other, cb)));
            Assert.True(friends.IsSendApply(other));
            theirs.AnswerAddFriend(PlatformManager.Instance.GetUserId(), true, false).Ok();

            var row = Assert.Single(Rows(cb => friends.GetFriendList(KMBFriendsManager.FriendListType.Friends, cb)));
            Assert.Equal(("Ann-Marie Moor", false), (row.nickname, friends.IsSendApply(other)));
            Assert.Empty(Rows(cb => friends.StartSearchUserData("moor", cb)));

            Assert.True(friends.IsCanSendStamina(other));
            // The inner assertion checks that the call says it has begun, the outer one its
            // answer. A second call on the same day returns false at once, so it needs no
            // callback.
            Assert.True(Await<bool>(cb => Assert.True(friends.OneKeyRequset(cb))));
            Assert.False(friends.OneKeyRequset(null));

            Assert.Equal(FriendActionResult.Success, Await<FriendActionResult>(cb => friends.DeleteFriend(other, true, cb)));
            Assert.Equal((0, other), (friends.CurrFriendCount, Rows(cb => friends.GetFriendList(KMBFriendsManager.FriendListType.Blocks, cb)).Single().id));
        }
        finally
        {
            KMBMobileManager.Instance.DeInit();
        }

        List<FriendSimpleData> Rows(Action<Action<List<FriendSimpleData>>> ask) => Await(ask);

        // `answered` is kept apart from the result, since `default(T)`, such as false, can also be
        // a real answer.
        T Await<T>(Action<Action<T>> ask)
        {
            var (answered, result) = (false, default(T));
            ask(answer => (answered, result) = (true, answer));
            client.Until(() =>
            {
                KMBMobileManager.Instance.Update(0.01f);
                return answered;
            });
            return result;
        }
    }

    /// <summary>Days that have passed since; none for never.</summary>
    [Theory]
    [InlineData(null, null, null, true, false)]
    [InlineData(0, null, null, false, false)]
    [InlineData(1, 0, null, true, true)]
    [InlineData(1, 0, 1, true, true)]
    [InlineData(1, 0, 0, true, false)]
    [InlineData(1, 1, null, true, false)]
    [InlineData(-1, -1, null, false, false)]
    public void GiftsGoOnceADayAndAreTakenOnTheirDay(int? sent, int? came, int? taken, bool canSend, bool canTake)
    {
        // Midnight, while `At` gives 13:00: 0 days ago is later than `today` but still the same
        // day, 1 is 22 December and -1 is 24 December.
        var today = new DateTime(2026, 12, 23);
        DateTime At(int? days) => days is { } ago ? today.AddHours(13).AddDays(-ago) : default;
        var status = new FriendStaminaStatus { sendMarkTime = At(sent), sendTime = At(came), recvTime = At(taken) };

        Assert.Equal((canSend, canTake), (status.CanSend(today), status.CanReceive(today)));
    }
}

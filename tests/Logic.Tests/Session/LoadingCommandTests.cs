/*
 * Sends progress commands carrying 356 and then 256 through a ProtocolInvoker, and slot 1 must
 * still count as loaded after the lower one.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Session;

public sealed class LoadingCommandTests : BattleTest
{
    [Fact]
    public void WhoHasLoadedStaysSoWhateverAFriendSays()
    {
        Battle.AddPlayer(LSVector2.zero);
        Battle.AddPlayer(LSVector2.zero);
        var invoker = new ProtocolInvoker();
        // Kept nowhere: it is built for what its constructor does with the invoker.
        _ = new BattleCommandSystem(invoker);
        Say(100);
        Say(0);
        Assert.True(GameManager.Instance.allPrePlayerData[1].IsGameLoadDone);

        void Say(int progress) => invoker.Invoke(BattleProtocolRegister.GetProtocoId<CLoadGameProgress>(), 0, new CLoadGameProgress { progress = 256 + progress });
    }
}

using Brindlex.UI;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public sealed class RoomButtonsTests : AccountGame
{
    /// <summary>One keystroke sets out once all are ready, and another does not lead to the way out of the room.</summary>
    [Fact]
    public void KeysStayOnWhatLeadsOn()
    {
        App.Headless(1080, 1920);
        GameInput.Configure();
        GameComponents.Register();
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        var isOpen = false;
        OnlineRooms.CreateLobbyNoShowUI("Kiln night", "", (_, _) => isOpen = true);
        StepUntil(() => isOpen, "the room");
        PortailtHallUIManager.instance.ShowLobbyPanelSync();
        Step(20);
        var (lobby, room) = (PortailtHallUIManager.instance.GetWindow<UIMobileLobby>(), MatchmakingManager.Instance);
        room.ReadyToPlayGame();
        StepUntil(() => room.IsReady && room.CheckAllPlayerIsReady, "his being ready");
        Step(5);
        UIEvents.Select(lobby.unreadyButton);
        try
        {
            // As if the last of the others were ready now.
            GameDevConfig.Instance.singleStartMultiGame = true;
            Step(5);
            Assert.Equal(lobby.startButton, UIEvents.Selected);

            UIEvents.Select(lobby.unreadyButton);
            room.ReadyToPlayGame();
            StepUntil(() => !room.IsReady, "his second thoughts");
            Step(5);
            Assert.Equal(lobby.readyButton, UIEvents.Selected);
        }
        finally
        {
            GameDevConfig.Instance.singleStartMultiGame = false;
        }
    }
}

using System.Collections.Generic;
using Brindlex.UI;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public sealed class BroadFriendsTests : AccountGame
{
    private static UIMainMenu Menu => UIMainMenu.instance;

    [Fact]
    public void APlayerIsLookedAtOnceAndThoseWhoWereFoundAreStillThereAfterwards()
    {
        App.Headless(1920, 1080);
        GameInput.Configure();
        GameComponents.Register();
        (GameBuild.IsKeyboard, UIMainMenu.LeadsToHall) = (true, false);
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        Menu.Open("Friends");
        Step(20);
        var page = Menu.Find<UIFriendsPage>();
        var tabs = new List<Toggle>();
        page.GameObject.GetComponentsInChildren(tabs);
        tabs[2].OnSubmit();
        Assert.True(page.friendAdd.GameObject.ActiveSelf);
        page.friendAdd.searchText.Text = "Pip";

        var row = page.friendAdd.friendItemTemplate;
        row.UpdateData(UpdateDataType.AddFriend, new FriendSimpleData(new FriendQueryData { id = "1004", nickname = "Pip" }));
        row.GameObject.SetActive(true);
        row.GetComponent<Button>().OnSubmit();
        Step(20);
        Assert.True(Menu.Find<UIMobileFriendDetail>().window.isVisible);
        Assert.Equal(0, PortailtHallUIManager.instance.SubPageCount);

        Menu.Back();
        Step(20);
        Assert.Equal("Pip", page.friendAdd.searchText.Text);
        Menu.Back();
        Menu.Open("Friends");
        Assert.True(page.friendList.GameObject.ActiveSelf);
    }

    protected override void Leave()
    {
        GameBuild.IsKeyboard = false;
        base.Leave();
    }
}

using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What the player has and can do, while he walks through the hall.</summary>
public sealed class UIMobileHallHUD : MenuPage
{
    public UIMobilePlayerInfoHUD mobilePlayerInfoHUD;

    /// <summary>There is mail or a chest, or somebody wants to be the player's friend.</summary>
    public GameObject newTip;
    public KeyLine hint;

    private (Player, int Hero) shown;

    /// <summary>Whoever has not won a run yet is shown the way into one.</summary>
    public override void WindowOnShow()
    {
        base.WindowOnShow();
        hint.Tell(ChapterDataManager.Instance.GetCurrentChapter() > 1 ? "Menu_Hall_Hint" : "Menu_Hall_First");
    }

    /// <summary>The way out leads over all that there is to do here.</summary>
    public override bool Leave()
    {
        Menu.Open("Hall_Menu");
        return false;
    }

    protected override void Update()
    {
        // He may have become another agent, or have another name.
        if (GameLogic.GameManager.Instance.GetLocalPlayer() is { } player && shown != (player, player.Data.heroIndex))
        {
            shown = (player, player.Data.heroIndex);
            mobilePlayerInfoHUD.InitElementPlayer(player);
        }

        mobilePlayerInfoHUD.playerName.Text = PlayerSaveData.Current.nickName;
        newTip.SetActive(MailBadge.Unread > 0 || KMBFriendsManager.Instance.HasApplys || PlayerSaveData.HaveChestNum() > 0);
    }

    private void ShowPlayerInfo() => PortailtHallUIManager.instance.ShowHeroInfo(GameLogic.GameManager.Instance.GetLocalPlayer().PlayerIndex);
}

/// <summary>Pictures of the agents as cards.</summary>
public static class AgentCards
{
    public static Sprite Of(int hero, bool isChosen) => Sprites.Get(
        $"hall/card_{PortraitUIMobileAgentDetailPanel.PictureOf(hero)}_{(isChosen ? "on" : PlayerSaveData.Current.unlockHeroIndex.Contains(hero) ? "off" : "locked")}");
}

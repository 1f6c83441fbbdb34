using GameLogic;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex.UI;

/// <summary>What the player has and can do, while he walks through the hall.</summary>
public sealed class UIMobileHallHUD : MenuPage
{
    public UIMobilePlayerInfoHUD mobilePlayerInfoHUD;

    /// <summary>There is mail, a chest or an award, or somebody wants to be the player's friend.</summary>
    public GameObject newTip;
    public KeyLine hint;

    private (Player, int Hero, UIWindow Top) shown;

    /// <summary>Whoever has not won a run yet is shown the way into one, after the first that it leads further, and after the last that it does so again.</summary>
    public override void WindowOnShow()
    {
        base.WindowOnShow();
        hint.Tell(ChapterDataManager.Instance.GetCurrentChapter() switch { 1 => "Menu_Hall_First", 2 => "Menu_Hall_Next", _ when Difficulties.NextLine != null => "Menu_Hall_Harder", _ => "Menu_Hall_Hint" });
    }

    /// <summary>Gifts that are new show themselves one after the other, and not while all windows are being closed.</summary>
    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        PortailtHallUIManager.instance.DelayDoAction(PortailtHallUIManager.instance.OfferGift);
    }

    /// <summary>The way out leads over all that there is to do here.</summary>
    public override bool Leave()
    {
        Menu.Open("Hall_Menu");
        return false;
    }

    protected override void Update()
    {
        // He may have become another agent, have another name, or have grown in a window.
        if (GameLogic.GameManager.Instance.GetLocalPlayer() is { } player && (player, player.Data.heroIndex, PortailtHallUIManager.currentWindow.Value) is var now && shown != now)
        {
            shown = now;
            GiveWhatTheAccountGives(player);
            mobilePlayerInfoHUD.InitElementPlayer(player);
        }

        mobilePlayerInfoHUD.playerName.Text = PlayerSaveData.Current.nickName;
        newTip.SetActive(MailBadge.Unread > 0 || KMBFriendsManager.Instance.HasApplys || PlayerSaveData.HaveChestNum() > 0
            || RedDotManager.HasReason(RedDotManager.Path_Root_Mission) || RedDotManager.HasReason(RedDotManager.Path_Root_SevenDay));
    }

    /// <summary>Only runs do it by themselves; here he is as strong as the agents' page says.</summary>
    private static void GiveWhatTheAccountGives(Player player)
    {
        var account = PortailtHallUIManager.instance.GetPlayerAttributeOutGame(player.Data.heroIndex);
        (player.Attr.maxHp, player.Attr.damage, player.Attr.extrDamageRatio) = (account.maxHp, account.damage, account.extrDamageRatio);
        player.Attr.AddHp(player.Attr.ClampMaxHp, false);
    }

    private void ShowPlayerInfo() => PortailtHallUIManager.instance.ShowHeroInfo(GameLogic.GameManager.Instance.GetLocalPlayer().PlayerIndex);
}

/// <summary>Pictures of the agents as cards.</summary>
public static class AgentCards
{
    public static Sprite Of(int hero, bool isChosen) => Sprites.Get(
        $"hall/card_{PortraitUIMobileAgentDetailPanel.PictureOf(hero)}_{(isChosen ? "on" : PlayerSaveData.Current.unlockHeroIndex.Contains(hero) ? "off" : "locked")}");
}

using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The hall of the broad screens: who goes out, and the doors to the bar, the handbook and the next run.</summary>
public sealed class UIMobileHallHUD : MenuPage
{
    public Label playerName;
    public Label cassetteLabel;
    public Image[] agentCards;

    private static int Chosen
    {
        get => PlayerSaveData.Current.lastSelectIndex;
        set => PlayerSaveData.Current.lastSelectIndex = value;
    }

    public override void Init()
    {
        if (Inited)
        {
            return;
        }

        base.Init();
        for (var i = 0; i < agentCards.Length; i++)
        {
            var hero = i;
            agentCards[i].GetComponentInParent<Button>().OnClick += () => Choose(hero);
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        playerName.Text = PlayerSaveData.Current.nickName;
        cassetteLabel.Text = StringPool.GetCachedString(PlayerSaveData.Current.cassette.Value);
        ShowAgents();
    }

    private void Choose(int hero)
    {
        if (!PlayerSaveData.Current.unlockHeroIndex.Contains(hero))
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Hero_NotUnlock_To_Use"));
            return;
        }

        Chosen = hero;
        ShowAgents();
    }

    private void ShowAgents()
    {
        for (var i = 0; i < agentCards.Length; i++)
        {
            agentCards[i].Sprite = AgentCards.Of(i, i == Chosen);
        }
    }

    private void StartGame() => Menu.Open("Start_Game");

    private void ShowCommonUpgradePanel() => Menu.Open("Upgrades");

    private void ShowTalentPanel() => Menu.Open("Talents");

    private void ShowHallBartenderPanel() => Menu.Open("Bartender");

    private void ShowHandBookPanel() => Menu.Open("Handbook");

    private void ShowFriendsPanel() => Menu.Open("Friends");

    private void ShowStatPanel() => Menu.Open("Statistics");
}

/// <summary>Pictures of the agents as cards.</summary>
public static class AgentCards
{
    public static Sprite Of(int hero, bool isChosen) => Sprites.Get(
        $"hall/card_{PortraitUIMobileAgentDetailPanel.PictureOf(hero)}_{(isChosen ? "on" : PlayerSaveData.Current.unlockHeroIndex.Contains(hero) ? "off" : "locked")}");
}

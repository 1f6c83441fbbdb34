using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

// Doors that come and go: gifts for a while, activities, functions that open with the player's progress.
public sealed partial class PortrailUIMobileLevelMapPage
{
    private static readonly int lastSignIn = 7;

    public PortraitUIMobileUpLevelMapUpDownBtn leftSide;
    public PortraitUIMobileUpLevelMapUpDownBtn rightSide;
    public PortraitUIMoblieFunctionButton towerFunction;

    /// <summary>Lies over the way to others until the account's level opens it.</summary>
    public GameObject coopLocked;

    // Weapons that can be borrowed, and the one that comes along
    public GameObject ticketBtn;
    public Image ticketIcon;
    public GameObject ticketChosen;

    private readonly List<PortraitUIMobileLimitedGftShowButton> spawned = [];

    /// <summary>Shows the offers as they are now.</summary>
    public void RefreshDisplayInfos() => HallOffers.Refresh(
        () =>
        {
            if (this.IsAlive())
            {
                RefreshDoors();
            }
        },
        () =>
        {
            if (this.IsAlive())
            {
                ShowGiftButtons();

                // What is known already is told while the hall still opens: the news of the run come first.
                Hall?.DelayDoAction(Hall.OfferGift);
            }
        });

    private static bool HasBattlePass()
    {
        if (!PlayerSaveData.Current.TryGetActivity(ActivityType.EA_BattlePass, out _, out var pass) || pass.GetActivityStep() == ActivityStep.Close)
        {
            return false;
        }

        // All of it was taken, not the last level alone, and so were the awards of chapters behind the same door.
        var last = Activity_BattlePassManager.Instance.GetAllItem().Count;
        return !(IsTaken($"free_{last}") && IsTaken($"payed_{last}") && PortraitUIMobileMainBattlePassPanel.GetRedDotNum() == 0 && PortraitUIMobilePlanetBattlePassPanel.IsDone);

        bool IsTaken(string key) => pass.customData?.TryGetValue(key, out var value) == true && int.TryParse(value, out var number) && number > 0;
    }

    private static bool HasSevenDays() => PlayerSaveData.Current.TryGetActivity(ActivityType.EA_SevenDayLogin, out _, out var week)
        && !(week.customData?.TryGetValue("sign_count", out var value) == true && int.TryParse(value, out var days) && days >= lastSignIn);

    private void ShowTickets()
    {
        var chosen = WeaponTickets.Held.Find(static held => held.Ticket.TargetID == WeaponTickets.Chosen).Ticket;
        ticketBtn.SetActive(WeaponTickets.Held.Count > 0);
        ticketIcon.Sprite = chosen?.GetSprite() ?? Sprites.Get("icons/sword");
        ticketChosen.SetActive(chosen != null);
    }

    /// <summary>Levels open some of them.</summary>
    public void RefreshDoors()
    {
        ShowTickets();
        PortraitUIMobileDiscordPanel.AskIfOpen(open =>
        {
            if (this.IsAlive())
            {
                leftSide.TryChangeNodeGroup(leftSide.socialBtn, open);
            }
        });
        leftSide.allFunctionButton.ForEach(static door => door.RefreshUI());
        rightSide.allFunctionButton.ForEach(static door => door.RefreshUI());
        towerFunction.RefreshUI();
        coopLocked.SetActive(!PortailtHallUIManager.MultiPlayerUnlocked(out _));
        leftSide.TryChangeNodeGroup(leftSide.mainBattlePass, HasBattlePass());
        rightSide.TryChangeNodeGroup(rightSide.sevenDayNode, HasSevenDays());
        rightSide.TryChangeNodeGroup(rightSide.awayBtn, PlayerSaveData.Current.mineUAV.Any());
        ShowInviteButton();
    }

    /// <summary>Friends call the player into their lobbies.</summary>
    public void ShowInviteButton() => rightSide.TryChangeNodeGroup(rightSide.friendInviteButton, MatchmakingInviteManager.Instance.ReveiveInviteList.Count > 0);

    /// <summary>Whoever cannot answer yet sees that somebody calls.</summary>
    private void OnInvited()
    {
        ShowInviteButton();
        UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Get_Battle_Together_Apply"));
        if (Hall?.GetWindow<UIMobileAcceptFriendInvite>() is not { window.isVisible: true })
        {
            Hall?.Calls.Hear();
        }
    }

    private void ShowGiftButtons()
    {
        var gifts = HallOffers.Gifts;
        spawned.ForEach(button => leftSide.TryChangeNodeGroup(button.GameObject, false));
        var room = Math.Max(1, leftSide.Room - leftSide.Count);
        gifts.RemoveRange(Math.Min(room, gifts.Count), Math.Max(0, gifts.Count - room));
        var showBtnTemplate = leftSide.showBtnTemplate;
        while (spawned.Count < gifts.Count)
        {
            var made = GameObject.Instantiate(showBtnTemplate.GameObject, showBtnTemplate.Transform.Parent);
            made.Transform.SiblingIndex = showBtnTemplate.Transform.SiblingIndex + 1 + spawned.Count;
            spawned.Add(made.GetComponent<PortraitUIMobileLimitedGftShowButton>());
        }

        for (var i = 0; i < spawned.Count; i++)
        {
            leftSide.TryChangeNodeGroup(spawned[i].GameObject, i < gifts.Count);
            if (i < gifts.Count)
            {
                spawned[i].RefreshUI(gifts[i]);
            }
        }
    }
}

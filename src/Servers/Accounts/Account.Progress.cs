using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

// How far the player has come.
public sealed partial class Account
{
    /// <summary>The row of the player's account level: caps on stamina, friends, relics. A newer build may have more levels.</summary>
    public AccountLevel Level => AccountLevelManager.Instance.GetItem(Info.accountLevel.level) ?? AccountLevelManager.Instance.GetAllItem()[^1];

    /// <summary>Whether the player has passed an episode. Episode 0 is passed as soon as its chapter is open.</summary>
    public bool HasPassed(int chapter, int episode) => chapter < Info.chapter || (chapter == Info.chapter && episode <= Info.episode);

    /// <summary>One that has begun and not ended.</summary>
    public Battle FindBattle(ulong id) => Battles.Find(battle => battle.Id == id);

    public int LastPassedChapter => Info.episode < Catalogue.LastEpisode(Info.chapter) ? Info.chapter - 1 : Info.chapter;

    /// <summary>Moves the player on and unlocks what lies on the way. Going back is no progress.</summary>
    /// <param name="chapter">The chapter now open.</param>
    /// <param name="episode">The last episode of it that was passed.</param>
    public void Reach(int chapter, int episode)
    {
        if (HasPassed(chapter, episode))
        {
            return;
        }

        var before = (Info.chapter, Info.episode);
        (Info.chapter, Info.episode) = (chapter, episode);
        foreach (var row in ChapterUnlockManager.Instance.GetAllItem().Where(row => IsNew(row.Chapter, row.Episode)))
        {
            row.UnlockChip?.ForEach(UnlockChip);
            row.UnlockWeapon?.ForEach(UnlockWeapon);
        }

        foreach (var row in FunctionUnlockManager.Instance.GetAllItem().Where(row => IsNew(row.Chapter, row.Episode)))
        {
            (Info.unlockFunctions ??= []).Add((int)row.Type);
            ((Info.newUnlockInfo ??= new()).newUnlockFunctions ??= []).Add((int)row.Type);
            Changed |= AllItemValueChangeType.NewUnlockTip;
        }

        bool IsNew(int c, int e) => HasPassed(c, e) && (c, e).CompareTo(before) > 0;
    }

    /// <summary>Experience of the account. A new level brings diamonds, and the player hears of it at once.</summary>
    public void AddExp(int exp)
    {
        var info = Info.accountLevel;
        var before = info.level;
        var diamonds = 0;
        info.exp += exp;
        while (AccountLevelManager.Instance.GetItem(info.level + 1) is { } next && info.exp >= next.RequiredExp)
        {
            info.level++;
            diamonds += next.AwardDiamond;
        }

        if (info.level > before)
        {
            Pushes.Add(new CallbackAccountLevelEvent
            {
                accountLevel = new AccountLevelInfo { level = info.level, exp = info.exp },
                prevLevel = before,
                getItems = Give(diamonds > 0 ? [new(Diamond, diamonds)] : new Dictionary<int, int>()),
            });
        }
    }
}

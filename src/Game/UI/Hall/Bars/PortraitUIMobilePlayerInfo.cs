/*
 * Shows the player's name, face, level and progress to the next level. While enabled,
 * PortraitUIMobilePlayerInfo follows the account level through a subscription; the name and face
 * come from the optional second component and are read only when UpdateTopPlayer runs.
 */
using System;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The player's name, face, level and wealth.</summary>
public sealed class PortraitUIMobilePlayerInfo : Component
{
    [Optional] public PortraitUIMobilePlayerNameAndAvtar nameAndAvtar;
    public Label playerLevel;
    public ValueBar expBar;

    /// <summary>
    /// The subscription, not the number; it is made in OnEnable and must be disposed in OnDisable.
    /// </summary>
    private IDisposable level;

    /// <summary>How far the experience has come from this level to the next, from 0 to 1.</summary>
    public static float GetLevelShare(AccountLevelInfo account)
    {
        // Without a next row the last level is reached, and the bar shows full.
        if (AccountLevelManager.Instance.GetItem(account.level) is not { } row || AccountLevelManager.Instance.GetItem(account.level + 1) is not { } next)
        {
            return 1;
        }

        // With 100 required for this level, 300 for the next and 150 earned, this is 50 / 200 =
        // 0.25, shown as 25 on the bar. The cast keeps the fraction.
        return Math.Min(1, (account.exp - row.RequiredExp) / (float)(next.RequiredExp - row.RequiredExp));
    }

    public void UpdateTopPlayer()
    {
        nameAndAvtar?.UpdateNameAndAvtar();
        UpdatePlayerLevel();
    }

    public void UpdatePlayerLevel()
    {
        // Before there is an account, level 1 without experience stands in.
        var account = PlayerSaveData.Current.accountLevel.Value ?? new AccountLevelInfo { level = 1 };
        ShowPlayerLevelAndExp(account.level, GetLevelShare(account));
    }

    public void ShowPlayerLevelAndExp(int level, float share)
    {
        playerLevel.Text = StringPool.GetCachedString(level);
        expBar.Value = share * 100;
    }

    protected override void OnEnable()
    {
        level = PlayerSaveData.Current.accountLevel.Subscribe(UpdatePlayerLevel);
        UpdateTopPlayer();
    }

    protected override void OnDisable() => level.Dispose();
}

public sealed class PortraitUIMobilePlayerNameAndAvtar : Component
{
    public Image playerAvatar;
    public Label playerName;

    public void UpdateNameAndAvtar()
    {
        var save = PlayerSaveData.Current;
        playerAvatar.Sprite = FriendTexts.Face(save.headIndex);
        UpdateName(save.nickName);
    }

    public void UpdateName(string name) => playerName.Text = name;
}

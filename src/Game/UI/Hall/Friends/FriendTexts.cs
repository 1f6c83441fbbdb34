using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>How players are shown to each other, and what the player is told about asking them.</summary>
public static class FriendTexts
{
    private static UIManager Windows => UIManager.Instance;

    public static string Progress(FriendSimpleData player)
    {
        var place = ChapterDataManager.Instance.GetPlace(player.chapter, player.episode);
        ChapterDataManager.Instance.GetPlanetByChapter(place.chapter, out var planet, out var chapter);
        return Texts.Format("UI_Friend_Final_Progress", planet, chapter, place.episode);
    }

    /// <param name="index">As the player has told it: there may be no such face.</param>
    public static Sprite Face(int index)
    {
        var faces = BrindlexConfig.Instance.playerHeaderIcons;
        return Sprites.Get(faces[Math.Clamp(index, 0, faces.Length - 1)]);
    }

    /// <summary>How many friends there are of how many.</summary>
    public static string Count(string key, int count) => Texts.Format(key, count, MaxFriends);

    /// <summary>Until <see cref="Answer"/> or the tip is hidden.</summary>
    public static void Wait(string key) => Windows.commonTip.ShowTip("", Texts.Get(key));

    /// <summary>The wait is over; the player hears why somebody did not become a friend.</summary>
    public static void Answer(FriendActionResult result)
    {
        Windows.commonTip.Hide();
        var refusal = result switch
        {
            FriendActionResult.RejectApply => Texts.Get("NoticeError_Other_Rejected_Your_Apply"),
            FriendActionResult.RemoteFriendFull => Texts.Get("NoticeError_Other_No_More_Friend_Count"),
            FriendActionResult.LocalFriendFull => Texts.Get("NoticeError_No_More_Friend_Count"),
            FriendActionResult.NoAnswer => Unanswered.Services,
            FriendActionResult.Fail => Texts.Get("NoticeError_Friend_Failed"),
            _ => null,
        };
        if (refusal != null)
        {
            Windows.commonHint.ShowErrorHint(refusal);
        }
    }

    private static int MaxFriends => Table.AccountLevelManager.Instance.GetItem(PlayerSaveData.Current.accountLevel.Value?.level ?? 1)?.MaxFriends ?? 0;
}

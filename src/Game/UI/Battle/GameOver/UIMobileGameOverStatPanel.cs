/*
 * Fills the page of numbers after a run: a stand for each player, the chips of the local player,
 * the totals, and for a lone player what struck him last. Show is the entry and does all of this
 * at once, except for the friend marks, which wait for the answer of the friends manager and reach
 * the stands through ShowFriends. Each UIMobileGameOverHeroStat is first set up without any marks,
 * so a run that isn't online, or a list that can't be had, leaves them hidden. Its two buttons act
 * on the player id that Setup stored.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What happened in a run, in numbers, and who took part in it.</summary>
public sealed class UIMobileGameOverStatPanel : Component
{
    private const float CountTime = 2;
    private const int MostChips = 18;

    /// <summary>Kings fill the place of a common monster.</summary>
    private const float kingZoom = 1;
    /// <summary>
    /// Larger than kingZoom: a common monster is drawn at three times the zoom of a king.
    /// </summary>
    private const float zoom = 3;

    /// <summary>Of the eight ways that a monster can look.</summary>
    private const int front = 6;

    /// <summary>One for each player there may be.</summary>
    public UIMobileGameOverHeroStat[] heros;
    public Label timeValue;
    public Label challengeRoomExploredValue;
    public Label killBossValue;
    public Label killValue;

    // For who played alone: how far he came, and what struck him last
    public GameObject ownRun;
    public Label wayLabel;
    public Label brokenBy;
    public GameObject killer;
    public SkeletonGraphic killerFigure;
    public Image killerThing;

    /// <summary>Stands there when nothing else does, and burns for who has won.</summary>
    public GameObject fire;
    public GameObject flame;

    public GameObject chipsOfRun;
    public PortraitUIMobileUnitDisplay chipTemplate;

    /// <summary>So many had no room.</summary>
    public Label moreChips;

    private CellPool<PortraitUIMobileUnitDisplay> chips;

    /// <param name="room">The one in which the run ended, of so many.</param>
    public void Show(int room, int rooms)
    {
        var players = GameLogic.GameManager.Instance.allPrePlayerData;
        for (var i = 0; i < heros.Length; i++)
        {
            heros[i].GameObject.SetActive(i < players.Length);
            // Stands beyond the number of players are only hidden; there is no data to set them up
            // with.
            if (i < players.Length)
            {
                heros[i].Setup(players[i]);
            }
        }

        if (GameLogic.GameManager.Instance.IsOnlineMultiPlayer)
        {
            // Asked after the stands are set up, because Setup hides the marks that the answer
            // turns on.
            KMBFriendsManager.Instance.GetFriendList(KMBFriendsManager.FriendListType.Friends, ShowFriends);
        }

        // Without a local player the list is empty, and ShowChips hides the whole block.
        ShowChips([.. (GameLogic.GameManager.Instance.GetLocalPlayer()?.UpgradeCards ?? []).Select(static card => card.DataWithBrands())]);
        ShowOwnRun();
        wayLabel.GameObject.SetActive(rooms > 0);
        // The room is held to the number of rooms: room 6 of 5 is told as 5 of 5. With no rooms
        // the label is hidden.
        wayLabel.Text = Texts.Format("GameOver_Way", Math.Min(room, rooms), rooms);
        timeValue.Text = RunNumbers.ToClock(PlayerSaveData.Current.statData.stat_OneGamePlaytime.intValue);
        ShowStatValue(CountTime);
    }

    public void ShowSample()
    {
        ownRun.SetActive(true);
        ShowKiller(new Downfall(MonsterDatabase.Instance.GetAllMonster(false).Find(static monster => monster.monsterType == ActorType.Monster).DataId, null, false, 0));
        fire.SetActive(false);
        ShowChips([.. UpgradeCardDatabase.Instance.GetAllUpgradeCards(true).Take(28)]);
    }

    private void ShowOwnRun()
    {
        var player = GameLogic.GameManager.Instance.IsSinglePlayer ? GameLogic.GameManager.Instance.GetLocalPlayer() : null;
        ownRun.SetActive(player != null);
        if (player == null)
        {
            return;
        }

        // What struck him counts only for a player who is dead; one who lives passes an empty
        // Downfall.
        ShowKiller(player.IsDead ? player.BrokenBy : default);
        // Reads what ShowKiller has just set, so it must come after it. A dead player whose killer
        // has no picture gets the fire without its flame, a living one gets it burning.
        fire.SetActive(!killer.ActiveSelf);
        flame.SetActive(!player.IsDead);
    }

    private void ShowKiller(Downfall by)
    {
        var monster = MonsterDatabase.Instance.Get(by.Monster);
        var who = by.LocalizedName();
        // The name doesn't depend on the picture: a cause with a name but nothing to draw still
        // gets its line of text.
        brokenBy.GameObject.SetActive(who != null);
        brokenBy.Text = Texts.Format("GameOver_BrokenBy", who);
        // A monster goes before a thing. The picture is checked here, so the last branch can read
        // it without asking again.
        killer.SetActive(monster != null || by.Thing?.picture != null);
        killerFigure.GameObject.SetActive(monster != null);
        killerThing.GameObject.SetActive(monster == null);
        if (monster != null)
        {
            killerFigure.Zoom = monster.IsKing ? kingZoom : zoom;
            MonsterTemplates.Show(killerFigure, MonsterTemplates.NameOf(monster));
            // The figure may have no data or no idle animation; then no animation is named. It is
            // chosen before Initialize, so that the figure starts with it.
            killerFigure.StartingAnimation = killerFigure.Data?.GetAnimation8DirByName("idle") is { } idle ? idle[front].aniName : "";
            killerFigure.Initialize();
        }
        else if (killer.ActiveSelf)
        {
            killerThing.Sprite = Sprites.Get(by.Thing.picture);
        }
    }

    private void ShowChips(UpgradeCardData[] cards)
    {
        // The pool is made at the first call and kept, so later calls use the same cells.
        var cells = (chips ??= new(chipTemplate)).Show(Math.Min(MostChips, cards.Length));
        chipsOfRun.SetActive(cells.Length > 0);
        // With 28 cards, 18 are shown and the label says +10; with 18 or fewer it is empty.
        moreChips.Text = cards.Length > cells.Length ? $"+{cards.Length - cells.Length}" : "";
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].RefreshUI(cards[i], 0, false);
        }
    }

    /// <summary>The list may come when the window is long gone. Where it could not be had, nobody knows who is a friend.</summary>
    private void ShowFriends(List<FriendSimpleData> friends)
    {
        if (!this.IsAlive() || KMBFriendsManager.Instance.MissesList)
        {
            return;
        }

        var game = GameLogic.GameManager.Instance;
        // The players are read anew when the answer comes, so the loop is held to both lengths.
        for (var i = 0; i < heros.Length && i < game.allPrePlayerData.Length; i++)
        {
            var id = game.allPrePlayerData[i].playerID;
            // A player without an id is treated like oneself: he can be neither thanked nor asked.
            heros[i].SetIsFriend(friends.Exists(friend => friend.id == id), string.IsNullOrEmpty(id) || id == game.GetLocalPrePlayerData().playerID);
        }
    }

    public void ShowStatValue(float showStatTime)
    {
        var (own, others) = (PlayerSaveData.Current.statData, PlayerSaveData.Current.teammateStatData);
        // Kills, of kings too, are those of the player and his teammates together; the rifts below
        // are the player's own.
        killValue.CountUp(0, own.stat_OneGameKillMonstersAccurate.intValue + others.stat_OneGameKillMonstersAccurate.intValue, showStatTime);
        killBossValue.CountUp(0, own.stat_OneGameKillBossNum.intValue + others.stat_OneGameKillBossNum.intValue, showStatTime);
        challengeRoomExploredValue.CountUp(0, own.stat_OneGameFinishRiftCount.intValue, showStatTime);
    }
}

/// <summary>One player of a run that is over.</summary>
public sealed class UIMobileGameOverHeroStat : Component
{
    public SkeletonGraphic heroAvatar;
    public Image pedestal;
    public Image headAvatar;
    public Label playerName;

    // For those who played along: a friend already, or somebody who could be one
    public GameObject friendHint;
    public GameObject addFriend;

    /// <summary>Thanks him, once a day.</summary>
    public GameObject praise;

    private string friendId;

    public void Setup(PrePlayerData data)
    {
        var config = BrindlexConfig.Instance;
        friendId = data.playerID;
        friendHint.SetActive(false);
        addFriend.SetActive(false);
        praise.SetActive(false);
        // The skin is set before Initialize, which builds the figure with it.
        heroAvatar.InitialSkinName = UIMobilePlayerDisplay.GetIdleSkinName(data.selectedHeroIndex);
        heroAvatar.Initialize();

        // Whoever went home before the end has left his pedestal empty.
        heroAvatar.GameObject.SetActive(!data.isKicked);
        pedestal.Sprite = Sprites.Get(config.heroPedestal[data.selectedHeroIndex]);
        headAvatar.Sprite = FriendTexts.Face(data.headIndex);
        // A player without a name is called by his hero.
        playerName.Text = string.IsNullOrEmpty(data.playerName) ? Localization.Get(Hero.GetHeroDataByIndex(data.selectedHeroIndex).name) : data.playerName;
    }

    public void SetIsFriend(bool isFriend, bool isme)
    {
        // Oneself gets no marks. A friend gets the hint and the praise, anyone else the button to
        // add him and the praise.
        friendHint.SetActive(isFriend && !isme);
        addFriend.SetActive(!isFriend && !isme);
        praise.SetActive(!isme);
    }

    private void OnBtnPraise()
    {
        // Hidden before the request goes out, so that a second press can't send another. The
        // notice of thanks comes only when the service reports no error.
        praise.SetActive(false);
        ServiceNetworkManager.Instance.Service.UpvoteAsync(new purchase.PlayerRequestUpvote { userID = friendId }, (head, _) =>
        {
            if (head.Errno == 0)
            {
                UIManager.Instance.commonHint.ShowHint(Texts.Format("Notice_Praised", playerName.Text));
            }
        });
    }

    /// <summary>One asks once.</summary>
    private void OnBtnAddFriend()
    {
        addFriend.SetActive(false);
        KMBFriendsManager.Instance.ApplyAddFriend(friendId, result =>
        {
            FriendTexts.Answer(result);
            // Only when no answer came may he be asked again; after any other result the button
            // stays hidden. The page may be gone by then, hence the check.
            if (result == FriendActionResult.NoAnswer && this.IsAlive())
            {
                addFriend.SetActive(true);
            }

            if (result == FriendActionResult.Success)
            {
                UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("Notice_Send_Friend_Apply_Success"));
            }
        });
    }
}

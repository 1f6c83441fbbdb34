using System;
using System.Collections.Generic;
using System.Linq;
using DungeonCookEx;
using GameLogic;
using Gravenmoor.Engine;
using pto;
using SceneDropType = Brindlex.Table.SceneDropType;

namespace Brindlex.UI;

/// <summary>Where several ways lead on: all players see them. The host chooses, or all do if the room was opened so.</summary>
public sealed class UIChooseRoom : UIWindowBase, ISampled
{
    /// <summary>By choice.</summary>
    public UIChooseRoomSlot[] elements;

    /// <summary>Who decides, and how long that takes.</summary>
    public Label pollText;

    private int curentSelect;
    private bool isConfirmed;
    private int voters;

    /// <summary>What the text says: the host's slot, the votes and the seconds.</summary>
    private (int, int, int) told;

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    private static bool IsHost => Game.GetLocalPlayer() is { } player && Game.IsHostPlayer(player);

    private static LogicVoteManager Vote => LogicVoteManager.Instance;

    private static List<RoomSimpleData> Rooms => Game.RoomFlow?.GetCurrConnectedRoomDatas() ?? [];

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        (isConfirmed, told) = (false, (-1, 0, 0));
        Show([.. Rooms.Select(static room => room.extra)]);
        if (!elements[0].toggle.IsOn && IsHost && !Vote.IsPoll)
        {
            Tell(0);
        }

        ShowButtonIndex(0);
    }

    /// <summary>The host thinks of this one.</summary>
    public void ShowButtonIndex(int index)
    {
        curentSelect = index;
        Mark();
        if (!Array.Exists(elements, way => way != elements[index] && UIEvents.Selected?.Transform.IsChildOf(way.Transform) == true))
        {
            // The battle may answer late: whoever has gone on to another way stays there.
            Focus(index);
        }
    }

    public void ShowSample()
    {
        Show([new() { dropType = SceneDropType.SceneDropTypeEnergy }, new() { dropType = SceneDropType.SceneDropTypeItem }, new() { dropType = SceneDropType.SceneDropTypeCoin }]);
        ShowButtonIndex(1);
        elements[1].Mark(true, 1, true);
        pollText.Text = Texts.Format("Vote_Count", 1, 3, 12);
    }

    protected override void Update()
    {
        if (window.isVisible && Game.GetLocalPlayer() != null)
        {
            // Who comes back after a lost line is asked again: his word may never have arrived.
            isConfirmed &= IsHost && !Services.BattleLink.DisableSendFrame;

            // Who leads may change while the window is open.
            Mark();
            if (UIEvents.Marked == elements[curentSelect].toggle.GameObject)
            {
                Focus(curentSelect);
            }
        }
    }

    private void Pause() => InGameUIManager.instance.ShowBreak();

    /// <summary>Keys never rest on the way that is chosen already, but on its button.</summary>
    private void Focus(int index)
    {
        if (elements[index].button.GameObject.ActiveSelf)
        {
            UIEvents.Select(elements[index].button.GameObject);
        }
    }

    private void Mark()
    {
        var (host, isPoll) = (Game.GetCurrHostPlayerIndex(), Vote.IsPoll);
        var own = isPoll ? Vote.GetChoice(Game.GetLocalPlayer()?.PlayerIndex ?? 0) : curentSelect;
        for (var way = 0; way < elements.Length; way++)
        {
            elements[way].Mark(way == own, isPoll ? VotersOf(way) : way == own ? 1 << host : 0, way == own && IsHost && !isPoll && !isConfirmed);
        }

        var (votes, seconds) = (isPoll ? Vote.CountVotes(out voters) : 0, isPoll ? (int)MathF.Ceiling(Vote.PollLeftTime) : 0);
        if (told != (host, votes, seconds))
        {
            told = (host, votes, seconds);
            pollText.Text = Game.IsLocalMultiPlay ? Texts.Format("Choose_Who", host + 1)
                : !Game.IsOnlineMultiPlayer || (IsHost && !isPoll) ? ""
                : !isPoll ? Texts.Format("Vote_Host", UIMobilePlayerInfoHUD.NameOf(host))
                : Vote.Counting ? Texts.Format("Vote_Ends", seconds)
                : Texts.Format("Vote_Count", votes, voters, seconds);
        }
    }

    /// <summary>A bit for each slot.</summary>
    private static int VotersOf(int way)
    {
        var bits = 0;
        for (var slot = 0; slot < Game.allPlayers.Count; slot++)
        {
            bits |= Vote.GetChoice(slot) == way ? 1 << slot : 0;
        }

        return bits;
    }

    private void Show(RoomSimpleExtra[] rooms)
    {
        for (var i = 0; i < elements.Length; i++)
        {
            var index = i;
            elements[i].GameObject.SetActive(i < rooms.Length);
            elements[i].Touched = () => Tell(index);
            elements[i].Confirmed = Confirm;
            if (i < rooms.Length)
            {
                elements[i].Show(rooms[i]);
            }
        }
    }

    private static void Tell(int index)
    {
        if (IsHost || Vote.IsPoll)
        {
            Services.BattleLink.Send(new CSelectVote { index = index }, Game.GetLocalPlayer().PlayerIndex);
        }
    }

    private void Confirm()
    {
        // A second tap would choose in the next room too.
        isConfirmed = true;
        Services.BattleLink.Send(new CConfirmVote { index = curentSelect }, Game.GetLocalPlayer().PlayerIndex);
        if (Rooms is { Count: > 1 } rooms)
        {
            ServiceNetworkManager.Instance.StatisticRoomSelect(rooms.Select(static room => room.extra.dropType), curentSelect);
        }
    }
}

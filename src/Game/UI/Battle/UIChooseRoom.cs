using System.Collections.Generic;
using System.Linq;
using DungeonCookEx;
using GameLogic;
using Gravenmoor.Engine;
using pto;
using SceneDropType = Brindlex.Table.SceneDropType;

namespace Brindlex.UI;

/// <summary>Where several ways lead on: all players see them, the host chooses.</summary>
public sealed class UIChooseRoom : UIWindowBase, ISampled
{
    /// <summary>By choice.</summary>
    public UIChooseRoomSlot[] elements;

    private int curentSelect;

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    private static bool IsHost => Game.GetLocalPlayer() is { } player && Game.IsHostPlayer(player);

    private static List<RoomSimpleData> Rooms => Game.RoomFlow?.GetCurrConnectedRoomDatas() ?? [];

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Show([.. Rooms.Select(static room => room.extra)]);
        elements[0].toggle.SetSilently(true);
        ShowButtonIndex(0);
    }

    /// <summary>The host thinks of this one.</summary>
    public void ShowButtonIndex(int index)
    {
        curentSelect = index;
        for (var i = 0; i < elements.Length; i++)
        {
            elements[i].Mark(i == index, IsHost);
        }
    }

    public void ShowSample()
    {
        Show([new() { dropType = SceneDropType.SceneDropTypeEnergy }, new() { dropType = SceneDropType.SceneDropTypeItem }, new() { dropType = SceneDropType.SceneDropTypeCoin }]);
        ShowButtonIndex(1);
    }

    private void Show(RoomSimpleExtra[] rooms)
    {
        var hero = Game.allPrePlayerData[Game.GetCurrHostPlayerIndex()].selectedHeroIndex;
        for (var i = 0; i < elements.Length; i++)
        {
            var index = i;
            elements[i].GameObject.SetActive(i < rooms.Length);
            elements[i].Touched = () => Tell(index);
            elements[i].Confirmed = Confirm;
            if (i < rooms.Length)
            {
                elements[i].Show(rooms[i], hero);
            }
        }
    }

    private static void Tell(int index)
    {
        if (IsHost)
        {
            Services.BattleLink.Send(new CSelectVote { index = index }, Game.GetLocalPlayer().PlayerIndex);
        }
    }

    private void Confirm()
    {
        // A second tap would choose in the next room too.
        elements[curentSelect].Mark(true, false);
        Services.BattleLink.Send(new CConfirmVote { index = curentSelect }, Game.GetLocalPlayer().PlayerIndex);
        if (Rooms is { Count: > 1 } rooms)
        {
            ServiceNetworkManager.Instance.StatisticRoomSelect(rooms.Select(static room => room.extra.dropType), curentSelect);
        }
    }
}

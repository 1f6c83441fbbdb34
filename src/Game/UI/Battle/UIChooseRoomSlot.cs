using System;
using Common;
using DungeonCookEx;
using GameLogic;
using Gravenmoor.Engine;
using SceneDropType = Brindlex.Table.SceneDropType;

namespace Brindlex.UI;

/// <summary>One way on, by what waits in its room. On it are the faces of those who want to go there.</summary>
public sealed class UIChooseRoomSlot : Component
{
    public Toggle toggle;
    public Button button;
    public GameObject HLImage;

    /// <summary>By slot.</summary>
    public Image[] heads;
    public Label typeText;
    public Label roomDesc;
    public Image typeImage;

    /// <summary>Touched by whoever sits here.</summary>
    public Action Touched { get; set; }

    public Action Confirmed { get; set; }

    /// <summary>What the room does not say itself, the kind of its reward does.</summary>
    public void Show(RoomSimpleExtra room)
    {
        var type = room.dropType == SceneDropType.SceneDropTypeNone ? RewardType.None : (RewardType)((int)room.dropType - 1);
        RewardDataWraper reward = null;
        GameConfig.Instance.roomFlowOptionConfigData?.rewardIcons.TryGetValue(type, out reward);
        typeImage.Sprite = TextureManager.Instance.GetSprite(Or(room.roomIconPath, reward?.rewardIcon, "图标路径"));
        typeText.Text = Or(room.roomName, reward == null ? null : Texts.Get(reward.rewardName), "房间名字");
        roomDesc.Text = Or(room.roomDesc, reward == null ? null : Texts.Get(reward.rewareDesc), "房间名描述");
        var players = GameLogic.GameManager.Instance.allPrePlayerData;
        for (var i = 0; i < Math.Min(heads.Length, players.Length); i++)
        {
            heads[i].Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[players[i].selectedHeroIndex]);
        }

        string Or(string own, string common, string what)
        {
            if (!string.IsNullOrEmpty(own))
            {
                return own;
            }

            if (reward == null)
            {
                Log.Error($"{type}类型房间的{what}没配");
            }

            return common ?? "";
        }
    }

    /// <param name="wantedBy">A bit for each slot.</param>
    public void Mark(bool isSelected, int wantedBy, bool canConfirm)
    {
        HLImage.SetActive(isSelected);
        if (toggle.IsOn != isSelected)
        {
            // Else a touch that the battle has not heard of, or one on the first way, could not be made again.
            toggle.SetSilently(isSelected);
        }

        for (var i = 0; i < heads.Length; i++)
        {
            heads[i].GameObject.SetActive((wantedBy & 1 << i) != 0);
        }

        button.GameObject.SetActive(isSelected && canConfirm);
    }

    private void OnChangeValue(bool on)
    {
        if (on)
        {
            Touched?.Invoke();
        }
    }

    private void OnConfirm() => Confirmed?.Invoke();
}

using System;
using Common;
using DungeonCookEx;
using GameLogic;
using Gravenmoor.Engine;
using SceneDropType = Brindlex.Table.SceneDropType;

namespace Brindlex.UI;

/// <summary>One way on, by what waits in its room. The host's face is on the one that he thinks of.</summary>
public sealed class UIChooseRoomSlot : Component
{
    public Toggle toggle;
    public Button button;
    public GameObject HLImage;
    public Image head;
    public Label typeText;
    public Label roomDesc;
    public Image typeImage;

    /// <summary>Touched by whoever sits here.</summary>
    public Action Touched { get; set; }

    public Action Confirmed { get; set; }

    /// <summary>What the room does not say itself, the kind of its reward does.</summary>
    public void Show(RoomSimpleExtra room, int hostHero)
    {
        var type = room.dropType == SceneDropType.SceneDropTypeNone ? RewardType.None : (RewardType)((int)room.dropType - 1);
        if (GameConfig.Instance.roomFlowOptionConfigData is not { } signs || !signs.rewardIcons.TryGetValue(type, out var reward))
        {
            Log.Error($"{type}类型房间的图标路径没配");
            return;
        }

        typeImage.Sprite = TextureManager.Instance.GetSprite(string.IsNullOrEmpty(room.roomIconPath) ? reward.rewardIcon : room.roomIconPath);
        typeText.Text = string.IsNullOrEmpty(room.roomName) ? Texts.Get(reward.rewardName) : room.roomName;
        roomDesc.Text = string.IsNullOrEmpty(room.roomDesc) ? Texts.Get(reward.rewareDesc) : room.roomDesc;
        head.Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[hostHero]);
    }

    public void Mark(bool isSelected, bool canConfirm)
    {
        HLImage.SetActive(isSelected);
        head.GameObject.SetActive(isSelected);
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

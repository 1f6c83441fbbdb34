/*
 * Shows on one room's mark who has voted for it and, if the mark has such a label, the time left.
 * Heads and colour masks are indexed by player, and each head's parent object is switched to add
 * or remove a vote. lastTime keeps the label from being written again for the same number.
 */
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The mark of a room that the players may vote for.</summary>
public sealed class UIPollItem : Component
{
    // By player.
    public Image[] playersHead;
    public Image[] colorMask;
    public Image roomIcon;
    [Optional] public Label countDown;

    /// <summary>Turns to the door; the rest keeps upright where its centre has come to lie.</summary>
    public GameObject rotationNode;
    public GameObject rotationCenter;
    public GameObject offsetCenter;

    /// <summary>
    /// -1 stands for no number shown.
    /// </summary>
    private int lastTime = -1;

    public void AddHead(int playerIndex, Sprite avatar)
    {
        // RemoveHead hides the parent, so it must be shown again here or the head stays invisible.
        playersHead[playerIndex].Transform.Parent.GameObject.SetActive(true);
        playersHead[playerIndex].Sprite = avatar;
        playersHead[playerIndex].GameObject.SetActive(true);
        colorMask[playerIndex].GameObject.SetActive(true);
    }

    public void RemoveHead(int playerIndex) => playersHead[playerIndex].Transform.Parent.GameObject.SetActive(false);

    public void ClearAllPlayersHead()
    {
        for (var i = 0; i < playersHead.Length; i++)
        {
            RemoveHead(i);
        }
    }

    public void UpdateCountDown(int time)
    {
        if (time != lastTime)
        {
            lastTime = time;
            countDown.Text = StringPool.GetCachedString(time);
            countDown.GameObject.SetActive(true);
        }
    }

    public void CloseCountDown()
    {
        // Forgotten, so that a new countdown starting at the same number, say 5 after 5, is shown
        // again.
        lastTime = -1;
        countDown?.GameObject.SetActive(false);
    }

    public void SetRoomIcon(Sprite sprite) => roomIcon.Sprite = sprite;

    protected override void Awake()
    {
        // Heads added before this runs are hidden again.
        CloseCountDown();
        ClearAllPlayersHead();
    }
}

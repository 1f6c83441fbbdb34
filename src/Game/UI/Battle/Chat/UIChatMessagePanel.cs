using System;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex.UI;

/// <summary>Ready sentences in a ring. One is said by a tap, by its key, or by pushing the right stick towards it and letting go.</summary>
public sealed class UIChatMessagePanel : UIPanelBase, ISampled
{
    /// <summary>A stick that is pushed less rests.</summary>
    private const float ignoreValue = 0.3f;
    private const float lerpSpeed = 3;

    /// <summary>From the middle to where the stick's knob goes.</summary>
    private const float Reach = 110;

    /// <summary>Clockwise from the top.</summary>
    public UIMessageSlot[] messageSlotList;

    // In the middle: the knob for who pushes a stick, a sign for all others
    public GameObject joyStickImageNode;
    public GameObject mouseImageNode;

    private UIMessageSlot current;
    private bool block;

    /// <summary>The keyboard is in use: each sentence shows its key.</summary>
    public bool isKeyBoard { get; set; }

    public override bool AnswersBack => true;

    public void SetData()
    {
        joyStickImageNode.SetActive(!isKeyBoard);
        mouseImageNode.SetActive(isKeyBoard);
        var messages = BrindlexConfig.Instance.messageLocalizeKey;
        var input = UIManager.Instance.RewiredInput;
        for (var i = 0; i < messageSlotList.Length; i++)
        {
            messageSlotList[i].GameObject.SetActive(i < messages.Length);
            if (i < messages.Length)
            {
                messageSlotList[i].Show(this, i, Texts.Get(messages[i]), isKeyBoard ? ControllerGlyphs.GetGlyph(input, ControllerType.Keyboard, $"Message0{i + 1}") : null);
            }
        }
    }

    public override void Show()
    {
        base.Show();
        (block, current) = (false, null);
        joyStickImageNode.GetComponent<UIRect>().Position = Vector2.Zero;
    }

    /// <summary>Says what was chosen, if anything was.</summary>
    public override void Close()
    {
        if (current is { GameObject.ActiveSelf: true })
        {
            Services.BattleLink.Send(new CChatMessage { value = current.MessageIndex }, GameLogic.GameManager.Instance.GetLocalPlayer().PlayerIndex);
        }

        current = null;
        base.Close();
    }

    public void ShowSample()
    {
        isKeyBoard = true;
        SetData();
        messageSlotList[2].Selecte();
    }

    /// <summary>It lights up, and the panel closes behind it.</summary>
    public void Say(UIMessageSlot slot)
    {
        if (!block)
        {
            block = true;
            Select(slot);
            Tween.Restart(slot.GameObject, "Send");
        }
    }

    /// <summary>The sentence in that direction; the first lies straight up.</summary>
    public static int SectorOf(Vector2 direction, int count)
    {
        var sector = 360f / count;
        var angle = float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Y));
        return (int)(((angle < 0 ? angle + 360 : angle) + sector / 2) / sector) % count;
    }

    protected override void Update()
    {
        if (!block && UIManager.Instance.RewiredInput is { } input)
        {
            Follow(new Vector2(input.GetAxis("UIHorizontal_Right"), input.GetAxis("UIVertical_Right")));
        }
    }

    private void Follow(Vector2 stick)
    {
        var knob = joyStickImageNode.GetComponent<UIRect>();
        if (stick.Length() > ignoreValue)
        {
            var slot = messageSlotList[SectorOf(stick, messageSlotList.Length)];
            knob.Position = Vector2.Normalize(slot.GetComponent<UIRect>().Position) * Reach;
            Select(slot);
            return;
        }

        knob.Position = Vector2.Lerp(knob.Position, stick * Reach, Math.Min(1, GameTime.UnscaledDelta * lerpSpeed));
        if (current != null)
        {
            Close();
        }
    }

    private void Select(UIMessageSlot slot)
    {
        if (current != slot)
        {
            current?.DeSelecte();
            current = slot;
            slot.Selecte();
        }
    }
}

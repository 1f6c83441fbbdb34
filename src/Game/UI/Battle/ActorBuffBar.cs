/*
 * Draws an actor's buffs as a centred row of signs. RefreshSlots walks the container, gives each
 * buff that has a picture and may be shown the next slot, and switches off the slots left over;
 * these stay in the list for reuse, so it never shrinks. Each slot then looks at its own buff in
 * Update, for the blinking and the count, without a further refresh.
 */
using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex;

/// <summary>The row of buffs over an actor's head.</summary>
public sealed class ActorBuffBar : Component
{
    private const float Spacing = 0.36f;

    // Kept for the next buffs.
    private readonly List<ActorBuffSlot> buffSlots = [];

    public bool IsEmpty { get; private set; } = true;

    public void RefreshSlots(BuffContainer container)
    {
        var used = 0;
        foreach (var buff in container.GetAllBuff())
        {
            if (buff.ConfigData.showOnUI && !string.IsNullOrEmpty(buff.ConfigData.hudImagePath))
            {
                if (used == buffSlots.Count)
                {
                    buffSlots.Add(new GameObject("buff", Transform).AddComponent<ActorBuffSlot>());
                }

                // Every refresh calls this for each visible buff, so signs that were already there
                // jump out again too.
                buffSlots[used++].Show(buff);
            }
        }

        IsEmpty = used == 0;
        for (var i = 0; i < buffSlots.Count; i++)
        {
            buffSlots[i].GameObject.SetActive(i < used);
            // Centres the used slots on the actor: three stand at -0.36, 0 and 0.36, two at -0.18
            // and 0.18.
            buffSlots[i].Transform.LocalPosition = new Vector3((i - (used - 1) / 2f) * Spacing, 0, 0);
        }
    }
}

/// <summary>One buff: its sign, how often it counts, and a blinking before it ends.</summary>
public sealed class ActorBuffSlot : Component
{
    private const float Size = 0.34f;
    private static readonly FP blinkTime = 1;
    private const float BlinksPerSecond = 5;

    // A sign that comes or is renewed jumps out.
    private const float AppearSize = 1.5f;
    private const float AppearTime = 0.2f;

    private SimpleBuff buff;
    private SpriteRenderer icon;
    private TextMesh stackText;

    public void Show(SimpleBuff buff)
    {
        this.buff = buff;

        // Also while the actor is hidden, when nothing awakes.
        if (icon == null)
        {
            Create();
        }

        icon.Sprite = TextureManager.Instance.GetSprite(buff.ConfigData.hudImagePath);
        // Scales a sign to the same height whatever its picture: one 0.68 high gets 0.34 / 0.68 =
        // 0.5, and starts the tween at 0.75. Without a sprite the scale is 1, which avoids reading
        // its bounds.
        var size = new Vector2(icon.Sprite == null ? 1 : Size / (icon.Sprite.Max.Y - icon.Sprite.Min.Y));
        Tween.Scale(GameObject, size, AppearTime, Gravenmoor.Engine.Ease.OutBack).From = new Vector4(size * AppearSize, 0, 0);
        icon.Color = Color.White;
    }

    protected override void Update()
    {
        // Twice the rate, because a blink has a dim and a bright half: at 5 a second each half
        // lasts 0.1 seconds. Buffs that last forever do not blink.
        var hidden = !buff.IsLastForever && buff.TimeLeft <= blinkTime && (int)(GameTime.Now * BlinksPerSecond * 2) % 2 == 0;
        icon.Color = Color.White.WithAlpha(hidden ? 0.25f : 1);

        // Some blows take stacks away without telling.
        stackText.Text = buff.ConfigData.stackType == BuffStackType.Stack ? StringPool.GetCachedString(buff.StackNum) : "";
    }

    private void Create()
    {
        icon = GameObject.AddComponent<SpriteRenderer>();
        var text = new GameObject("count", Transform);
        text.Transform.LocalPosition = new Vector3(0.2f, -0.2f, -0.01f);
        stackText = text.AddComponent<TextMesh>();
        (stackText.FontSize, stackText.Outline, stackText.SortingOrder) = (44, 6, 1);
    }
}

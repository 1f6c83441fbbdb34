using System.Collections.Generic;
using System.Numerics;
using Brindlex.UI;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// Floating numbers over the head; those that come close together take places of their own.
public partial class ActorDisplay
{
    private const float SameBurst = 0.25f;
    private const float Jitter = 0.24f;

    /// <summary>Critical hits are large: they leave the head free, with the life and the warning over it.</summary>
    private const float CriticalHeight = 0.45f;

    private static readonly Vector2[] hintNumPos = [new(0, 0.28f), new(0, -0.04f), new(0, 0.64f), new(-0.64f, 0.28f), new(0.64f, 0.28f)];

    private static readonly List<HintNumber> attachedNumbers = [];

    private int hintNumPosIndex;
    private double lastTimeShowHintNum;

    /// <summary>Money that came while the room's clearing is celebrated, shown in one sum.</summary>
    private int coinNumStack;
    private float coinNumStackTimeCount;

    public void ShowDamageNum(int value, HintNumberType type)
    {
        if (value == 0)
        {
            return;
        }

        var data = Entity.Data;
        var offset = (data.customHintNumberOffset ? data.hintNumberOffset : data.headPositionOffset) * Entity.Scale;
        hintNumPosIndex %= hintNumPos.Length;
        var place = new Vector2(Position.X, Position.Y) + offset.ToVector2() + hintNumPos[hintNumPosIndex++]
            + new Vector2(GameRandom.Range(-Jitter, Jitter), GameRandom.Range(-Jitter, Jitter));
        lastTimeShowHintNum = GameTime.Now;
        if (type == HintNumberType.Criticle)
        {
            place.Y += CriticalHeight;
            FmodPlayer.PlayEventOnObjOneShot(BodyPosition, GameObject, BrindlexConfig.Instance.criticalHitSfx);
        }

        if (HintNumberManager.Instance.ShowAt(place, value, type, false) is { } number)
        {
            AddChild(number.GameObject, 0);
            number.size.LocalScale = Vector2.One / Transform.LocalScale;
        }
    }

    /// <summary>What was struck before it vanished is still to be read there, and not where it comes back.</summary>
    protected void LeaveNumbers()
    {
        internalSpawnPoolRoot.GetComponentsInChildren(attachedNumbers);
        foreach (var number in attachedNumbers)
        {
            number.OnDisplayDeSpawned();
        }
    }

    private void OnShowHintNumber(ShowHintNum e)
    {
        if (e.type == HintNumberType.Money && UIMobileBattleHUD.InClearRoomFX)
        {
            coinNumStack += e.value;
            coinNumStackTimeCount = 0;
        }
        else
        {
            ShowDamageNum(e.value, e.type);
        }
    }

    private void UpdateNumbers()
    {
        if (GameTime.Now - lastTimeShowHintNum >= SameBurst)
        {
            hintNumPosIndex = 0;
        }

        if (coinNumStack != 0 && (coinNumStackTimeCount += GameTime.Delta) > SameBurst)
        {
            ShowDamageNum(coinNumStack, HintNumberType.Money);
            coinNumStack = 0;
            coinNumStackTimeCount = 0;
        }
    }
}

/*
 * Drives the hit flash through two values in the skeleton's property block, _White for strength
 * and _WhiteColor for tint. An attack event reaches OnReceiveAttackInfo, which calls SetHurtWhite
 * once enough time has passed. That stamps the start time, and LateUpdate then lowers the strength
 * until it reaches zero. Despawning calls SetHurtWhite with false, which clears the flash at once.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// A hit lights the figure up in the colour of its element and fades.
public partial class ActorDisplay
{
    /// <summary>Seconds; 0 for none.</summary>
    protected float finalHurtBlinkDuration;
    private double hurtWhiteStartTime;
    private bool isInHurtBlink;

    /// <summary>Least seconds from one flash to the next.</summary>
    protected virtual float HurtBlinkInterval => 0;

    public virtual void OnReceiveAttackInfo(ReceiveAttackInfo e)
    {
        // With the default interval of 0 each hit restarts the flash. An override of 0.5 would
        // ignore a hit 0.3 seconds after the last start, and the ignored hit does not move that
        // start.
        if (GameTime.Now - hurtWhiteStartTime >= HurtBlinkInterval)
        {
            SetHurtWhite(true, e.info.damage?.elementType ?? DamageElementType.None);
        }
    }

    public void SetHurtWhite(bool blink, DamageElementType element)
    {
        if (finalHurtBlinkDuration <= 0)
        {
            return;
        }

        isInHurtBlink = blink;
        hurtWhiteStartTime = GameTime.Now;
        var block = skeletonAnimation.PropBlock;
        block.SetFloat("_White", blink ? 1 : 0);
        var config = BrindlexConfig.Instance;
        block.SetColor("_WhiteColor", element switch
        {
            DamageElementType.Fire => config.hurtBlinkFireColor,
            DamageElementType.Frozen => config.hurtBlinkFrozenColor,
            DamageElementType.Lightning => config.hurtBlinkLightningColor,
            DamageElementType.Poison => config.hurtBlinkPoisonColor,
            DamageElementType.None => config.hurtBlinkNormalColor,
            _ => block.GetColor("_WhiteColor"),
        });
    }

    /// <summary>Goes on after the unit has gone: nobody dies white.</summary>
    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!isInHurtBlink)
        {
            return;
        }

        // The fade is linear: with a duration of 0.2, a frame 0.05 seconds after the start gets 1
        // - 0.25 = 0.75.
        var left = 1 - (float)((GameTime.Now - hurtWhiteStartTime) / finalHurtBlinkDuration);
        if (left > 0)
        {
            skeletonAnimation.PropBlock.SetFloat("_White", left);
        }
        else
        {
            isInHurtBlink = false;
            skeletonAnimation.PropBlock.SetFloat("_White", 0);
        }
    }
}

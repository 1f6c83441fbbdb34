/*
 * Picks a buff's body and foot effects by its owner's body size. The record holds the effect
 * numbers and maps a size to a pair; the buff overrides the two display hooks of SimpleBuff, which
 * that class calls on start, on stacking and on removal, and passes the pair on to the inherited
 * ShowFX.
 */
namespace GameLogic;

/// <summary>A buff that wraps its owner's body: its effects come in three sizes, of which the small ones are those of every buff.</summary>
public abstract class SizedEffectBuffData : SimpleBuffData
{
    [Ref(typeof(EffectDatabase))] public int mediumBodyEffect;
    [Ref(typeof(EffectDatabase))] public int mediumFootEffect;
    [Ref(typeof(EffectDatabase))] public int mediumRemoveBodyEffect;
    [Ref(typeof(EffectDatabase))] public int mediumRemoveFootEffect;
    [Ref(typeof(EffectDatabase))] public int largeBodyEffect;
    [Ref(typeof(EffectDatabase))] public int largeFootEffect;
    [Ref(typeof(EffectDatabase))] public int largeRemoveBodyEffect;
    [Ref(typeof(EffectDatabase))] public int largeRemoveFootEffect;

    /// <summary>
    /// An unlisted size yields (0, 0), and the inherited ShowFX skips 0, so nothing is shown.
    /// </summary>
    public (int body, int foot) HeldEffects(BodyType size) => size switch
    {
        BodyType.Small => (bodyEffect, footEffect),
        BodyType.Medium => (mediumBodyEffect, mediumFootEffect),
        BodyType.Large => (largeBodyEffect, largeFootEffect),
        _ => default,
    };

    public (int body, int foot) EndEffects(BodyType size) => size switch
    {
        BodyType.Small => (removeBodyEffect, removeFootEffect),
        BodyType.Medium => (mediumRemoveBodyEffect, mediumRemoveFootEffect),
        BodyType.Large => (largeRemoveBodyEffect, largeRemoveFootEffect),
        _ => default,
    };
}

public abstract class SizedEffectBuff : SimpleBuff<SizedEffectBuffData>
{
    protected override void ShowBodyFX() => ShowFX(ConfigData.HeldEffects(Owner.Data.bodyType), true);

    protected override void RemoveBodyFX()
    {
        // The size is read anew here, so this finds the effects shown earlier only while bodyType
        // stays the same.
        ShowFX(ConfigData.HeldEffects(Owner.Data.bodyType), false);
        ShowFX(ConfigData.EndEffects(Owner.Data.bodyType), true);
    }

    private void ShowFX((int body, int foot) effects, bool show)
    {
        ShowFX(effects.body, show, true);
        ShowFX(effects.foot, show, false);
    }
}

namespace GameLogic;

/// <summary>What is promised to one stroke holds for all that the press comes to: every bite of a saw, every shot of a burst.</summary>
public partial class Player
{
    private StrokeBonus stroke;

    /// <summary>Whether the damage of this stroke has been worked out: a special attack tells that it begins before.</summary>
    private bool isStrokeDealt;

    /// <summary>All that this press comes to is critical.</summary>
    internal bool IsStrokeCritical => stroke.Critical;

    /// <summary>A new press, or none at all any more.</summary>
    internal void BeginStroke() => (stroke, isStrokeDealt) = (default, false);

    public void EnhanceStroke(int damage, bool critical, int[] buffs, int hitEffect)
    {
        stroke = new StrokeBonus(stroke.Damage + damage, stroke.Critical || critical, EffectEnhanceCurrentAttack.Union(stroke.Buffs, buffs), hitEffect);
        if (isStrokeDealt)
        {
            new StrokeBonus(damage, critical, buffs, hitEffect).GiveTo(CalculatedDamage);
        }
    }

    private void EnhanceByStroke(bool wasCriticalPromised)
    {
        stroke.GiveTo(CalculatedDamage);
        isStrokeDealt = true;
        if (wasCriticalPromised && !forceCriticalNextTime)
        {
            stroke = stroke with { Critical = true };
        }
    }

    private readonly record struct StrokeBonus(int Damage, bool Critical, int[] Buffs, int HitEffect)
    {
        public void GiveTo(DamageData damage)
        {
            damage.value += Damage;
            damage.IsCritical |= Critical;
            damage.attachBuffs = EffectEnhanceCurrentAttack.Union(damage.attachBuffs, Buffs);
            damage.ForceHitEffect = HitEffect > 0 ? HitEffect : damage.ForceHitEffect;
        }
    }
}

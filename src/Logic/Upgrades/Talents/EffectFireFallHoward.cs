namespace GameLogic;

public class EffectFireFallHowardData : AffixEffectData
{
    [Ref(typeof(ProjectileDatabase))] public int bulletID;
    public FP damageRatio;

    /// <summary>All fall on places by chance, not on monsters first.</summary>
    public bool random;

    public int number;
    public FP radius;

    /// <summary>Hit points of whoever comes back.</summary>
    public int reliveHP = 10;

    /// <summary>In one room; below 1 for no limit.</summary>
    public int effectNumPerScene = -1;
}

/// <summary>Fire falls as the hero does; if it kills a monster, the hero gets up again.</summary>
public class EffectFireFallHoward : TalentEffect<EffectFireFallHowardData>
{
    /// <summary>Seconds from the first impact to the verdict: the others fall a little later.</summary>
    private static readonly FP patience = 0.25f;

    private readonly FireFall fire = new();
    private bool projectileKilledMonster;
    private bool projectileDestroyed;
    private int triggerCount;
    private FP delayReliveCount;

    public override void OnEnterScene(Scene oldScene, Scene newScene) => triggerCount = 0;

    protected override void Listen()
    {
        Owner.BindReliveLogic(this, 0, LetItRain, OnReliveUpdate, player => player.ChangeHPDirect(Data.reliveHP, false, false, true));
        Owner.onPrjectileDestroy += OnPrjectileDestroy;
        Owner.onKilledMonster += OnKilledMonster;
    }

    protected override void Forget()
    {
        Owner.onPrjectileDestroy -= OnPrjectileDestroy;
        Owner.onKilledMonster -= OnKilledMonster;
        Owner.UnBindReliveLogic(this);
    }

    /// <summary>Only when nothing else has caught him: the room's rain is not spent in vain.</summary>
    private void LetItRain()
    {
        projectileKilledMonster = false;
        delayReliveCount = FP.Zero;
        projectileDestroyed = Data.number < 1 || (Data.effectNumPerScene > 0 && triggerCount >= Data.effectNumPerScene);
        if (projectileDestroyed)
        {
            return;
        }

        triggerCount++;
        var damage = Owner.GetTransmitDamage(false, false);
        damage.damageRatio = Data.damageRatio;

        // Where nothing can fall there is nothing to wait for.
        projectileDestroyed = !fire.Rain(Owner, Data.bulletID, Data.number, Data.radius, Data.random, damage);
    }

    private void OnPrjectileDestroy(Projectile projectile) => projectileDestroyed |= projectile.Data.DataId == Data.bulletID;

    private void OnKilledMonster(Monster monster, AttackInfo info) => projectileKilledMonster |= info.fromProjectile?.Data.DataId == Data.bulletID;

    private Player.ReliveLogicResult OnReliveUpdate(FP deltaTime)
    {
        if (Data.number < 1)
        {
            return default;
        }

        if (!projectileDestroyed)
        {
            return new Player.ReliveLogicResult { wait = true };
        }

        delayReliveCount += deltaTime;
        return delayReliveCount < patience ? new Player.ReliveLogicResult { wait = true } : new Player.ReliveLogicResult { shouldRelive = projectileKilledMonster };
    }
}

namespace GameLogic;

public class NormalAttackComboData : NormalAttackData
{
    /// <summary>Every cut throws enemy projectiles back.</summary>
    public bool reboundProjectile;

    /// <summary>The blow itself strikes no shots down: what lies under it is sent back as well.</summary>
    public bool sparesProjectiles;

    /// <summary>Projectiles of players are thrown back as well.</summary>
    public bool reboundPlayerProjectile;

    /// <summary>What is thrown back flies on as its kind does.</summary>
    public bool addProjectileLifeTime;

    public AttackActionData[] combo;
}

/// <summary>A series of blows, one with every press; each can raise a shield for a moment that sends enemy projectiles back.</summary>
public class NormalAttackCombo : NormalAttack<NormalAttackComboData>
{
    private WeaponReboundHelper rebound;
    private int raisedFrames;

    public WeaponComboHelper ComboHelper { get; private set; }

    public override bool CanFlipable => ComboHelper.CanFlipable;

    public override bool CanInputable => ComboHelper.CanInputable;

    public override bool CanComboOrIdle => ComboHelper.CanComboOrIdle;

    public override bool CanMove => ComboHelper.CanMove;

    public override bool Using => ComboHelper.IsUsing;

    public override void OnStart()
    {
        base.OnStart();
        ComboHelper = new WeaponComboHelper { SparesProjectiles = Data.sparesProjectiles };
        var actions = Array.ConvertAll(Data.combo ?? [], static item => item.ToFinalData());
        ComboHelper.LoadData(Owner.Weapon, actions);
        rebound ??= new WeaponReboundHelper(Owner, Data.reboundPlayerProjectile, Data.addProjectileLifeTime);
        if (Data.reboundProjectile)
        {
            Array.ForEach(actions, action => rebound.AddShield(action.collider));
        }
    }

    public override void OnWepaonPutOnAfter()
    {
        base.OnWepaonPutOnAfter();
        ComboHelper.onAllComboEnd += Owner.OnWeaponAllComboEnd;
        ComboHelper.onAllComboStart += Owner.OnWeaponAllComboStart;
        ComboHelper.onComboItemBegin += Owner.OnWeaponComboItemBegin;
        ComboHelper.onComboItemBegin += OnComboItemBegin;
        ComboHelper.onComboItemEnd += Owner.OnWeaponComboItemEnd;
        ComboHelper.onComboItemShoot += Owner.OnWeaponComboItemShoot;
        ComboHelper.onComboItemShoot += RaiseShield;
    }

    public override void OnWeaponTakeOffBefore()
    {
        ComboHelper.onAllComboEnd -= Owner.OnWeaponAllComboEnd;
        ComboHelper.onAllComboStart -= Owner.OnWeaponAllComboStart;
        ComboHelper.onComboItemBegin -= Owner.OnWeaponComboItemBegin;
        ComboHelper.onComboItemBegin -= OnComboItemBegin;
        ComboHelper.onComboItemEnd -= Owner.OnWeaponComboItemEnd;
        ComboHelper.onComboItemShoot -= Owner.OnWeaponComboItemShoot;
        ComboHelper.onComboItemShoot -= RaiseShield;
        base.OnWeaponTakeOffBefore();
    }

    public override void OnDestroy()
    {
        rebound.Destroy();
        base.OnDestroy();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        ComboHelper.Update(deltaTime);

        // A shield stands for the frame of its blow.
        if (rebound.IsRaised && ++raisedFrames > 1)
        {
            rebound.Lower();
        }
    }

    public override void ResetState()
    {
        base.ResetState();
        ComboHelper.ResetState();
        rebound.Lower();
    }

    public override void NormalButtonDown(ActorActivityContext context) => ComboHelper.Attack(context);

    private void OnComboItemBegin(FinalActionData[] action, int index, LSVector2 dir) => Owner.OnNormalAttack();

    private void RaiseShield(FinalActionData[] action, int index)
    {
        rebound.Raise(index);
        raisedFrames = 0;
    }
}

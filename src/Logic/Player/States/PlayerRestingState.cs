namespace GameLogic;

/// <summary>What a hero can do while it stands or walks: reload and sell.</summary>
public abstract class PlayerRestingState : PlayerState
{
    private static readonly FP sellTime = 1;

    protected void DoReload()
    {
        if (Owner.inputData.reloadDown && !Owner.InReload() && Owner.Weapon is { } weapon && weapon.Ammo < weapon.ConfigData.ammo)
        {
            Owner.Reload();
        }
    }

    /// <summary>Loot is sold by holding the button beside it.</summary>
    protected void DoSellingWork(FP deltaTime)
    {
        if (GameManager.Instance.commonUnlockData.SellAssetUnitAnyWhere <= FP.Zero || Owner.InReload())
        {
            return;
        }

        // What came to lie before him meanwhile is not what he wants to sell.
        if (Owner.CurrentSellingUnit is { } chosen && (chosen.MarkDestroy || chosen != Owner.InteractItem))
        {
            Owner.ResetSellData();
            return;
        }

        if (Owner.SellingProgress >= FP.Zero)
        {
            Owner.SellingProgress += deltaTime;
            if (Owner.SellingProgress >= sellTime)
            {
                Owner.SellAtCurrentPosition();
                Owner.ResetSellData();
            }
        }

        if (Owner.inputData.sellDown && Owner.SellingProgress < FP.Zero && Owner.CanSellAtCurrentPosition(out var unit)
            && Owner.inputData.interactUnit is var meant && (meant == 0 || meant == unit.UnitId))
        {
            Owner.SellingProgress = FP.Zero;
            Owner.inputData.sellDown = false;
            Owner.CurrentSellingUnit = unit;
        }
    }

    protected bool Chases => GameManager.Instance.autoAttackType[Owner.PlayerIndex] == AutoAttackType.StopMoveAutoChaseAttack;
}

/*
 * Adds damage in proportion to the owner's energy through a handler on onAfterCalculateDamage.
 * OnStart hooks it and OnRemove unhooks it. Calls to EnableEffect and DisableEffect must pair up,
 * as a handler added twice would add the bonus twice.
 */
namespace GameLogic;

public class UpgradeIncreaseDamagePerEnergiesData : UpgradeCardData
{
    public int perEnergiesNumber;
    public int increaseDamageValue;
}

/// <summary>Every hit is stronger by the energy that the hero has gathered.</summary>
public class UpgradeIncreaseDamagePerEnergies : UpgradeCard<UpgradeIncreaseDamagePerEnergiesData>
{
    public override void OnStart(Player player, UpgradeCardSaveData prepare)
    {
        base.OnStart(player, prepare);
        EnableEffect();
    }

    public override void OnRemove(Player player)
    {
        DisableEffect();
        base.OnRemove(player);
    }

    public override void EnableEffect() => Owner.onAfterCalculateDamage += OnAfterCalculateDamage;

    public override void DisableEffect() => Owner.onAfterCalculateDamage -= OnAfterCalculateDamage;

    private void OnAfterCalculateDamage()
    {
        // Zero would be a division by zero, so such a chip adds nothing.
        if (ConfigData.perEnergiesNumber != 0)
        {
            // With 10 energy per step and 2 damage, 30 energy gives 30 / 10 * 2 = 6.
            Owner.CalculatedDamage.ExtraDamage += Owner.Attr.Energy / ConfigData.perEnergiesNumber * ConfigData.increaseDamageValue;
        }
    }
}

/*
 * Raises a player's bomb damage while the buff lasts and gives up one stack for each bomb dropped.
 * OnStart and OnRemove mirror each other, and for an owner that is no Player both do only the base
 * work.
 */
namespace GameLogic;

public class BuffAddPlayerBombDamageData : SimpleBuffData
{
    public FP damageRatio;
}

/// <summary>Stronger bombs; every bomb uses up a stack.</summary>
public class BuffAddPlayerBombDamage : SimpleBuff<BuffAddPlayerBombDamageData>
{
    private Player p;

    public override void OnStart()
    {
        base.OnStart();
        p = Owner as Player;
        if (p != null)
        {
            p.Attr.AddEnhance(new AttributeEnhance { bombDamageRatio = ConfigData.damageRatio }, 1);
            p.onBombDropped += OnBombDropped;
        }
    }

    public override void OnRemove()
    {
        if (p != null)
        {
            p.onBombDropped -= OnBombDropped;
            // Built from the same ratio as in OnStart, so what is taken away equals what was
            // added.
            p.Attr.RemoveEnhance(new AttributeEnhance { bombDamageRatio = ConfigData.damageRatio }, 1);
        }

        base.OnRemove();
    }

    private void OnBombDropped(bool thrown) => Stack(StackNum - 1, true);
}

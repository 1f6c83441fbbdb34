/*
 * Answers each onHurtAfterCalculate of a player with vitality and the loss of one stack.
 */
namespace GameLogic;

public class BuffSuperVitalityData : SimpleBuffData
{
    public int revoverVitality;
}

/// <summary>Every hurt gives a player vitality and uses up a stack.</summary>
public class BuffSuperVitality : SimpleBuff<BuffSuperVitalityData>
{
    private Player player;

    public override void OnStart()
    {
        base.OnStart();
        // Null for an owner that is not a Player; nothing is subscribed then, so OnHurt can use
        // the field without a check.
        player = Owner as Player;
        if (player != null)
        {
            player.onHurtAfterCalculate += OnHurt;
        }
    }

    public override void OnRemove()
    {
        if (player != null)
        {
            player.onHurtAfterCalculate -= OnHurt;
        }

        base.OnRemove();
    }

    private void OnHurt(AttackInfo info)
    {
        player.Attr.AddVitality(ConfigData.revoverVitality, false, true);
        Stack(StackNum - 1, true);
    }
}

/*
 * Keeps a player's confused flag set under this buff's hash from start to removal; other owners
 * are left as they are.
 */
namespace GameLogic;

public class DeBuffConfuseData : SimpleBuffData;

/// <summary>A player's stick goes the wrong way.</summary>
public class DeBuffConfuse : SimpleBuff<DeBuffConfuseData>
{
    public override void OnStart()
    {
        base.OnStart();
        (Owner as Player)?.confused.SetValue(hashCodeID, true);
    }

    public override void OnRemove()
    {
        (Owner as Player)?.confused.SetValue(hashCodeID, false);
        base.OnRemove();
    }
}

namespace GameLogic;

public class BuffSuperShieldRecoverData : SimpleBuffData
{
    public int recoverShieldPerSecond;

    /// <summary>Seconds that a recovery lasts.</summary>
    public int recoverShieldDuration;
}

/// <summary>A player's broken shield grows again; every time uses up a stack.</summary>
public class BuffSuperShieldRecover : SimpleBuff<BuffSuperShieldRecoverData>
{
    private Player player;

    public override void OnStart()
    {
        base.OnStart();
        player = Owner as Player;
        if (player != null)
        {
            player.Attr.onShieldChange += OnShieldChange;
        }
    }

    public override void OnRemove()
    {
        if (player != null)
        {
            player.Attr.onShieldChange -= OnShieldChange;
        }

        base.OnRemove();
    }

    private void OnShieldChange(int before, int now)
    {
        if (now != 0)
        {
            return;
        }

        // It goes on when the buff has ended: the last stack pays for a whole recovery.
        Stack(StackNum - 1, true);
        LogicTimer.Get().Start(0, 1, ConfigData.recoverShieldDuration, _ => player.Attr.AddShield(ConfigData.recoverShieldPerSecond, false));
    }
}

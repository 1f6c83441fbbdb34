namespace GameLogic;

public class DeBuffDropBombData : SimpleBuffData
{
    /// <summary>Least cost of a throw; who has fewer bombs throws no more.</summary>
    public int costBomb;

    public int dropNum = 1;

    /// <summary>Seconds between two throws.</summary>
    public FP dropInterval = FP.Half;

    /// <summary>The direction is the one that the player faces.</summary>
    public BombMoveData moveData;
}

/// <summary>A player throws its bombs one after the other, like it or not.</summary>
public class DeBuffDropBomb : SimpleBuff<DeBuffDropBombData>
{
    private TimerTask dropTask;

    public override void OnStart()
    {
        base.OnStart();
        dropTask = LogicTimer.Get().Start(0, ConfigData.dropInterval.AsFloat(), ConfigData.dropNum, _ => Throw());
    }

    public override void OnRemove()
    {
        StopThrowing();
        base.OnRemove();
    }

    private void Throw()
    {
        if (Owner is not Player player)
        {
            // A monster has no bombs: the first player's fall at its feet.
            GameManager.Instance.allPlayers[0].DropBomb(Owner.Position, false, 0, default, false);
            return;
        }

        if (player.Attr.Bomb < ConfigData.costBomb)
        {
            StopThrowing();
            return;
        }

        var move = ConfigData.moveData;
        move.Direction = player.FaceDir.ToVector();
        player.DropBomb(player.Position, false, LSMath.Max(player.CurrentBombMod?.CostBomb ?? 0, ConfigData.costBomb), move, false);
    }

    private void StopThrowing()
    {
        dropTask?.Stop();
        dropTask = null;
    }
}

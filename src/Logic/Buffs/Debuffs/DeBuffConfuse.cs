namespace GameLogic;

public class DeBuffConfuseData : SimpleBuffData;

/// <summary>A player's stick goes the wrong way.</summary>
public class DeBuffConfuse : SimpleBuff<DeBuffConfuseData>
{
    private Player player;

    public override void OnStart()
    {
        base.OnStart();
        player = Owner as Player;
        if (player != null)
        {
            player.IsConfused = true;
            player.onUpdate += UpdateInvoke;
        }
    }

    public override void OnRemove()
    {
        if (player != null)
        {
            player.onUpdate -= UpdateInvoke;
            player.IsConfused = IsHeldByAnother;
        }

        base.OnRemove();
    }

    /// <summary>Nothing else clears it while the debuff lasts.</summary>
    private void UpdateInvoke(FP deltaTime) => player.IsConfused = true;
}

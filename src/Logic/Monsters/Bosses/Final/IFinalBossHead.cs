namespace GameLogic;

/// <summary>What the attacks of the final boss's head ask of its machine.</summary>
public interface IFinalBossHead
{
    /// <summary>Where it fights once its body is gone, from the middle of the room.</summary>
    LSVector2 SecondStepSceneOffset { get; }

    /// <summary>The shoulder rolls along.</summary>
    void BeginRoll();

    void EndRoll();
}

/// <summary>The machine of a slime that returns to its boss.</summary>
public interface IReturnsToBoss
{
    LSVector2 Target { get; }

    /// <summary>Ends the way when the slime is there.</summary>
    void CheckPosition();
}

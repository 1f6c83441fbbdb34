namespace GameLogic;

/// <summary>An action of a player: when it may act, walk or turn again, and how it is pushed back.</summary>
public class PlayerActionData : ActionData
{
    public FP flipableDuration;
    public FP inputableDelay;
    public FP changeableDelay;
    public FP recoil;
    public FP recoilDelay;
    public FP recoilDuration;

    public override FinalActionData ToFinalData()
    {
        var result = base.ToFinalData();
        result.recoilDelay = recoilDelay;
        result.recoil = recoil;
        result.recoilDuration = recoilDuration;
        result.inputableDelay = inputableDelay;
        result.changeableDelay = changeableDelay;
        result.moveableDelay = changeableDelay;
        result.flipableDuration = flipableDuration;
        return result;
    }
}

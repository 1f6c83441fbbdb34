namespace GameLogic;

/// <summary>One player's controls in a logic frame; degrees are -1 while nothing points. Changed in place.</summary>
public struct InputData
{
    public FP moveDegree;
    public FP moveScale;
    public FP aimDegree;
    public bool holdFire1;
    public bool fire1Down;
    public bool fire1Up;
    public bool fire2Down;
    public bool fire2Up;
    public bool interactDown;
    public bool interactUp;

    /// <summary>The unit that the press is meant for, 0 for whatever is there.</summary>
    public int interactUnit;

    public bool rescueDown;
    public bool rescueUp;
    public bool useItemDown;
    public bool useItemUp;
    public bool useBombDown;
    public bool useBombUp;
    public bool skillDown;
    public bool skillUp;
    public FP skillDirDegree;
    public bool sellDown;
    public bool sellUp;
    public bool reloadDown;
    public bool reloadUp;

    public static InputData Default => new() { moveDegree = -1, moveScale = 1, aimDegree = -1, skillDirDegree = -1 };

    public readonly bool NeedAimAssist => true;

    /// <summary>The player points the way himself.</summary>
    public readonly bool IsMouseAim => aimDegree >= 0;

    public void ResetAll() => this = Default;

    public void CopyData(in InputData other) => this = other;

    /// <summary>Forgets the presses and releases of the frame; what is held stays.</summary>
    public void ResetButton() =>
        this = new InputData
        {
            moveDegree = moveDegree,
            moveScale = moveScale,
            aimDegree = aimDegree,
            skillDirDegree = skillDirDegree,
            holdFire1 = holdFire1,
        };
}

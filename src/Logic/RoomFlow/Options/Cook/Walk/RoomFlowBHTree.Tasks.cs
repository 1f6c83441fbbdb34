namespace GameLogic;

// What trees do in a walk through a floor's rules.

/// <summary>What the walk needs to know now.</summary>
public class CheckFlowState : BHCondition
{
    public RoomFlowBHState state;

    public override string Info => $"{nameof(CheckFlowState)} {state}";

    protected override bool OnCheck(BHTree tree) => RoomFlowBHTree.Instance.State == state;
}

public class CheckNowBranchType : BHCondition
{
    public SceneType sceneType;

    protected override bool OnCheck(BHTree tree) => RoomFlowBHTree.Instance.CheckNowBranchType(sceneType);
}

/// <summary>The floor takes one more room in.</summary>
public class AddOnePreloadScene : BHAction
{
    public SceneType sceneType;
    public bool isGroupUnipue = true;

    protected override void Do() => RoomFlowBHTree.Instance.AddOnePreloadScene(sceneType, isGroupUnipue);
}

/// <summary>The room gets one more way on.</summary>
public class AddTypeToNextScene : BHAction
{
    public SceneType sceneType;
    public bool forbiddenDown;

    protected override void Do() => RoomFlowBHTree.Instance.AddTypeToNextScene(sceneType, forbiddenDown);
}

public class ChooseOneScene : BHAction
{
    public OneSceneChooseType chooseType;
    public bool isSceneAppearedUnique;
    public int length = 1;

    protected override void Do() => RoomFlowBHTree.Instance.ChooseOneScene(chooseType, isSceneAppearedUnique, length);
}

public class ChooseOneReward : BHAction
{
    protected override void Do() => RoomFlowBHTree.Instance.ChooseOneReward();
}

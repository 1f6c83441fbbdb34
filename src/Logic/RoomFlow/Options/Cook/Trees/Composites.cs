namespace GameLogic;

/// <summary>Does its tasks in order until one does not end as it should.</summary>
public abstract class BHSeries : BHNode
{
    public List<BHNode> nodes = [];
    private int current;

    /// <summary>The result with which the next task has its turn.</summary>
    protected abstract BHStatus GoesOn { get; }

    public override IEnumerable<BHNode> Children => nodes;

    protected override void OnReset() => current = 0;

    protected override BHStatus OnTick(BHTree tree)
    {
        for (; current < nodes.Count; current++)
        {
            var status = nodes[current].Tick(tree);
            if (status != GoesOn)
            {
                return status;
            }
        }

        return GoesOn;
    }
}

/// <summary>All tasks, as long as they succeed.</summary>
public class BHSequence : BHSeries
{
    protected override BHStatus GoesOn => BHStatus.Success;
}

/// <summary>The first task that does not fail.</summary>
public class BHSelector : BHSeries
{
    protected override BHStatus GoesOn => BHStatus.Failure;
}

/// <summary>Does its task once in each step of the tree until the condition holds.</summary>
public class BHRepeatUntil : BHNode
{
    public BHNode condition;
    public BHNode node;

    public override IEnumerable<BHNode> Children => [condition, node];

    protected override BHStatus OnTick(BHTree tree)
    {
        if (condition.Tick(tree) == BHStatus.Success)
        {
            return BHStatus.Success;
        }

        if (node.Tick(tree) != BHStatus.Running)
        {
            node.Reset();
        }

        return BHStatus.Running;
    }
}

/// <summary>Succeeds when its task fails.</summary>
public class BHNot : BHNode
{
    public BHNode node;

    public override IEnumerable<BHNode> Children => [node];

    protected override BHStatus OnTick(BHTree tree) => node.Tick(tree) switch
    {
        BHStatus.Success => BHStatus.Failure,
        BHStatus.Failure => BHStatus.Success,
        var other => other,
    };
}

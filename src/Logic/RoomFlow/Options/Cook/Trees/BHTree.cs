namespace GameLogic;

public enum BHStatus
{
    Resting = 0,
    Running,
    Success,
    Failure,
}

/// <summary>What trees ask about a floor.</summary>
public interface IFloorVariables
{
    int GetVar(IntParams param);

    int GetVar(IntParams param, SceneType type);
}

/// <summary>A behaviour tree as it is written in content/scene_trees, and while it runs.</summary>
public class BHTree
{
    public const string ResourceRoot = "SceneFlowBehaviourTree/";

    public BHNode root;

    /// <summary>Values that nodes share and that last from one step of the tree to the next.</summary>
    public Dictionary<string, int> variables = [];

    private Dictionary<string, int> startValues;

    [NotAuthored] public string Name { get; private set; }

    [NotAuthored] public IFloorVariables Floor { get; private set; }

    /// <summary>Every call makes a tree of its own.</summary>
    public static BHTree Load(string name, IFloorVariables floor)
    {
        var tree = ContentSerializer.ReadResource<BHTree>(ResourceRoot + name)
            ?? throw new InvalidOperationException($"There is no behaviour tree {name}.");
        tree.Name = name;
        tree.Floor = floor;
        return tree;
    }

    /// <summary>Forgets what it was doing and what it kept.</summary>
    public void Restart()
    {
        startValues ??= new(variables);
        variables = new(startValues);
        root.Reset();
    }

    /// <summary>One step; a tree that was done begins again.</summary>
    public BHStatus Update()
    {
        if (root.Status != BHStatus.Running)
        {
            root.Reset();
        }

        return root.Tick(this);
    }
}

/// <summary>A task of a behaviour tree.</summary>
public abstract class BHNode
{
    [NotAuthored] public BHStatus Status { get; private set; }

    public virtual IEnumerable<BHNode> Children => [];

    /// <summary>What it does, for whoever reads the tree.</summary>
    public virtual string Info => GetType().Name;

    public BHStatus Tick(BHTree tree) => Status = OnTick(tree);

    public void Reset()
    {
        Status = BHStatus.Resting;
        OnReset();
        foreach (var child in Children)
        {
            child.Reset();
        }
    }

    protected virtual void OnReset() { }

    protected abstract BHStatus OnTick(BHTree tree);
}

/// <summary>A task that is done at once, and cannot fail.</summary>
public abstract class BHAction : BHNode
{
    protected abstract void Do();

    protected override BHStatus OnTick(BHTree tree)
    {
        Do();
        return BHStatus.Success;
    }
}

/// <summary>A task that only looks whether something is so.</summary>
public abstract class BHCondition : BHNode
{
    protected abstract bool OnCheck(BHTree tree);

    protected override BHStatus OnTick(BHTree tree) => OnCheck(tree) ? BHStatus.Success : BHStatus.Failure;
}

/// <summary>A setting of a node: its own value, or a variable of the tree.</summary>
public class BHParameter
{
    public int value;
    public string variable;

    public override string ToString() => variable ?? value.ToString(System.Globalization.CultureInfo.InvariantCulture);

    public int Get(BHTree tree) => variable == null ? value : tree.variables.GetValueOrDefault(variable, value);

    public void Set(BHTree tree, int to)
    {
        if (variable == null)
        {
            value = to;
        }
        else
        {
            tree.variables[variable] = to;
        }
    }
}

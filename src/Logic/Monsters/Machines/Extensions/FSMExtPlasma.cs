/*
 * Gives the machine's owner a trail of shots: Start builds the PlasmaTrail, which Update then
 * drives, so Start has to come first. When to drop is decided in PlasmaTrail.
 */
namespace GameLogic;

public class FSMExtPlasmaData : StateMachineExtensionData
{
    [Ref(typeof(ProjectileDatabase))] public int plasma;
    public FP plasmaDistance = 2;
}

/// <summary>Leaves a trail.</summary>
public class FSMExtPlasma : StateMachineExtension<FSMExtPlasmaData>
{
    private PlasmaTrail trail;

    public override void Start()
    {
        base.Start();
        trail = new PlasmaTrail((Actor)Owner.Owner, Data.plasma, Data.plasmaDistance);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        trail.Update();
    }
}

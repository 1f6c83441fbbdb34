using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A patch of floor that burns, freezes or poisons while it is charged.</summary>
public sealed class ElementFloorDisplay : DungeonUnitDisplay
{
    /// <summary>All that shows of the element.</summary>
    public GameObject allRoot;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChanged);
    }

    public override void OnDisplayDeSpawned()
    {
        DisConnectEvent<StateChanged>(OnStateChanged);
        base.OnDisplayDeSpawned();
    }

    private void OnStateChanged(StateChanged e) => allRoot.SetActive((ElementFloorType)e.state != ElementFloorType.Normal);
}

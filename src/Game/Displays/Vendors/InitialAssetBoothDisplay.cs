using CustomEvents;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A stand at the start of a run: with a weapon, or closed.</summary>
public sealed class InitialAssetBoothDisplay : DungeonUnitDisplay
{
    public GameObject onObj;
    public GameObject offObj;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChange);
    }

    private void OnStateChange(StateChanged evt)
    {
        onObj.SetActive(evt.state == 0);
        offObj.SetActive(evt.state == 1);
    }
}

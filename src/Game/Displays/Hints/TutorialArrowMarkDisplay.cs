/*
 * Switches between two objects, one for a mark still to be reached and one for an active mark, as
 * StateChanged events arrive.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The mark on the floor that a lesson sends its player to.</summary>
public sealed class TutorialArrowMarkDisplay : DungeonUnitDisplay
{
    public GameObject disableObj;
    public GameObject activeObj;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChange);
        // Starts from the unreached look, whatever an earlier use left switched on.
        Show(isReached: false);
    }

    private void OnStateChange(StateChanged evt) => Show((TutorialArrowMark.StateType)evt.state == TutorialArrowMark.StateType.Active);

    private void Show(bool isReached)
    {
        disableObj.SetActive(!isReached);
        activeObj.SetActive(isReached);
    }
}

using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A patch of floor that burns, freezes or poisons while it is charged.</summary>
public sealed class ElementFloorDisplay : DungeonUnitDisplay
{
    /// <summary>All that shows of the element.</summary>
    public GameObject allRoot;

    /// <summary>For a floor that can be charged with several: a sign for each, under the element's name.</summary>
    [Optional] public GameObject signs;

    /// <summary>Lasts as long as the floor is charged.</summary>
    public PlayFmodSoundParam audio;

    private SoundInstance audioInstance;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChanged);
    }

    public override void OnDisplayDeSpawned()
    {
        audioInstance.DetachAndStopAudio();
        base.OnDisplayDeSpawned();
    }

    private void OnStateChanged(StateChanged e)
    {
        var charged = (ElementFloorType)e.state != ElementFloorType.Normal;
        allRoot.SetActive(charged);
        ShowSign((ElementFloorType)e.state);
        audioInstance.DetachAndStopAudio();
        if (charged)
        {
            audioInstance = FmodPlayer.PlayEvent(Position, audio);
        }
    }

    private void ShowSign(ElementFloorType element)
    {
        if (signs != null)
        {
            foreach (var sign in signs.Transform)
            {
                sign.GameObject.SetActive(sign.GameObject.Name == element.ToString());
            }
        }
    }
}

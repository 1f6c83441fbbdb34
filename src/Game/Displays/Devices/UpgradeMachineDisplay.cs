using System.Collections.Generic;
using Brindlex.UI;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A machine of the hall on which an account grows; a mark shows that the next step can be paid.</summary>
public sealed class UpgradeMachineDisplay : InteractableDungeonUnitDisplay<UpgradeMachine>
{
    private const float LookInterval = 0.5f;

    private RoutineHandle looking;

    [Optional] public SkeletonAnimation skeletonAnimation;
    public string idleAnimation = "idle";
    public string interactiveAnimation = "";
    [Optional] public GameObject tip;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        looking = StartRoutine(DelayMethod());
        ConnectEvent<StateChanged>(OnStateChanage);
    }

    public override void OnDisplayDeSpawned()
    {
        StopRoutine(looking);
        base.OnDisplayDeSpawned();
    }

    public void DisplayTip() =>
        tip?.SetActive(Entity?.Data.type is UpgradeMachineType.Common or UpgradeMachineType.Bartender && CommonUpgradeDatabase.GetUnlockedCommonData().Exists(CanBuy));

    /// <summary>What still waits for a chapter or an account level is not for sale: the mark would stay for days.</summary>
    private static bool CanBuy(CommonUpgradeData upgrade) => UIMobileCommonUpgradePanel.GetRedDotNum(upgrade.DataId) > 0;

    private IEnumerator<Wait> DelayMethod()
    {
        while (true)
        {
            yield return Wait.Seconds(LookInterval);
            DisplayTip();
        }
    }

    private void OnStateChanage(StateChanged evt)
    {
        var isNear = (UpgradeMachine.UpgradeMachineState)evt.state == UpgradeMachine.UpgradeMachineState.Interactive;
        ShowName(new UIShowTips { show = isNear, player = GameLogic.GameManager.Instance.GetLocalPlayer() });
        var animation = isNear ? interactiveAnimation : idleAnimation;
        if (!string.IsNullOrEmpty(animation))
        {
            skeletonAnimation?.State.SetAnimation(0, animation, true);
        }
    }
}

using System.Collections.Generic;
using System.Globalization;
using System.Runtime.CompilerServices;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The counter of energy runs ahead while pieces fly to it; later it takes over what the player really has.</summary>
public sealed partial class UIMobileBattleHUD
{
    /// <summary>The counter with its bar.</summary>
    public GameObject energyRoot;
    public Label energyChooseNum;
    public ValueBar energyBar;
    public GameObject energyGetEffect;

    private int energycount;
    private bool canFlyAddOne = true;
    private bool choose;
    private RoutineHandle delayRefresh;

    public void RefreshEnergy() => ShowEnergy(playerSelf.Attr.Energy);

    /// <summary>A boss leaves no room for it; in the tower, and without chips to choose there is nothing to fill.</summary>
    private void ShowCounter(bool show) =>
        energyRoot.SetActive(show && LogicSceneChangeManager.Instance.EndlessSeconds == 0 && ChipSelectManager.Instance.GetCurrentMaxEnergyStackNum(playerSelf) != int.MaxValue);

    private void ShowEnergy(int count)
    {
        energycount = count;
        var max = ChipSelectManager.Instance.GetCurrentMaxEnergyStackNum(playerSelf);
        energyChooseNum.Text = StringPool.ConcatTwoInt(count, max);
        energyBar.Value = (int)((float)count / max * 100);
    }

    private void OnShowEnergyOnRoomClean(ShowEnergyOnRoomClean e) => (choose, canFlyAddOne) = (e.choose, true);

    /// <summary>Energy and coins of the rooms before the one where the run goes on were counted long ago, and what flashed up there has been seen.</summary>
    private void OnChaseFrameDone(ChaseFrameDone e)
    {
        raidFxAni.SetActive(false);
        bonfireFXObj.SetActive(false);
        hurtFX.SetActive(false);
        roomCleanHintObj.SetActive(false);
        flights.Clear();
        canFlyAddOne = false;
        RefreshEnergy();
        Panels().ForEach(static panel => panel.ForgetGains());
    }

    private void OnAddOneEnergy(AddOneEnergy e)
    {
        // The bar may have been brought up to date meanwhile.
        if (!canFlyAddOne)
        {
            Log.Info("逻辑层已经更新完，表现层不能再加一了");
            return;
        }

        ShowAndPlay(energyGetEffect);
        ShowEnergy(energycount + 1);
    }

    private void OnLastEnergyArrived(LastEnergyArrived e)
    {
        if (choose)
        {
            foreach (var player in ownPlayers)
            {
                var id = RuntimeHelpers.GetHashCode(player.Attr).ToString(CultureInfo.InvariantCulture);
                player.ShowFXOnBody(GameConfig.Instance.addEnergyFX, true, player.Data.bodyPositionOffset, id, true);
            }
        }
    }

    private void OnEnergyValueChange(OnEnergyValueChange e) => delayRefresh = StartRoutine(RefreshLater(choose ? 0 : BrindlexConfig.Instance.updateEnergyAfterLogic));

    private IEnumerator<Wait> RefreshLater(float seconds)
    {
        yield return Wait.Seconds(seconds);
        canFlyAddOne = false;
        RefreshEnergy();
        StopRoutine(delayRefresh);
    }
}

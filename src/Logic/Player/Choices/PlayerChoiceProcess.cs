/*
 * Runs the timed choices of one player in two independent slots. Opening a slot starts a countdown
 * that holds a default command; a player's command replaces that default and runs the same
 * callback at once. Awards and weapons share a slot, where the unit id int.MaxValue marks a weapon
 * choice, and opening one replaces the other. The callbacks empty the slot and then apply the
 * outcome to the player or the award trigger. Only the chip slot can outlast a command, when a
 * second pick is left.
 */
using CustomEvents;
using pto;

namespace GameLogic;

/// <summary>The open choices of one player: at most one of an award or weapon, and one of chips.</summary>
public class PlayerChoiceProcess(Player player)
{
    private ChoiceCountDown awardChoiceCountDown;
    private ChoiceCountDown chipChoiceCountDown;

    public bool IsProcessingAward => awardChoiceCountDown != null;

    /// <summary>-1 while nothing is open.</summary>
    public float GetLeftTime() => (awardChoiceCountDown ?? chipChoiceCountDown)?.LeftTime ?? -1;

    /// <summary>Of the choice of chips alone; an award may be open besides. -1 while there is none.</summary>
    public float GetChipTime() => chipChoiceCountDown?.LeftTime ?? -1;

    /// <summary>False when there is nothing to choose from.</summary>
    public bool OpenChips()
    {
        // An offer that is still current is kept, so opening the choice again does not draw new
        // chips.
        if (player.EnergySelectChips == null)
        {
            player.DoGenerateEnergySelectChipsNew(true);
        }
        else if (player.IsOfferOutdated)
        {
            player.DoGenerateEnergySelectChipsNew();
        }

        if (player.EnergySelectChips.cards.Count == 0)
        {
            return false;
        }

        // Without the stop, the timer of the replaced choice would still fire, and OnChipTimer
        // would then close the new one.
        chipChoiceCountDown?.Stop();
        chipChoiceCountDown = Open(OnChipTimer, new CEnergySelectPanel { operate = CEnergySelectPanelOperate.GiveUp, index = -1 });
        return true;
    }

    /// <summary>The weapon that a player gets who does not choose is drawn now.</summary>
    public bool OpenWeapons()
    {
        var weapons = player.startWeaponChoiceData.weaponIDList;
        if (weapons.Count == 0)
        {
            return false;
        }

        // OnWeapon goes by selectIndex alone, so this default yields a weapon although giveup is
        // set.
        OpenAward(OnWeapon, new CAwardTrigger { unitID = int.MaxValue, giveup = true, selectIndex = LSRandom.Range(0, weapons.Count) });
        return true;
    }

    public void OpenAward(int unitId) => OpenAward(OnAward, new CAwardTrigger { unitID = unitId, giveup = true, selectIndex = -1 });

    public void DoAwardTrigger(CAwardTrigger command)
    {
        if (awardChoiceCountDown == null)
        {
            Log.Warning("DoAwardTrigger Warning. awardChoiceCountDown is null");
            return;
        }

        // IsWeaponChoice reads the open countdown, so the null check has to come first. The index
        // is tested here because OnWeapon uses it unchecked: with 3 weapons, 0 to 2 pass, while -1
        // or 3 leaves the choice open.
        if (IsWeaponChoice && !IsWeapon(command.selectIndex))
        {
            Log.Warning($"DoAwardTrigger Warning. There is no weapon {command.selectIndex}");
            return;
        }

        awardChoiceCountDown.DoTaskImmediately(command, true);
    }

    /// <summary>
    /// A refresh or an enlargement leaves the countdown as it is, so the player gains no time by
    /// it. Both need an open chip choice; Pick checks that for itself.
    /// </summary>
    public void DoChipSelect(CEnergySelectPanel command)
    {
        Log.Info($"DoChipSelect. playerIndex {player.PlayerIndex} index {command.index} cmd.leftChooseChipCount {command.leftChooseChipCount} player.LeftChooseChipCount {player.LeftChooseChipCount} cmd.operate{command.operate}");
        switch (command.operate)
        {
            case CEnergySelectPanelOperate.GearRefresh when chipChoiceCountDown != null:
                player.GearRefreshChipSelectUsed = true;
                Refresh();
                break;
            case CEnergySelectPanelOperate.AdRefresh when chipChoiceCountDown != null:
                player.AdRefreshChipSelectUsed = true;
                Refresh();
                break;
            case CEnergySelectPanelOperate.GearIncrease or CEnergySelectPanelOperate.AdIncrease when chipChoiceCountDown != null:
                player.IncreaseChipUsed = true;
                player.DoEnergySelectAddChip();
                ShowPanel(player);
                break;
            case CEnergySelectPanelOperate.GiveUp or CEnergySelectPanelOperate.Select:
                Pick(command);
                break;
        }
    }

    internal static void ShowPanel(Player player) =>
        player.InvokeEvent(new ShowPlayerEnergySelectPanel { leftChooseChipCount = player.LeftChooseChipCount });

    /// <summary>
    /// While the choice is open, objectParam is still the default command, since a player's command
    /// replaces it only in the moment of the decision.
    /// </summary>
    private bool IsWeaponChoice => awardChoiceCountDown.objectParam is CAwardTrigger { unitID: int.MaxValue };

    private bool IsWeapon(int index) => index >= 0 && index < player.startWeaponChoiceData.weaponUnitDataList.Count;

    private void Refresh()
    {
        player.DoGenerateEnergySelectChipsNew();
        ShowPanel(player);
    }

    private void Pick(CEnergySelectPanel command)
    {
        // The command has to name the player's current count, so one meant for another offer, say
        // with 2 when the player is at 1, is refused. This holds for GiveUp too.
        if (chipChoiceCountDown == null || player.LeftSelectChipCount <= 0
            || command.leftChooseChipCount < 0 || command.leftChooseChipCount != player.LeftChooseChipCount
            || !player.IsValidChipIndex(command.index))
        {
            Log.Warning($"DoChipSelect Warning. playerIndex {player.PlayerIndex} index {command.index} cmd.leftChooseChipCount {command.leftChooseChipCount} LeftChooseChipCount{player.LeftChooseChipCount} LeftSelectChipCount{player.LeftSelectChipCount}");
            return;
        }

        if (command.operate == CEnergySelectPanelOperate.GiveUp)
        {
            // The second pick of a larger offer goes with the first: the player's panel has closed, and the doors would wait for ever.
            player.LeftSelectChipCount = 1;
        }

        // With 2 picks left the timer runs on for the second; with 1 it is stopped.
        chipChoiceCountDown.DoTaskImmediately(command, player.LeftSelectChipCount < 2);
    }

    private void OnChipTimer(ChoiceCountDown countDown)
    {
        var command = (CEnergySelectPanel)countDown.objectParam;
        Log.Info($"DoChipSelect. immediatelyCall {countDown.immediatelyCall} playerIndex {player.PlayerIndex} index {command.index} 0 cmd.leftChooseChipCount {command.leftChooseChipCount} LeftChooseChipCount {player.LeftChooseChipCount}");
        // The count is read before the pick is applied, so 1 means that this is the last. A
        // command with 2 left keeps the slot filled for the next.
        if (!countDown.immediatelyCall || player.LeftSelectChipCount <= 1)
        {
            chipChoiceCountDown = null;
        }

        if (countDown.immediatelyCall)
        {
            // The same countdown may serve a second pick. If the flag stayed set, running out of
            // time would pass for a command and the old index would be applied again.
            countDown.immediatelyCall = false;
            player.SelectEnergySelectPanelAtIndex(command.index);
        }
        else
        {
            // Time is up: whatever picks are left are lost with it.
            player.CloseChipChoice();
        }
    }

    private void OnWeapon(ChoiceCountDown countDown)
    {
        // Emptied before PickUp, so that a choice opened during that call would not be wiped out
        // afterwards.
        awardChoiceCountDown = null;
        var command = (CAwardTrigger)countDown.objectParam;
        LogAward(countDown, command);
        player.PickUp(player.startWeaponChoiceData.weaponUnitDataList[command.selectIndex], false);
    }

    private void OnAward(ChoiceCountDown countDown)
    {
        awardChoiceCountDown = null;
        var command = (CAwardTrigger)countDown.objectParam;
        LogAward(countDown, command);
        // Looked up only now, by id. If the trigger is gone, nothing is marked or bought, but the
        // choice is closed all the same. Running out of time arrives here as giveup.
        var trigger = DungeonUnitManager.FindUnitByID<AwardTrigger>(command.unitID);
        if (command.giveup)
        {
            trigger?.MarkSellDataUsed(player.PlayerIndex);
        }
        else
        {
            trigger?.Buy(player, command.selectIndex);
        }
    }

    private void LogAward(ChoiceCountDown countDown, CAwardTrigger command) =>
        Log.Info($"DoAwardTrigger. immediatelyCall {countDown.immediatelyCall} playerIndex {player.PlayerIndex} unitID {command.unitID} giveup {command.giveup} selectIndex {command.selectIndex}");

    private void OpenAward(Action<ChoiceCountDown> callback, CAwardTrigger defaultCommand)
    {
        // Stop does not run the callback, so the replaced choice ends without a purchase or a
        // default weapon.
        awardChoiceCountDown?.Stop();
        awardChoiceCountDown = Open(callback, defaultCommand);
    }

    private static ChoiceCountDown Open(Action<ChoiceCountDown> callback, object defaultCommand) =>
        ChoiceCountDown.AddTimer(callback, ChoiceProcessManager.countTimeTotal, defaultCommand);
}

/*
 * Keeps two separate records for each main tutorial: the highest step begun, which decides on
 * awards, and the highest step finished, which is the progress shown to the player. Start and
 * Finish check the step through StepOf, then each moves its own record. Skipping goes through Pass
 * as finishing does, so it changes progress only and brings no awards.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>How far the player is in each tutorial. Some steps bring what they are about.</summary>
public static class TutorialRules
{
    /// <summary>The tutorials that every player must go through, and the steps by which they count as done.</summary>
    private static readonly Dictionary<int, int> forced = new() { [1] = 5, [2] = 10 };

    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestStartTutorialStep, CallbackStartTutorialStep>(Start);
        table.On<PlayerRequestFinishTutorialStep, CallbackFinishTutorialStep>(Finish);
        // Both requests do the same: they finish the forced tutorials and leave the others as they
        // are.
        table.On<PlayerRequestMarkAllForceTutorialFinish, Callback>(static (account, _) => SkipForced(account));
        table.On<PlayerRequestMarkAllTutorialFinish, Callback>(static (account, _) => SkipForced(account));
        // TutorialAwards stays, so going through the tutorials again does not bring their items
        // twice.
        table.OnCommand("resetTutorial", static (account, _) => account.Info.currentTutorialFinishStep = []);
    }

    private static CallbackStartTutorialStep Start(Account account, PlayerRequestStartTutorialStep request)
    {
        var (main, sub) = StepOf(request.step);
        var awards = new Dictionary<int, int>();
        // Only a step beyond the highest one begun brings awards. After step 3, step 3 again gives
        // nothing, while step 5 gives its own awards but not those of step 4. Step 0 gives none,
        // as the default is already 0.
        if (sub > account.TutorialAwards.GetValueOrDefault(main))
        {
            account.TutorialAwards[main] = sub;
            TutorialAwardManager.Instance.GetItem(main, sub)?.Awards?.ForEach(award => awards.Increase(award.ID, award.Num));
        }

        // All items: an earlier answer to this step may have been lost.
        account.Changed |= AllItemValueChangeType.Item;
        return new CallbackStartTutorialStep { getItems = account.Give(awards) };
    }

    private static CallbackFinishTutorialStep Finish(Account account, PlayerRequestFinishTutorialStep request)
    {
        var (main, sub) = StepOf(request.finishStep);
        Pass(account, main, sub);
        return new CallbackFinishTutorialStep
        {
            currentTutorialFinishStep = account.Info.currentTutorialFinishStep,
            cassette = account.Info.cassette,
            commonUpradeMod = account.Info.commonUpradeMod,
        };
    }

    private static Callback SkipForced(Account account)
    {
        forced.ToList().ForEach(step => Pass(account, step.Key, step.Value));
        return new Callback();
    }

    private static void Pass(Account account, int main, int sub)
    {
        var steps = account.Info.currentTutorialFinishStep ??= [];
        // Progress only rises: finishing step 2 after step 5 leaves 5.
        steps[main] = Math.Max(sub, steps.GetValueOrDefault(main));
    }

    /// <summary>
    /// A missing step fails the pattern as well, so null, a negative sub step and an unknown main
    /// step get the same refusal.
    /// </summary>
    private static (int Main, int Sub) StepOf(TutorialFinishStep step) =>
        step is { subStep: >= 0 } && Enum.IsDefined((TutorialStepType)step.mainStep) ? (step.mainStep, step.subStep) : throw new RefusedException(E_Code.E_BadRequest, "no such step");
}

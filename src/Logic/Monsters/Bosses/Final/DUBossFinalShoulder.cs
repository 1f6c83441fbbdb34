/*
 * Plays the shoulder's share of the boss's moves and decides nothing itself. The hand, shield and
 * roll moves come in pairs: the begin call plays an opening action and then loops, and the loop
 * lasts until the matching end call plays the closing action and returns to idle. The body drives
 * the shield, the state machine the roll.
 */
namespace GameLogic;

public class DUBossFinalShoulderData : BossFinalPartData
{
    [ActionRef] public string twoHandAttackAction;
    [ActionRef] public string leftHandUpAction;
    [ActionRef] public string leftHandChaseAction;
    [ActionRef] public string leftHandDownAction;
    [ActionRef] public string rightHandUpAction;
    [ActionRef] public string rightHandChaseAction;
    [ActionRef] public string rightHandDownAction;
    [ActionRef] public string shieldOn;
    [ActionRef] public string shielding;
    [ActionRef] public string shieldOff;
    [ActionRef] public string rollBegin;
    [ActionRef] public string rolling;
    [ActionRef] public string rollEnd;
    [ActionRef] public string rollWeak;
}

/// <summary>Shows with its whole width what the other parts of the final boss do. Nothing can hit it.</summary>
public class DUBossFinalShoulder : BossFinalPart, IConfiguredBy<DUBossFinalShoulderData>
{
    public new DUBossFinalShoulderData Data => base.Data as DUBossFinalShoulderData;

    /// <summary>
    /// The side picks the set of actions; pass the same one to OneHandEnd, or the closing action
    /// shows the other hand.
    /// </summary>
    public void OneHandBegin(bool right)
    {
        if (right)
        {
            Play(Data.rightHandUpAction, () => Loop(Data.rightHandChaseAction));
        }
        else
        {
            Play(Data.leftHandUpAction, () => Loop(Data.leftHandChaseAction));
        }
    }

    public void OneHandEnd(bool right) => Play(right ? Data.rightHandDownAction : Data.leftHandDownAction, ChangeToIdle);

    /// <summary>
    /// Needs no end call, as it falls back to idle by itself.
    /// </summary>
    public void TwoHandAttack() => Play(Data.twoHandAttackAction, ChangeToIdle);

    public void BeginShield() => Play(Data.shieldOn, () => Loop(Data.shielding));

    public void EndShield() => Play(Data.shieldOff, ChangeToIdle);

    public void BeginRoll() => Play(Data.rollBegin, () => Loop(Data.rolling));

    public void EndRoll() => Play(Data.rollEnd, ChangeToIdle);

    public void RollWeak() => Play(Data.rollWeak, ChangeToIdle);
}

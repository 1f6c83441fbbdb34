/*
 * Holds a special attack back until its owner has charged long enough. ChargeBegin enters Prepare,
 * Update counts the time, and DoWork calls onDoWork once maxChargeTime is exceeded. ChargeRelease
 * before that plays the cancel action, whose end resets the helper. After the work has begun, the
 * user of the helper must call ResetState, because ChargeBegin ignores presses until Section is
 * None again.
 */
namespace GameLogic;

public struct ChargeHelperData
{
    /// <summary>Without it the attack comes at the press.</summary>
    public bool enableCharge;

    public FP maxChargeTime;
    [ActionRef] public string preAction;
    [ActionRef] public string chargeAction;
    [ActionRef] public string cancelAction;
}

/// <summary>Lets a special attack wait until its owner has charged it.</summary>
public class WeaponChargeHelper(Weapon weapon, ChargeHelperData chargeData, Action<ActorActivityContext> onDoWork)
{
    public enum ChargeSection
    {
        None = 0,
        Prepare = 1,
        DoWork = 2,
        Cancel = 3,
    }

    private FP chargingDuration;

    public ChargeSection Section { get; set; }

    /// <summary>The charge of the last use came to its end; a reset leaves it.</summary>
    public bool DoWorked { get; set; }

    public bool IsUsing => Section != ChargeSection.None;

    public void ChargeBegin(ActorActivityContext context)
    {
        if (IsUsing)
        {
            return;
        }

        if (!chargeData.enableCharge)
        {
            DoWork(context);
            return;
        }

        Section = ChargeSection.Prepare;
        DoWorked = false;
        weapon.Owner.PlayAction(chargeData.preAction.ToFinalAction(), false, null, OnChargeBeginEnd);
    }

    public void ChargeRelease()
    {
        // Letting go after the work has begun changes nothing. Leaving Prepare also stops the
        // count in Update at once.
        if (Section == ChargeSection.Prepare)
        {
            Section = ChargeSection.Cancel;
            weapon.Owner.PlayAction(chargeData.cancelAction.ToFinalAction(), false, null, _ => ResetState());
        }
    }

    public void Update(FP deltaTime)
    {
        if (Section != ChargeSection.Prepare)
        {
            return;
        }

        // The bar shows the time before this step is added. With a maximum of 1 and steps of 0.25
        // it is full at the fifth update, which brings 1.25 and starts the work.
        ShowProgressBar(true, chargingDuration / chargeData.maxChargeTime);
        chargingDuration += deltaTime;
        if (chargingDuration > chargeData.maxChargeTime)
        {
            DoWork(weapon.Owner.GetActivityContext(false));
        }
    }

    public void ResetState()
    {
        chargingDuration = FP.Zero;
        Section = ChargeSection.None;
        ShowProgressBar(false, FP.One);
    }

    private void DoWork(ActorActivityContext context)
    {
        // Set before the callback, so that IsUsing holds inside it; DoWorked follows only when it
        // has returned.
        Section = ChargeSection.DoWork;
        onDoWork?.Invoke(context);
        DoWorked = true;
        ShowProgressBar(false, FP.One);
    }

    /// <summary>
    /// Follows the opening action, whose time already counts towards the charge.
    /// </summary>
    private void OnChargeBeginEnd(FinalActionData action) => weapon.Owner.PlayAction(chargeData.chargeAction.ToFinalAction(), true, null, null);

    private void ShowProgressBar(bool show, FP progress) => weapon.Owner.ShowProgressBar(show, progress, 1, 1, 1, 1);
}

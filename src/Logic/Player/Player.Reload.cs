/*
 * A reload is a countdown: Reload sets leftReloadTime, UpdateReload takes the frame's time off it,
 * and FillAmmo fills the weapon when nothing is left. A second press at the right moment gets
 * there early through SuperReload. RecoverAmmo counts on two timers of its own, which start over
 * while the weapon is in use or a reload is going on.
 */
namespace GameLogic;

/// <summary>The reload bar; the two marks bound the moment in which a second press finishes the reload.</summary>
public struct AmmoProgressDisplayInfo
{
    public bool show;
    public FP value;
    public FP startPosition;
    public FP length;
}

/// <summary>Reloading, and the rounds that an idle weapon gains by itself.</summary>
public partial class Player
{
    private AmmoProgressDisplayInfo ammoProgressDisplayInfo;
    private FP autoRecoverAmmoDelay;
    private FP autoRecoverAmmoInterval;
    private FP leftReloadTime;

    /// <summary>When the reload button was let go last, -1 for not since the reload began.</summary>
    private FP lastReloadUpTime = -1;

    public AmmoProgressDisplayInfo AmmoProgressDisplayInfo => ammoProgressDisplayInfo;

    public bool InReload() => leftReloadTime > FP.Zero;

    public FP ReloadRatio() => LSMath.Clamp01(ReloadShare);

    /// <summary>
    /// With a whole time of 2 and 0.5 left it is (2 - 0.5) / 2 = 0.75. The last step can take the
    /// time left below zero and the share above one, so ReloadRatio clamps it. A whole time of zero
    /// counts as done, which avoids the division.
    /// </summary>
    private FP ReloadShare
    {
        get
        {
            var whole = GameConfig.Instance.weaponReloadTime;
            return whole > FP.Zero ? (whole - leftReloadTime) / whole : FP.One;
        }
    }

    public void Reload()
    {
        // A release from before this reload must not arm the second press.
        lastReloadUpTime = -1;
        leftReloadTime = GameConfig.Instance.weaponReloadTime;
    }

    public void ResetReloadTime() => leftReloadTime = FP.Zero;

    public void SuperReload()
    {
        ResetReloadTime();
        ShowAmmoProgressBar(false, FP.One);
        FillAmmo();
    }

    public void ShowAmmoProgressBar(bool show, FP value)
    {
        ammoProgressDisplayInfo.show = show;
        ammoProgressDisplayInfo.value = value;
    }

    public void SetSuperAmmoProgressBar(FP startPosition, FP length)
    {
        ammoProgressDisplayInfo.startPosition = startPosition;
        ammoProgressDisplayInfo.length = length;
    }

    private void UpdateReload(FP deltaTime)
    {
        if (inputData.reloadUp)
        {
            lastReloadUpTime = LogicTimer.Now;
        }

        if (!InReload())
        {
            return;
        }

        leftReloadTime -= deltaTime;
        if (!InReload())
        {
            FillAmmo();
        }

        var config = GameConfig.Instance;
        // The -1 fails the first test, so the button has to be let go during this reload, and
        // longer ago than the interval.
        var armed = lastReloadUpTime >= FP.Zero && LogicTimer.Now - lastReloadUpTime > config.superReloadInterval;
        if (!inputData.reloadDown || !armed)
        {
            ShowAmmoProgressBar(InReload(), ReloadRatio());
        }
        else if (ReloadShare > config.superReloadStartValue && ReloadShare < config.superReloadStartValue + config.superReloadLength)
        {
            // Both bounds are exclusive: a start of 0.5 and a length of 0.2 accept shares between
            // 0.5 and 0.7.
            SuperReload();
        }
    }

    private void RecoverAmmo(FP deltaTime)
    {
        var config = GameConfig.Instance;
        if (Weapon == null || Weapon.IsUsing || InReload())
        {
            autoRecoverAmmoDelay = FP.Zero;
            autoRecoverAmmoInterval = FP.Zero;
        }
        else if (autoRecoverAmmoDelay < config.weaponAmmoAutoRecoverDelay)
        {
            autoRecoverAmmoDelay += deltaTime;
        }
        else if (autoRecoverAmmoInterval < config.weaponAmmoAutoRecoverInterval)
        {
            autoRecoverAmmoInterval += deltaTime;
        }
        else
        {
            // The delay stays full, so further rounds wait for the interval alone. With a delay of
            // 1, an interval of 0.5 and steps of 0.25, the first gain comes in the seventh frame
            // and the next in the tenth.
            autoRecoverAmmoInterval = FP.Zero;
            Weapon.Ammo += config.weaponAmmoAutoRecoverNum;
        }
    }

    private void FillAmmo()
    {
        if (Weapon != null)
        {
            Weapon.Ammo = Weapon.ConfigData.ammo;
        }
    }
}

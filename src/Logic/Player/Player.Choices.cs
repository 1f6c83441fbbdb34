namespace GameLogic;

public partial class Player
{
    /// <summary>Progress of the choice to come back to life.</summary>
    public enum RebornSelectState
    {
        CanShowRebornPanel = 0,
        SelectingReborn = 1,
        SelectEnd = 2,
    }

    public RebornSelectState rebornSelectState;

    public bool ReliveUsedThisBattle { get; set; }

    public int LeftChooseChipCount { get; set; }

    public int CurrMaxChooseChipCount { get; set; }

    public bool IsReliving => LiveState == ActorLiveState.DeadingToAlive;

    /// <summary>Forgets what all players of a battle share.</summary>
    public static void ResetStatics() => onUseSkill = null;

    public void DoGenerateWeaponList() { }

    public void ClearEnergySelectChips() { }

    /// <summary>Ends the run when nobody is left alive.</summary>
    public void CheckGameOver() { }
}

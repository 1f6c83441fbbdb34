/*
 * Numbers that battle messages carry as plain enum fields, such as the connect type and result of
 * a join or the button of a command. Each member has its number written out, so members can be
 * reordered freely, but renumbering one changes what a message means.
 */
namespace pto;

public enum ConnectType
{
    E_FRIST_CONNECT = 0,
    E_RECONNECT_OUT_OF_BATTLE = 1,
    E_RECONNECT_IN_BATTLE = 2,
}

public enum BattleType
{
    E_Normal = 0,
    E_1V1 = 1,
    E_Max = 2,
}

public enum JoinBattleResult
{
    /// <summary>
    /// Zero is an enum's default, so a new SJoinBattle holds this until another result is set.
    /// </summary>
    E_SUCCESS = 0,
    E_Battle_NOT_EXITS = 1,
    E_INVALID_ARGS = 2,
    E_Rejoin_Timeout = 3,
}

public enum ButtonCommandType
{
    Fire1 = 0,
    Fire2 = 1,
    Interact = 2,
    UseItem = 3,
    PrevItem = 4,
    NextItem = 5,
    UseBomb = 6,
    Cancel = 7,
    Roll = 8,
    SwitchWeapon = 9,
    Sell = 10,
    Reload = 11,
    Rescue = 12,

    /// <summary>In a lesson: the player has read what he was told, or looked through a machine's offer.</summary>
    Continue = 13,
}

public enum RelicCommandType
{
    Fix = 0,
    Use = 1,
    Upgrade = 2,
    Reset = 3,
}

public enum CEnergySelectPanelOperate
{
    GiveUp = 0,
    Select = 1,
    GearRefresh = 2,
    AdRefresh = 3,
    GearIncrease = 4,
    AdIncrease = 5,
}

public enum CRelivePanelOperate
{
    GiveUp = 0,
    Relive = 1,
}

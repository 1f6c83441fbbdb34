/*
 * Fixes a number from 1 to 17 for each tutorial step, leaving 0, the enum's default value, without
 * a name.
 */
namespace GameLogic;

/// <summary>The tutorials whose progress the account keeps.</summary>
public enum TutorialStepType
{
    InGame1 = 1,
    MainMenu1 = 2,
    InGame2 = 3,
    MainMenu2 = 4,
    InGame3 = 5,
    MainMenu3 = 6,
    GetFirstItem = 7,
    AFK = 8,
    Gacha = 9,
    VAEquip = 10,
    VAStepUp = 11,
    Mod = 12,
    Makus = 13,
    Tower = 14,
    FirstAgentLevel = 15,
    SecondAgentLevel = 16,
    ThirdAgentLevel = 17,
}

namespace Common;

/// <summary>Numbers of what is counted for a player, in requests and in the records of activities.</summary>
public static class ActivityHelper
{
    public const int Stat_Super_ADAward = 10006;
    public const int Stat_Challenge_BOSS = 10011;
    public const int Stat_Defeat_BOSS_In_OnlineGame = 10019;
    public const int Stat_Login_Days = 10030;
    public const int Stat_Max_Consume_Score_One_Time = 10061;
    public const int Stat_Join_Discord = 20001;
}

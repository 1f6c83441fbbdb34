namespace Gravenmoor.Servers;

/// <summary>The rules of the economy, a class for each subject.</summary>
public static class GameRules
{
    public static RequestTable All()
    {
        var table = new RequestTable();
        PlayerRules.Register(table);
        ProfileRules.Register(table);
        return table;
    }
}

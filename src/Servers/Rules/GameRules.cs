namespace Gravenmoor.Servers;

/// <summary>The rules of the economy, a class for each subject.</summary>
public static class GameRules
{
    /// <param name="trusting">Believes players who say that they make the game, and gives away without end what costs money.</param>
    public static RequestTable All(bool trusting = true)
    {
        var table = new RequestTable();
        PlayerRules.Register(table);
        ProfileRules.Register(table);
        HeroRules.Register(table);
        UpgradeRules.Register(table);
        LabRules.Register(table);
        ResearchRules.Register(table);
        MineRules.Register(table);
        BagRules.Register(table);
        ArtifactRules.Register(table);
        ModRules.Register(table);
        StaminaRules.Register(table);
        BattleStartRules.Register(table);
        BattleEndRules.Register(table);
        TowerRules.Register(table);
        TutorialRules.Register(table);
        NoticeRules.Register(table);
        FriendRules.Register(table);
        MailRules.Register(table);
        TaskRules.Register(table);
        ShopRules.Register(table);
        GiftRules.Register(table);
        CardRules.Register(table);
        SaleRules.Register(table);
        GachaRules.Register(table);
        ChapterPassRules.Register(table);

        // The others of these find their records made.
        ActivityRules.Register(table);
        FirstPayRules.Register(table);
        SignInRules.Register(table);
        SeasonPassRules.Register(table);
        PaymentRules.Register(table, endless: trusting);
        if (trusting)
        {
            PlayerRules.RegisterForDevelopers(table);
            HeroRules.RegisterForDevelopers(table);
            UpgradeRules.RegisterForDevelopers(table);
        }

        return table;
    }
}

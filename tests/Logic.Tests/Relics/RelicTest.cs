using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;

namespace Logic.Tests.Relics;

/// <summary>Base of tests that use machines as players do: by commands.</summary>
public abstract class RelicTest : BattleTest
{
    private readonly ProtocolInvoker invoker = new();

    protected RelicTest()
    {
        for (var id = 1; id <= 6; id++)
        {
            // A root and its second level; the odd roots are of rarity C and tag 1, the even ones of B and tag 2.
            var (rarity, tag) = id % 2 == 1 ? (Brindlex.Table.Rarity.C, 1) : (Brindlex.Table.Rarity.B, 2);
            Battle.Put(UpgradeCardDatabase.Instance, id, new UpgradeAffixData { upgrade = [id + 100], rarity = rarity, tags = [tag], cost = 10 });
            Battle.Put(UpgradeCardDatabase.Instance, id + 100, new UpgradeAffixData { rarity = rarity, tags = [tag], cost = 14 });
        }

        UpgradeCardDatabase.Instance.MarkLevel();
        Game.upgradeCardLevelData[0].levels.Clear();
        _ = new BattleCommandSystem(invoker);
        Player = Battle.AddPlayer(new LSVector2(-5, -5));
    }

    protected static GameManager Game => GameManager.Instance;

    protected Player Player { get; }

    protected T Place<T>(PrefabData template) where T : DungeonUnit
    {
        Battle.PutTemplate("machine", template);
        var unit = DungeonUnitManager.CreateUnitByName<T>(LSVector2.zero, Battle.Room, "machine");
        Battle.Step();
        return unit;
    }

    protected void Send<T>(T command, int player = 0) where T : class, ICommand => invoker.Invoke(BattleProtocolRegister.GetProtocoId<T>(), player, command);

    protected void Order(Relic relic, RelicCommandType type, int index = 0) => Send(new CRelic { relicID = relic.RelicID, type = type, relicUpgradeIndex = index });

    /// <summary>Energy without the chips that it would fill up.</summary>
    protected void GiveEnergy(int energy) => Player.Attr.energy = energy;
}

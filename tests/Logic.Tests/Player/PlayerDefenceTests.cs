using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Players;

public sealed class PlayerDefenceTests : BattleTest
{
    private readonly Player player;
    private readonly Monster enemy;

    public PlayerDefenceTests()
    {
        player = Battle.AddPlayer(LSVector2.zero);
        enemy = Battle.AddDummy(new LSVector2(3, 0));
    }

    private int Hp => player.Attr.Hp;

    [Fact]
    public void NothingLandsDuringARoll()
    {
        player.inputData.skillDown = true;
        player.inputData.skillDirDegree = 0;
        Battle.Step(2);
        Assert.IsType<PlayerSkillRollState>(player.FSM.CurrentState);
        while (player.FSM.CurrentState is PlayerSkillRollState)
        {
            Hit(10);
            Battle.Step();
        }

        Assert.Equal(100, Hp);
        Hit(10);
        Assert.Equal(90, Hp);
    }

    private AttackResult Hit(int value, AttackForceType force = AttackForceType.None, bool entity = true)
    {
        var data = new DamageData { value = value, forceType = force };
        var info = AttackInfo.Default(TransmitDamageData.Default(enemy, data));
        info.damage = data.CreateEntity(enemy, enemy);
        info.direction = LSVector2.left;
        info.entityAttack = entity;
        return player.ReceiveDamage(info);
    }
}

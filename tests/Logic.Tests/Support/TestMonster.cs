using System;
using System.Collections.Generic;
using GameLogic;
using Lockstead;

namespace Logic.Tests.Support;

/// <summary>The states that a test gives its monster; "subject" is the one that it is about.</summary>
public sealed class TestMonsterMachineData : MonsterStateMachineData
{
    public MonsterStateData subject;
    public MonsterStateData second;
    public MonsterHurtStateData hurt = new() { actionData = "11/hurt" };
    public MonsterDeadStateData dead = new() { actionData = "11/dead" };

    public TestMonsterMachineData()
    {
        defaultStateName = "idle";
        sightRange = 8;
        idle = new() { actionData = "11/idle", faceToTarget = false };
    }
}

/// <summary>Counts thoughts; a state that is done makes it idle, so that one can see that it is done.</summary>
public sealed class TestMonsterMachine : MonsterStateMachine<TestMonsterMachineData>
{
    /// <summary>What it was asked: true for a state that is done.</summary>
    public List<bool> Thoughts { get; } = [];

    public override void DoHurt(AttackInfo info) => ChangeStateTo(Data.hurt, true);

    public override void ChangeToDead() => ChangeStateTo(Data.dead);

    protected override void ThinkInternal(bool forceRestart)
    {
        Thoughts.Add(forceRestart);
        if (forceRestart)
        {
            ChangeToIdle();
        }
    }
}

/// <summary>A monster with a machine of the test's making: 100 hit points, damage 10, speed 3.</summary>
public sealed class TestMonster : Monster
{
    private static MonsterStateMachineData machine;

    public new TestMonsterMachine FSM => base.FSM as TestMonsterMachine;

    public string StateName => base.FSM.CurrentState?.Name;

    /// <summary>Its actions last 0.3 s; those named "hit" strike after 0.1 s.</summary>
    public static TestMonster Add(TestBattle battle, LSVector2 position, MonsterStateData subject, Action<TestMonsterMachineData> change = null)
    {
        var states = new TestMonsterMachineData { subject = subject };
        change?.Invoke(states);
        return Add(battle, position, states);
    }

    public static TestMonster Add(TestBattle battle, LSVector2 position, MonsterStateMachineData states)
    {
        machine = states;
        battle.PutActions(11, 0.3f, "idle", "move", "hurt", "dead", "spawn", "weak", "aim");
        battle.PutAction(11, "hit", new WeaponActionData { actionNames = ["hit"], duration = 0.3f, fireDelay = 0.1f });
        var template = battle.PutTemplate("test_monster", new PrefabDataMonster
        {
            faceType = UnitFaceType.Cross,
            attr = new MonsterAttribute { maxHp = 100, damage = 10, speed = 3, toughness = 5 },
            hurtBoxData = new CircleCollider2DData { radius = 0.3f, layer = PhysicsLayers.NameToLayer("HurtBox") },
            platformBoxData = new BoxCollider2DData { size = new LSVector2(0.4f, 0.2f), layer = GameManager.MoveBoxLayer },
        });
        var monster = DungeonUnitManager.CreateUnitByName<TestMonster>(position, battle.Room, template.prefabName);
        DungeonUnitManager.Start();
        return monster;
    }

    /// <summary>Enters the state under test in the next frame.</summary>
    public void Begin(DungeonUnit target = null, string state = "subject")
    {
        AimTarget = target;
        FSM.ChangeStateTo(state, true);
    }

    public override ActorStateMachineData GetFSMData() => machine;
}

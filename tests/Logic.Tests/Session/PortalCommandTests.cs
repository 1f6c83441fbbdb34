/*
 * Sends one portal command through a ProtocolInvoker and counts how often the second of two Gate
 * stubs was used. The cases vary the index, the state of the room and whether the only player
 * rests at a bonfire.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Session;

public sealed class PortalCommandTests : BattleTest
{
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(2, 0)]
    [InlineData(1, 1, DungeonRoomState.Active)]
    [InlineData(1, 0, DungeonRoomState.Cleaned, true)]
    public void OnlyAPortalOfTheListTakesThePlayerUnlessAllRestAtAFire(int id, int travels, DungeonRoomState room = DungeonRoomState.Cleaned, bool rests = false)
    {
        var player = Battle.AddPlayer(LSVector2.zero);
        if (rests)
        {
            Battle.PutTemplate("fire", new PrefabDataRelicBonfire { fixTime = FP.One });
            DungeonUnitManager.CreateUnitByName<RelicBonfire>(LSVector2.zero, Battle.Room, "fire").Fix(player);
        }

        Battle.Room.CurrentState = room;
        Gate[] gates = [new(), new()];
        GameManager.Instance.allPortals.AddRange(gates);
        var invoker = new ProtocolInvoker();
        _ = new BattleCommandSystem(invoker);
        invoker.Invoke(BattleProtocolRegister.GetProtocoId<CPortal>(), 0, new CPortal { portalID = id });
        // Only the second gate is read. Index 0 names the first and so expects 0 here, just like
        // -1 and 2, which lie outside the list of two.
        Assert.Equal(travels, gates[1].Travels);
    }

    /// <summary>
    /// Agrees to be used whenever asked, so a refusal can only come from the handling of the
    /// command.
    /// </summary>
    private sealed class Gate : IPortal
    {
        public int Travels { get; private set; }

        public bool MarkSelectTip { get; set; }

        public void Active(bool value) { }

        public bool CanBeTeleport() => true;

        public void Teleport(Player player) => Travels++;

        public void Reset() { }

        public LSVector2 GetPosition() => LSVector2.zero;
    }
}

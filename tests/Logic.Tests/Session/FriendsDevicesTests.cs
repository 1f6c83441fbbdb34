/*
 * Runs two Device objects in step over one in-memory server list and compares their battle hashes
 * after each of 1200 frames. A command given during a step is appended to the list; NeverPart
 * packs the list into the next frame, empties it and hands the same bytes to both devices. Each
 * device owns a Battle, but Battle.Current and the current culture are shared, so PlayAlone, Join
 * and Step switch both through Enter before they touch the game. Dispose clears the one and
 * restores the other.
 */
using System;
using System.Buffers;
using System.Collections.Generic;
using System.Globalization;
using Brindlex.Net;
using Common;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Session;

/// <summary>
/// Friends play on devices that have nothing in common: other accounts, switches and languages, and another run before this one.
/// Each computes the whole battle from what all have done, and it must stay the same in every frame.
/// </summary>
[Collection(BattleCollection.Name)]
public sealed class FriendsDevicesTests : IDisposable
{
    private const int frames = 1200;

    private readonly CultureInfo culture = CultureInfo.CurrentCulture;

    public void Dispose()
    {
        Battle.Current = null;
        CultureInfo.CurrentCulture = culture;
    }

    [Theory]
    [InlineData(3)]
    [InlineData(5)]
    [InlineData(8)]
    public void NeverPart(uint seed)
    {
        ContentDatabases.LoadContent();
        CStartBattleData[] players = [Bring(cardLevel: 1), Bring(cardLevel: 3, 5, 6, 7)];
        players[0].isDeveloperBattle = players[0].godMode = true;
        var server = new List<byte[]>();
        Device[] devices = [new(0, server, "en-US"), new(1, server, "ar-SA")];
        // Device 1 enters the common battle with a Battle that has already run, device 0 with a
        // new one. State that outlives EndBattle would therefore show up as a differing hash.
        devices[1].PlayAlone(players[1]);
        Array.ForEach(devices, device => device.Join(seed, players));
        for (var frame = 1u; frame <= frames; frame++)
        {
            var sent = new ArrayBufferWriter<byte>();
            // The list is emptied after the packing and before the steps. Left full, it would send
            // a command twice; emptied after the steps, it would lose what they have just added.
            FrameCodec.Write(sent, frame, server);
            server.Clear();
            // Device 0 steps first, but the bytes were packed before either step, so what it sends
            // now reaches both devices only with the next frame. ToArray gives each a copy of its
            // own.
            var (first, second) = (devices[0].Step(sent.WrittenSpan.ToArray()), devices[1].Step(sent.WrittenSpan.ToArray()));
            Assert.True(first == second, $"the devices part in frame {frame}");
        }

        // Equal hashes alone would also come from battles in which no machine was played until it
        // broke.
        Assert.True(devices[0].HasPlayed);
    }

    /// <param name="upgrades">Of the account, that count for everybody when its owner is the host.</param>
    private static CStartBattleData Bring(int cardLevel, params int[] upgrades)
    {
        var text = new StartBattleText { Chapter = 1 };
        UpgradeCardDatabase.Instance.UnlockRootUpgradeCards(text.CardLevels);
        // Goes over a copy of the keys, as the loop writes to the dictionary they come from.
        foreach (var card in new List<int>(text.CardLevels.Keys))
        {
            text.CardLevels[card] = cardLevel;
        }

        Array.ForEach(upgrades, id => text.CommonUpgrades[id] = 1);
        return new CStartBattleData { commonUpgradeData = text.ToString() };
    }

    /// <summary>A player's program. What he does goes to the server, and comes back to everybody with a frame.</summary>
    private sealed class Device(int player, List<byte[]> server, string language) : IBattleLink
    {
        private readonly Battle battle = new();
        private readonly Autopilot pilot = new(leadsOthers: false);
        private readonly List<RelicTigerMachine> machines = [];

        public bool DisableSendFrame { get; set; }

        public int PingMilliseconds => 0;

        public bool HasPlayed => machines.Exists(static machine => machine.CurrentState == RelicState.Broken);

        private static GameManager Game => GameManager.Instance;

        public void PlayAlone(CStartBattleData own)
        {
            Enter();
            Game.gameMode = GameManager.GameMode.SinglePlayer;
            LogicMain.Instance.StartSingle(1, own);
            while (Game.GetFrameNum() < 60)
            {
                Game.allPrePlayerData[0].SendLoadDone(0);
                LogicMain.Instance.Update(Config.FrameIntervalSingle);
                OVEvent.ViewLayerEvent.Update();
            }

            LogicMain.Instance.EndBattle();
        }

        public void Join(uint seed, CStartBattleData[] players)
        {
            Enter();
            Services.BattleLink = this;
            // Only device 0 has the switches on. Device 1 can know of them only from players[0],
            // which NeverPart has marked in the same way.
            Services.Developer = new DeveloperSwitches(GodMode: player == 0, IsDeveloperBattle: player == 0);
            Game.gameMode = GameManager.GameMode.MultiPlayer;
            BattleData.Instance.SetPlayerCount(Game, players.Length);
            BattleData.Instance.CurrentPlayerIndex = (uint)player;
            LogicMain.Instance.StartOnline(seed, 0, null, players);
        }

        public ulong Step(byte[] frame)
        {
            Enter();
            Game.allPrePlayerData[player].SendLoadDone(player);
            pilot.Update();
            Play();
            Game.OnReceiveFrameData(frame);
            LogicMain.Instance.Update(Config.FrameIntervalSingle);
            OVEvent.ViewLayerEvent.Update();
            return BattleHash.Compute();
        }

        /// <summary>
        /// The packet is the player, the packed id and the body. Of the five bytes set aside for
        /// the id only the first size are sent, so an id that takes two gives a head of three
        /// bytes. The sender is the device's own player, whatever localIndex says.
        /// </summary>
        void IBattleLink.Send(FrameSycCommand command, int localIndex, bool force)
        {
            var id = new byte[5];
            var size = EncodingUtils.PackUInt32((uint)BattleProtocolRegister.GetProtocoId(command.GetType()), id, 0);
            server.Add([(byte)player, .. id.AsSpan(0, size), .. BattleProtocolRegister.SerializeProtocol(command)]);
        }

        private void Enter()
        {
            Battle.Current = battle;
            CultureInfo.CurrentCulture = new CultureInfo(language);
        }

        /// <summary>The host finds slot machines wherever he is, and all he could want to play them.</summary>
        private void Play()
        {
            // Acts when the frame number is a multiple of 60 and the host stands in a room that is
            // ready. The machines and coins below are no commands: both devices must make them
            // alike in the same frame, or their hashes part.
            if (Game.allPlayers is not [{ Scene.isInit: true } host, ..] || Game.GetFrameNum() % 60 != 0)
            {
                return;
            }

            if (player == 0)
            {
                DebugOptions.SendCheatCommand("change damage -1");
            }

            if (machines.Count < 12)
            {
                machines.Add(DungeonUnitManager.CreateUnitByName<RelicTigerMachine>(host.Position + LSVector2.up, host.Scene, "tiger"));
            }

            host.Attr.AddCoin(1000, false, false);
            machines.ForEach(machine => machine.Interacted(host));
        }
    }
}

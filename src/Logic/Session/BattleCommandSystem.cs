/*
 * Turns players' commands into changes of the battle. Constructing the class registers a handler
 * per command type with the invoker, which later calls it with a slot and the command.
 * Registration goes through nested guards: On checks the slot, OnPlayer adds that the slot has a
 * unit, OnStanding that this unit is no ghost; a command that fails one is dropped silently. Some
 * handlers only write to the player's inputData, others act at once or hand over to a manager.
 * Game is looked up anew for each command, so a handler touches the battle current on its thread.
 */
using CustomEvents;
using pto;
using purchase;

namespace GameLogic;

/// <summary>What each command of a player does to the battle. Every device refuses the same commands.</summary>
public class BattleCommandSystem
{
    /// <summary>Thousandths from the world's middle; no room lies so far off.</summary>
    private const int farthestPlace = 20_000_000;

    private readonly ProtocolInvoker invoker;

    public BattleCommandSystem(ProtocolInvoker invoker)
    {
        this.invoker = invoker;
        SetUpCommonds();
    }

    private static GameManager Game => GameManager.Instance;

    private void SetUpCommonds()
    {
        OnPlayer<CMove>((player, command) =>
        {
            player.inputData.moveDegree = command.moveDegree;
            // The scale arrives in percent and is bounded first: 50 becomes 0.5, and 250 becomes
            // 1, so no command makes a player faster than full speed.
            player.inputData.moveScale = Math.Clamp(command.moveScale, 0, 100) / 100f;
        });
        OnPlayer<CAimDir>((player, command) => player.inputData.aimDegree = Aim(player, command));
        OnPlayer<CHoldFire1>((player, command) => player.inputData.holdFire1 = command.hold);
        OnPlayer<CRoll>((player, command) =>
        {
            // The same flag that the Roll button sets, but here the direction comes with it.
            player.inputData.skillDown = true;
            player.inputData.skillDirDegree = command.dir;
        });
        OnPlayer<CButton>((player, command) =>
        {
            if (command.type == ButtonCommandType.Continue)
            {
                TutorialManager.Continue();
            }
            else
            {
                SetButton(ref player.inputData, command.type, command.down);
                // Only a press names the unit; a release leaves the id of the last press in place.
                if (command is { type: ButtonCommandType.Interact or ButtonCommandType.Sell, down: true })
                {
                    player.inputData.interactUnit = command.unitID;
                }
            }
        });
        OnPlayer<CEnergySelectPanel>((player, command) => ChoiceProcessManager.Instance.DoChipSelect(player, command));
        OnPlayer<CAwardTrigger>((player, command) => ChoiceProcessManager.Instance.DoAwardTrigger(player, command));
        OnStanding<CCardRemover>((player, command) => DungeonUnitManager.FindUnitByID<UpgradeCardRemover>(command.removerID)?.Remove(player, command.cardIndex));
        OnStanding<CBrandRefresher>((player, command) => DungeonUnitManager.FindUnitByID<BrandRefresher>(command.refresherID)?.Refresh(player, command.cardIndex));
        OnStanding<CWeaponUpgradeTool>((player, command) => DungeonUnitManager.FindUnitByID<WeaponUpgradeTool>(command.toolID)?.Work(player, command.workIndex));
        OnStanding<CRelic>(CommandRelic);
        OnPlayer<CRift>((player, command) =>
        {
            // Rift ids count from 1, so id 1 is allRifts[0] and 0 is refused. Portal ids below
            // count from 0.
            if (command.riftID > 0 && command.riftID <= Game.allRifts.Count && Game.allRifts[command.riftID - 1] is { MarkDestroy: false } rift && rift.Scene == player.Scene)
            {
                rift.Interacted(player);
            }
        });
        OnPlayer<CPortal>((player, command) =>
        {
            if (command.portalID >= 0 && command.portalID < Game.allPortals.Count && !RelicBonfire.IsBurning)
            {
                // One command sends all that GetLocalPlayers yields for this player through the
                // same portal.
                Game.GetLocalPlayers(player).ForEach(Game.allPortals[command.portalID].Teleport);
            }
        });
        OnPlayer<CRelivePanel>(Relive);
        // The slot is taken from the command, not from the sender. SendLoadDone packs it above the
        // low byte: slot 2 at 100 is (2 << 8) + 100 = 612, which splits here into 2 and 100.
        On<CLoadGameProgress>((_, command) =>
        {
            // Others tell it of who is away or too slow. That somebody has not loaded after all is never true, and all would wait for him.
            var slot = (command.progress >> 8) & 0xFF;
            if (slot < Game.allPrePlayerData.Length && !Game.allPrePlayerData[slot].IsGameLoadDone)
            {
                Game.allPrePlayerData[slot].loadProcess = command.progress & 0xFF;
            }
        });
        On<CStartBattleData>((slot, command) =>
        {
            // Without upgrade data the command only brings the reward for a start record that is
            // already known, and must not replace that record. If none is known, it is treated as
            // a full one.
            if (string.IsNullOrEmpty(command.commonUpgradeData) && Game.allPrePlayerData[slot].startBattleData is { } known)
            {
                SetFixedReward(slot, known, command.fixedReward);
                return;
            }

            // Once the slot is initialised its record stays; DoStartBattleData is called either
            // way.
            if (!Game.allPrePlayerData[slot].isPreDataInit)
            {
                Game.allPrePlayerData[slot].startBattleData = command;
            }

            LogicSceneChangeManager.Instance.DoStartBattleData(slot, command);
        });
        // The method group binds the LogicSceneChangeManager found during registration, whereas
        // the lambdas look theirs up for each command. The battle must therefore be current on the
        // thread that constructs this class.
        On<CGoNextFloor>(LogicSceneChangeManager.Instance.ProcessGoNextFloor);
        On<CNotifyPing>((slot, command) => Game.allPrePlayerData[slot].PingValue = command.pingValue);
        On<ChangeAimAssistType>((slot, command) => SetType(Game.aimAssistTypes, slot, (AimAssistType)command.typeIndex));
        On<ChangeAutoAttackType>((slot, command) => SetType(Game.autoAttackType, slot, (AutoAttackType)command.typeIndex));
        On<CSharedView>((_, command) => LocalMultiPlayManager.SetView(command));
        On<CChatMessage>((slot, command) => GameManager.ShowChatMessage(slot, command.value));
        On<CDataAfterGameOver>((_, command) => OVEvent.ViewLayerEvent.Invoke(new NextGameLobby { lobby = command.nextGameLobbyID }));
        OnPlayer<CGenerateAsset>(GenerateAsset);
        OnPlayer<CCheat>(static (player, command) =>
        {
            if (DebugOptions.Instance.IsDeveloperBattle)
            {
                CheatCommands.Run(player, command.str ?? "");
            }
        });
        On<CFrameSyncState>((slot, command) => SyncStateManager.Instance.AddSyncState(slot, command.frame, command.randNum));
        On<SNotifyPlayerStatusChangedCmd>((_, command) => ChangeStatus(command));
        On<CBattleEnd>((slot, _) => Game.TakeOut(slot));
        On<CConfirmVote>((slot, command) => LogicVoteManager.Instance.Decide(slot, command.index));
        On<CSelectVote>((slot, command) => LogicVoteManager.Instance.Choose(slot, command.index));
    }

    /// <summary>
    /// Handlers may index allPrePlayerData with the slot unchecked, because the range is tested
    /// here against the array's present length, which SetPlayerCount can change.
    /// </summary>
    private void On<T>(Action<int, T> handler) where T : class, ICommand => invoker.RegisterCallback<T>((slot, command) =>
    {
        if (slot >= 0 && slot < Game.allPrePlayerData.Length)
        {
            handler(slot, command);
        }
    });

    /// <summary>Commands that need the player's unit; before the floor is built there is none.</summary>
    private void OnPlayer<T>(Action<Player, T> handler) where T : class, ICommand => On<T>((slot, command) =>
    {
        // SetPlayerCount empties allPlayers while it fills allPrePlayerData, so a slot can pass On
        // and still have no unit.
        if (slot < Game.allPlayers.Count)
        {
            handler(Game.allPlayers[slot], command);
        }
    });

    /// <summary>Orders at machines. The window may be open still when its player has fallen: he would pay for what he does not get.</summary>
    private void OnStanding<T>(Action<Player, T> handler) where T : class, ICommand => OnPlayer<T>((player, command) =>
    {
        if (!player.IsGhost)
        {
            handler(player, command);
        }
    });

    /// <summary>With others it comes after the rest of what a player brings: the server fixes it once there is a battle.</summary>
    private static void SetFixedReward(int slot, CStartBattleData known, BattleFixedReward reward)
    {
        // This is the record held in allPrePlayerData, so the stored one changes too. The unlock
        // data may not exist yet and is then passed over.
        known.fixedReward = reward;
        if (Game.allPlayerUnlockData[slot] is { } account)
        {
            account.fixedReward = reward;
        }

        // A replay takes its battle id from the reward; a null reward leaves the id as it was.
        if (BattleData.Instance.isReplay && reward != null)
        {
            Services.BattleLink.BattleID = reward.battleID;
        }
    }

    /// <summary>Since he pointed at the place he may have gone on. Once he is past it he strikes where he was steered, not back.</summary>
    private static FP Aim(Player player, CAimDir command)
    {
        // A place of (0, 0) counts as none given, and a negative degree is passed on untouched.
        if (command.aimDegree < 0 || command is { x: 0, y: 0 })
        {
            return command.aimDegree;
        }

        // Coordinates come as unsigned thousandths, and the cast in Whole restores negative ones:
        // 4294966296 is read as -1000, thus -1. The clamp then keeps them within 20000 units of
        // the middle.
        var way = new LSVector2(Whole(command.x), Whole(command.y)) / 1000 - player.BodyPosition;
        // The sign of the product tells whether the place still lies ahead. Steering towards +x
        // with the place at x = 5, a player at x = 2 has way (3, 0) and aims at the place, in
        // whole degrees; at x = 6 the way is (-1, 0) and the steered degree stands. So it does at
        // exactly zero.
        return way * Player.MoveDegreeToDir(command.aimDegree) > FP.Zero ? FP.Round(LSVector2.MoveDegree(way, true)) : command.aimDegree;

        // Whatever a client sends, its distance can be reckoned.
        static int Whole(uint thousandths) => Math.Clamp((int)thousandths, -farthestPlace, farthestPlace);
    }

    private static void SetButton(ref InputData input, ButtonCommandType type, bool down)
    {
        switch (type)
        {
            case ButtonCommandType.Fire1:
                Press(ref input.fire1Down, ref input.fire1Up);
                break;
            case ButtonCommandType.Fire2:
                Press(ref input.fire2Down, ref input.fire2Up);
                break;
            case ButtonCommandType.Interact:
                Press(ref input.interactDown, ref input.interactUp);
                break;
            case ButtonCommandType.UseItem:
                Press(ref input.useItemDown, ref input.useItemUp);
                break;
            case ButtonCommandType.UseBomb:
                Press(ref input.useBombDown, ref input.useBombUp);
                break;
            case ButtonCommandType.Roll:
                Press(ref input.skillDown, ref input.skillUp);
                break;
            case ButtonCommandType.Sell:
                Press(ref input.sellDown, ref input.sellUp);
                break;
            case ButtonCommandType.Reload:
                Press(ref input.reloadDown, ref input.reloadUp);
                break;
            case ButtonCommandType.Rescue:
                Press(ref input.rescueDown, ref input.rescueUp);
                break;
        }

        // Flags are only ever added here, so a press and a release that arrive before the input is
        // read are both kept. Plain assignment would let the second wipe out the first.
        void Press(ref bool downFlag, ref bool upFlag)
        {
            downFlag |= down;
            upFlag |= !down;
        }
    }

    /// <summary>
    /// Relic ids count from 1. Upgrade and Reset do nothing on a relic that is no RelicObelisk.
    /// </summary>
    private static void CommandRelic(Player player, CRelic command)
    {
        // Others may have led him on while its window was open.
        if (command.relicID < 1 || command.relicID > Game.allRelics.Count || Game.allRelics[command.relicID - 1] is not { MarkDestroy: false } relic || relic.Scene != player.Scene)
        {
            return;
        }

        switch (command.type)
        {
            case RelicCommandType.Fix:
                relic.Fix(player);
                break;
            case RelicCommandType.Use:
                relic.Use(player);
                break;
            case RelicCommandType.Upgrade:
                (relic as RelicObelisk)?.Upgrade(player, command.relicUpgradeIndex);
                break;
            case RelicCommandType.Reset:
                (relic as RelicObelisk)?.Reset(player);
                break;
        }
    }

    private static void SetType<T>(T[] types, int slot, T value) where T : struct, Enum
    {
        // The callers cast a bare number to the enum, which C# does without a check; an undefined
        // one leaves the slot's old choice.
        if (Enum.IsDefined(value))
        {
            types[slot] = value;
        }
    }

    /// <summary>Whoever was helped up while he paid has what he paid for all the same.</summary>
    private static void Relive(Player player, CRelivePanel command)
    {
        // Read before the state moves on to SelectEnd, since the test for payment below still
        // needs to know whether the player was being asked.
        var isAsked = player.rebornSelectState == Player.RebornSelectState.SelectingReborn;
        if (isAsked && Enum.IsDefined(command.operate))
        {
            player.rebornSelectState = Player.RebornSelectState.SelectEnd;
        }

        // Granted once a battle, to a player who is being asked or who already stands again. A
        // ghost who is not being asked gets nothing.
        if (command.operate == CRelivePanelOperate.Relive && !player.ReliveUsedThisBattle && (isAsked || !player.IsGhost))
        {
            player.ReliveUsedThisBattle = true;
            player.ChangeHPAndGoToAlive(player.Attr.ClampMaxHp, false, false, true);
            if (!player.IsGhost)
            {
                // What makes him hardier was asleep until now.
                player.Attr.SetHp(player.Attr.ClampMaxHp, false);
            }

            player.AttachBuff(GameConfig.Instance.reliveBuff, default, default);
        }

        // Runs after a refusal as well, since the answer may have been the last one that the end
        // of the game waited for.
        PlayerGhostIdleState.CheckGameOver(player);
    }

    /// <summary>A developer's command: an asset at the player's feet.</summary>
    private static void GenerateAsset(Player player, CGenerateAsset command)
    {
        // The unit gets a clone, so the database's entry is not the one lying in the scene. An
        // unknown id yields null and fails the pattern.
        if (DebugOptions.Instance.IsDeveloperBattle && AssetDatabase.Instance.Get(command.assetId)?.Clone() is AssetData asset)
        {
            asset.CreateAssetUnit(player.Position, player.Scene, null, null, null).OwnerIndex = player.PlayerIndex;
        }
    }

    /// <summary>
    /// The number is capped before the cast to byte: 256 would otherwise wrap to 0 and hit the
    /// first player, whereas 255 lies outside the map and yields -1.
    /// </summary>
    private static void ChangeStatus(SNotifyPlayerStatusChangedCmd command)
    {
        // The server speaks of the player's number in the battle; slots move up when someone is kicked.
        var slot = BattleData.Instance.GetPlayerIndexFormProtocolPlayerIndex((byte)Math.Min(command.playerIndex, byte.MaxValue));
        // Only a real change passes, so a repeated notice does not move disconnectFrame forward.
        if (slot >= 0 && slot < Game.allPrePlayerData.Length && Game.allPrePlayerData[slot] is { isKicked: false } data && data.isOffline != command.is_offline)
        {
            data.isOffline = command.is_offline;
            data.disconnectFrame = command.is_offline ? (int)Game.GetFrameNum() : -1;
            if (command.is_offline && slot < Game.allPlayers.Count)
            {
                // He would run on in the direction that he last held, and give his life to a friend.
                Game.allPlayers[slot].inputData = InputData.Default with { rescueUp = true, sellUp = true };
            }

            Game.SetupMonsterAttrRate();
        }

        Log.Info($"玩家{command.playerIndex} {(command.is_offline ? "掉线了" : "上线了")} length {Game.allPrePlayerData.Length} change player index {command.playerIndex}, frame num {Game.GetFrameNum()}");
    }
}

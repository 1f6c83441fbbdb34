using System;
using System.Collections.Generic;
using Brindlex.Table;

namespace pto;

/// <summary>One message of the battle protocol: its class, and how its body is read and written.</summary>
public sealed class BattleMessage
{
    public required int Id { get; init; }

    public required Type Type { get; init; }

    /// <summary>It travels in frames and every client runs it.</summary>
    public required bool IsFrameSync { get; init; }

    public required Func<byte[], int, ICommand> Read { get; init; }

    public required Func<ICommand, byte[]> Write { get; init; }
}

/// <summary>The battle protocol's messages by id and by class.</summary>
public static class RequestTypes
{
    private static readonly BattleMessage[] all =
    [
        Message<CJoinBattle>(ERequestTypes.ECJoinBattle, false),
        Message<CACKFrame>(ERequestTypes.ECACKFrame, false),
        Message<CBattleEnd>(ERequestTypes.ECBattleEnd, false),
        Message<CLoadingProgress>(ERequestTypes.ECLoadingProgress, false),
        Message<CMove>(ERequestTypes.ECMove, true),
        Message<CPing>(ERequestTypes.ECPing, false),
        Message<CSkill>(ERequestTypes.ECSkill, true),
        Message<CSyncState>(ERequestTypes.ECSyncState, false),
        Message<SBattleEnd>(ERequestTypes.ESBattleEnd, false),
        Message<SBattleStart>(ERequestTypes.ESBattleStart, false),
        Message<SFrameData>(ERequestTypes.ESFrameData, false),
        Message<SJoinBattle>(ERequestTypes.ESJoinBattle, false),
        Message<SLoadingProgress>(ERequestTypes.ESLoadingProgress, false),
        Message<SUnsync>(ERequestTypes.ESUnsync, false),
        Message<TestCmd>(ERequestTypes.ETestCmd, false),
        Message<BeginMatchingCmd>(ERequestTypes.EBeginMatchingCmd, false),
        Message<EndMatchingCmd>(ERequestTypes.EEndMatchingCmd, false),
        Message<ForwardMsgToMatchUsersCmd>(ERequestTypes.EForwardMsgToMatchUsersCmd, false),
        Message<NotifyMatchSuccessCmd>(ERequestTypes.ENotifyMatchSuccessCmd, false),
        Message<CLoadGameProgress>(ERequestTypes.ECLoadGameProgress, true),
        Message<CAimDir>(ERequestTypes.ECAimDir, true),
        Message<CButton>(ERequestTypes.ECButton, true),
        Message<CRelic>(ERequestTypes.ECRelic, true),
        Message<CRift>(ERequestTypes.ECRift, true),
        Message<CGoNextFloor>(ERequestTypes.ECGoNextFloor, true),
        Message<CFrameSyncWarpperCmd>(ERequestTypes.ECFrameSyncWarpperCmd, true),
        Message<SNotifyPlayerStatusChangedCmd>(ERequestTypes.ESNotifyPlayerStatusChangedCmd, true),
        Message<CStartBattleData>(ERequestTypes.ECStartBattleData, true),
        Message<CNotifyPing>(ERequestTypes.ECNotifyPing, true),
        Message<CCardRemover>(ERequestTypes.ECCardRemover, true),
        Message<CPortal>(ERequestTypes.ECPortal, true),
        Message<CQueryBattle>(ERequestTypes.ECQueryBattle, false),
        Message<SQueryBattle>(ERequestTypes.ESQueryBattle, false),
        Message<CChatMessage>(ERequestTypes.ECChatMessage, true),
        Message<CWeaponUpgradeTool>(ERequestTypes.ECWeaponUpgradeTool, true),
        Message<CCreateBattle>(ERequestTypes.ECCreateBattle, false),
        Message<SCreateBattle>(ERequestTypes.ESCreateBattle, false),
        Message<CFrameSyncState>(ERequestTypes.ECFrameSyncState, true),
        Message<ChangeAimAssistType>(ERequestTypes.EChangeAimAssistType, true),
        Message<CDataAfterGameOver>(ERequestTypes.ECDataAfterGameOver, true),
        Message<CCheat>(ERequestTypes.ECCheat, true),
        Message<CBrandRefresher>(ERequestTypes.ECBrandRefresher, true),
        Message<CGenerateAsset>(ERequestTypes.ECGenerateAsset, true),
        Message<CHoldFire1>(ERequestTypes.ECHoldFire1, true),
        Message<ChangeAutoAttackType>(ERequestTypes.EChangeAutoAttackType, true),
        Message<CRoll>(ERequestTypes.ECRoll, true),
        Message<CConfirmVote>(ERequestTypes.ECConfirmVote, true),
        Message<CSelectVote>(ERequestTypes.ECSelectVote, true),
        Message<CEnergySelectPanel>(ERequestTypes.ECEnergySelectPanel, true),
        Message<CAwardTrigger>(ERequestTypes.ECAwardTrigger, true),
        Message<CRelivePanel>(ERequestTypes.ECRelivePanel, true),
        Message<CSharedView>(ERequestTypes.ECSharedView, true),
    ];

    private static readonly Dictionary<int, BattleMessage> byId = [];
    private static readonly Dictionary<Type, BattleMessage> byType = [];

    static RequestTypes()
    {
        foreach (var message in all)
        {
            byId.Add(message.Id, message);
            byType.Add(message.Type, message);
        }
    }

    public static IReadOnlyDictionary<int, BattleMessage> MessageMap => byId;

    public static BattleMessage Get(int id) => byId.GetValueOrDefault(id);

    public static BattleMessage Get(Type type) => byType.GetValueOrDefault(type);

    private static BattleMessage Message<T>(ERequestTypes id, bool isFrameSync) where T : WireRecord<T>, IWireRecord<T>, ICommand, new() => new()
    {
        Id = (int)id,
        Type = typeof(T),
        IsFrameSync = isFrameSync,
        Read = static (data, offset) => WireRecord<T>.Deserialize(data.AsSpan(offset)),
        Write = static command => WireRecord<T>.SerializeToBytes((T)command),
    };
}

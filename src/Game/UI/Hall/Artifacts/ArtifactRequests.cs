using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Relics are put on, taken off, and grow by what they use up; the answer tells what is worn now.</summary>
public static class ArtifactRequests
{
    private static PlayerSaveData Save => PlayerSaveData.Current;

    public static void Equip(VoidArtifactValue relic, int slot, Action done) => ServiceNetworkManager.Instance.Service.EquipVoidArtifactAsync(
        new PlayerRequestEquipVoidArtifact { slotIndex = slot, artifactID = relic.id }, (head, reply) => Keep(head.Errno, reply?.voidArtifactInBag, reply?.voidArtifactOnBody, done));

    public static void UnEquip(int slot, Action done) => ServiceNetworkManager.Instance.Service.UnEquipVoidArtifactAsync(
        new PlayerRequestUnEquipVoidArtifact { slotIndex = slot }, (head, reply) => Keep(head.Errno, reply?.voidArtifactInBag, reply?.voidArtifactOnBody, done));

    /// <summary>The player is asked first when he would miss what it uses up.</summary>
    /// <param name="shards">How many of which; none for a star or an awakening.</param>
    /// <param name="done">Gets the relic as it is now.</param>
    public static void Grow(VoidArtifactValue relic, List<int> relics, Dictionary<int, int> shards, UpgradeVoidArtifactType kind, Action<VoidArtifactValue> done)
    {
        if (MissedAmong(relics, kind) is { Length: > 0 } missed)
        {
            UIManager.Instance.confirmationDialog.AskToUseUp(
                Array.ConvertAll(missed, static one => $"{one.GetArtifactData().LocalizedName()}  {Texts.Format("UI_Level", one.level)}"), () => Send(relic, relics, shards, kind, done));
        }
        else
        {
            Send(relic, relics, shards, kind, done);
        }
    }

    /// <summary>Levels are for what is for nothing else, so that any relic that can be worn is missed there. For a star only what is precious or was raised is, and of copies what was raised. The most precious come first: of many not all are named.</summary>
    public static VoidArtifactValue[] MissedAmong(IEnumerable<int> relics, UpgradeVoidArtifactType kind) =>
        [.. relics.Where(Save.voidArtifactInBag.ContainsKey).Select(static id => Save.voidArtifactInBag[id]).Where(relic => kind switch
        {
            UpgradeVoidArtifactType.Ascend => PortraitUIMobileVAStepUpPanel.CheckEpicVAInSelect([relic.id]),
            UpgradeVoidArtifactType.Awake => relic.IsRaised() || relic.startNum > 1,
            _ => relic.GetArtifactData() is not { fodderType: VAFodderType.VAFodderTypeExp },
        }).OrderByDescending(static relic => relic.GetArtifactData()?.rarity).ThenByDescending(static relic => relic.level)];

    /// <summary>It has levels or awakenings that it did not come with.</summary>
    internal static bool IsRaised(this VoidArtifactValue relic) => relic.level > 1 || relic.awakeLevel > 0;

    private static void Send(VoidArtifactValue relic, List<int> relics, Dictionary<int, int> shards, UpgradeVoidArtifactType kind, Action<VoidArtifactValue> done)
    {
        var service = ServiceNetworkManager.Instance.Service;
        if (relic.CheckInEquip(out var slot))
        {
            service.UpgradeVoidArtifactOnBodyAsync(new PlayerRequestUpgradeVoidArtifactOnBody { slotIndex = slot, useArtifacts = relics, useItems = shards, operateType = kind }, (head, reply) =>
                Keep(head.Errno, reply?.voidArtifactInBag, reply?.voidArtifactOnBody, () => Tell(reply.items)));
        }
        else
        {
            service.UpgradeVoidArtifactInBagAsync(new PlayerRequestUpgradeVoidArtifactInBag { artifactID = relic.id, useArtifacts = relics, useItems = shards, operateType = kind }, (head, reply) =>
            {
                if (head.Errno == 0)
                {
                    Tell(reply.items);
                }
            });
        }

        void Tell(AllItemValue items)
        {
            Save.SaveAllItemValue(items);
            done(AsItIs(relic));
        }
    }

    /// <summary>The relic as the player has it now, worn or not; one that is gone as it was.</summary>
    public static VoidArtifactValue AsItIs(VoidArtifactValue relic) =>
        Save.voidArtifactInBag.TryGetValue(relic.id, out var kept) ? kept : relic.CheckInEquip(out var slot) ? Save.voidArtifactOnBody[slot] : relic;

    private static void Keep(int error, Dictionary<int, VoidArtifactValue> bag, Dictionary<int, VoidArtifactValue> worn, Action done)
    {
        if (error == 0)
        {
            Save.voidArtifactInBag.CopyFrom(bag);
            Save.voidArtifactOnBody.CopyFrom(worn);
            done();
        }
    }
}

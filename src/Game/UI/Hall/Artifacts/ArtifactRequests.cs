using System;
using System.Collections.Generic;
using GameLogic;
using purchase;

namespace Brindlex.UI;

/// <summary>Relics are put on and taken off; the answer tells what is worn now.</summary>
public static class ArtifactRequests
{
    public static void Equip(VoidArtifactValue relic, int slot, Action done) => ServiceNetworkManager.Instance.Service.EquipVoidArtifactAsync(
        new PlayerRequestEquipVoidArtifact { slotIndex = slot, artifactID = relic.id }, (head, reply) => Keep(head.Errno, reply?.voidArtifactInBag, reply?.voidArtifactOnBody, done));

    public static void UnEquip(int slot, Action done) => ServiceNetworkManager.Instance.Service.UnEquipVoidArtifactAsync(
        new PlayerRequestUnEquipVoidArtifact { slotIndex = slot }, (head, reply) => Keep(head.Errno, reply?.voidArtifactInBag, reply?.voidArtifactOnBody, done));

    private static void Keep(int error, Dictionary<int, VoidArtifactValue> bag, Dictionary<int, VoidArtifactValue> worn, Action done)
    {
        if (error == 0)
        {
            PlayerSaveData.Current.voidArtifactInBag.CopyFrom(bag);
            PlayerSaveData.Current.voidArtifactOnBody.CopyFrom(worn);
            done();
        }
    }
}

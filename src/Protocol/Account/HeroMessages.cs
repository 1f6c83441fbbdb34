using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

[Message]
public partial class PlayerRequestChangeHero : IRequest, IRequestShouldShowLoading
{
    /// <summary>Hero id to select.</summary>
    public int hero { get; set; }

    /// <summary>The change is paid by watching an advert.</summary>
    public bool withAd { get; set; }
}

[Message]
public partial class CallbackChangeHero : ICallback
{
    /// <summary>Advert-paid changes used.</summary>
    public int nowAdCount { get; set; }
}

[Message]
public partial class PlayerRequestUnlockHero : IRequest
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }
}

[Message]
public partial class PlayerRequestUpgradeHeroLevel : IRequest, IRequestShouldShowLoading
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }

    /// <summary>Experience items to consume, item id to count.</summary>
    public Dictionary<int, int> useItem { get; set; }
}

[Message]
public partial class CallbackUpgradeHeroLevel : ICallback
{
    /// <summary>Bag after the upgrade.</summary>
    public AllItemValue items { get; set; }

    /// <summary>Hero id.</summary>
    public int hero { get; set; }

    /// <summary>The hero's new level and experience.</summary>
    public LevelInfo levelInfo { get; set; }
}

[Message]
public partial class PlayerRequestUpgradeSuperLevel : IRequest, IRequestShouldShowLoading
{
    /// <summary>Items to consume, item id to count.</summary>
    public Dictionary<int, int> useItem { get; set; }
}

[Message]
public partial class CallbackUpgradeSuperLevel : ICallback
{
    /// <summary>Bag after the upgrade.</summary>
    public AllItemValue items { get; set; }

    /// <summary>The new super level and experience.</summary>
    public LevelInfo superLevelInfo { get; set; }
}

[Message]
public partial class PlayerRequestCommonUpgrade : IRequest, IRequestShouldShowLoading
{
    /// <summary>Id of the account common upgrade to raise.</summary>
    public int commonUpgrade { get; set; }
}

[Message]
public partial class CallbackCommonUpgrade : ICallback
{
    /// <summary>Cassettes left.</summary>
    public int leftCassette { get; set; }

    /// <summary>The upgrade's new level.</summary>
    public int nowLevel { get; set; }
}

[Message]
public partial class PlayerRequestUnlockAsset : IRequest
{
    /// <summary>Asset id.</summary>
    public int asset { get; set; }
}

[Message]
public partial class PlayerRequestUnlockUpgradeCard : IRequest
{
    /// <summary>Upgrade card (chip) id.</summary>
    public int card { get; set; }
}

[Message]
public partial class PlayerRequestUpgradeChip : IRequest, IRequestShouldShowLoading
{
    /// <summary>Chip (card) id.</summary>
    public int cardID { get; set; }
}

[Message]
public partial class CallbackUpgradeChip : ICallback
{
    /// <summary>Root card id of the chip.</summary>
    public int rootCardID { get; set; }

    /// <summary>The chip's new level.</summary>
    public int nowLevel { get; set; }

    /// <summary>Bag after the upgrade.</summary>
    public AllItemValue items { get; set; }
}

[Message]
public partial class PlayerRequestUpgradeAsset : IRequest, IRequestShouldShowLoading
{
    /// <summary>Asset id.</summary>
    public int assetID { get; set; }
}

[Message]
public partial class CallbackUpgradeAsset : ICallback
{
    /// <summary>Root asset id.</summary>
    public int rootAssetID { get; set; }

    /// <summary>The asset's new level.</summary>
    public int nowLevel { get; set; }

    /// <summary>Bag after the upgrade.</summary>
    public AllItemValue items { get; set; }
}

[Message]
public partial class PlayerRequestEquipMod : IRequest, IRequestShouldShowLoading
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }

    /// <summary>Mod slot index.</summary>
    public int slotIndex { get; set; }

    /// <summary>Bag instance id of the mod.</summary>
    public int modID { get; set; }
}

[Message]
public partial class CallbackEquipMod : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> commonUpradeMod { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }
}

[Message]
public partial class PlayerRequestUnEquipMod : IRequest, IRequestShouldShowLoading
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }

    /// <summary>Mod slot index.</summary>
    public int slotIndex { get; set; }
}

[Message]
public partial class CallbackUnEquipMod : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> commonUpradeMod { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }
}

[Message]
public partial class PlayerRequestUnEquipAllMod : IRequest, IRequestShouldShowLoading
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }
}

[Message]
public partial class CallbackUnEquipAllMod : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> commonUpradeMod { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }
}

[Message]
public partial class PlayerRequestOneKeyEquipMod : IRequest, IRequestShouldShowLoading
{
    /// <summary>Hero id (equips mods to all the hero's slots at once).</summary>
    public int hero { get; set; }
}

[Message]
public partial class CallbackOneKeyEquipMod : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> commonUpradeMod { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }
}

[Message]
public partial class PlayerRequestSwitchMod : IRequest, IRequestShouldShowLoading
{
    /// <summary>Hero id of the source slot.</summary>
    public int fromHero { get; set; }

    /// <summary>Source slot index.</summary>
    public int fromSlotIndex { get; set; }

    /// <summary>Hero id of the target slot.</summary>
    public int toHero { get; set; }

    /// <summary>Target slot index.</summary>
    public int toSlotIndex { get; set; }
}

[Message]
public partial class CallbackSwitchMod : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> commonUpradeMod { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }
}

[Message]
public partial class PlayerRequestUpgradeModOnHero : IRequest, IRequestShouldShowLoading
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }

    /// <summary>Slot index of the mod to upgrade.</summary>
    public int slotIndex { get; set; }

    /// <summary>Bag instance ids of the mods to consume.</summary>
    public List<int> useMods { get; set; }
}

[Message]
public partial class CallbackUpgradeModOnHero : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> mod { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }

    /// <summary>Cassettes left.</summary>
    [Field(4)]
    public int leftCassette { get; set; }
}

[Message]
public partial class PlayerRequestUpgradeModInBag : IRequest, IRequestShouldShowLoading
{
    /// <summary>Bag instance id of the mod to upgrade.</summary>
    [Field(2)]
    public int modID { get; set; }

    /// <summary>Bag instance ids of the mods to consume.</summary>
    public List<int> useMods { get; set; }
}

[Message]
public partial class CallbackUpgradeModInBag : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> mod { get; set; }

    /// <summary>Cassettes left.</summary>
    public int leftCassette { get; set; }
}

[Message]
public partial class PlayerRequestReforgeModOnHero : IRequest, IRequestShouldShowLoading
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }

    /// <summary>Slot index of the mod to reforge.</summary>
    public int slotIndex { get; set; }
}

[Message]
public partial class CallbackReforgeModOnHero : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> mod { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }

    /// <summary>Cassettes left.</summary>
    [Field(4)]
    public int leftCassette { get; set; }
}

[Message]
public partial class PlayerRequestReforgeModInBag : IRequest, IRequestShouldShowLoading
{
    /// <summary>Bag instance id of the mod to reforge.</summary>
    public int modID { get; set; }
}

[Message]
public partial class CallbackReforgeModInBag : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> mod { get; set; }

    /// <summary>Cassettes left.</summary>
    public int leftCassette { get; set; }
}

[Message]
public partial class PlayerRequestAddModMaxSize : IRequest, IRequestShouldShowLoading;

[Message]
public partial class CallbackAddModMaxSize : ICallback
{
    /// <summary>Current capacity level of the mod bag.</summary>
    public int modMaxSizeLevel { get; set; }

    /// <summary>Bag after paying.</summary>
    public AllItemValue leftItems { get; set; }
}

[Message]
public partial class PlayerRequestEquipVoidArtifact : IRequest, IRequestShouldShowLoading
{
    /// <summary>Artifact slot index.</summary>
    public int slotIndex { get; set; }

    /// <summary>Bag instance id.</summary>
    public int artifactID { get; set; }
}

[Message]
public partial class CallbackEquipVoidArtifact : ICallback
{
    /// <summary>Void artifacts in the bag, by instance id.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactInBag { get; set; }

    /// <summary>Void artifacts worn, by slot index.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactOnBody { get; set; }
}

[Message]
public partial class PlayerRequestUnEquipVoidArtifact : IRequest, IRequestShouldShowLoading
{
    /// <summary>Artifact slot index.</summary>
    public int slotIndex { get; set; }
}

[Message]
public partial class CallbackUnEquipVoidArtifact : ICallback
{
    /// <summary>Void artifacts in the bag, by instance id.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactInBag { get; set; }

    /// <summary>Void artifacts worn, by slot index.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactOnBody { get; set; }
}

[Message]
public partial class PlayerRequestUpgradeVoidArtifactOnBody : IRequest, IRequestShouldShowLoading
{
    /// <summary>Slot index of the worn artifact to upgrade.</summary>
    public int slotIndex { get; set; }

    /// <summary>Bag instance ids of the artifacts to consume.</summary>
    public List<int> useArtifacts { get; set; }

    /// <summary>Materials to consume (item id to count), for level-ups.</summary>
    public Dictionary<int, int> useItems { get; set; }

    /// <summary>Kind of upgrade.</summary>
    public UpgradeVoidArtifactType operateType { get; set; }
}

[Message]
public partial class CallbackUpgradeVoidArtifactOnBody : ICallback
{
    /// <summary>Void artifacts in the bag, by instance id.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactInBag { get; set; }

    /// <summary>Void artifacts worn, by slot index.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactOnBody { get; set; }

    /// <summary>Bag after the upgrade.</summary>
    public AllItemValue items { get; set; }
}

[Message]
public partial class PlayerRequestUpgradeVoidArtifactInBag : IRequest, IRequestShouldShowLoading
{
    /// <summary>Bag instance id of the artifact to upgrade.</summary>
    public int artifactID { get; set; }

    /// <summary>Bag instance ids of the artifacts to consume.</summary>
    public List<int> useArtifacts { get; set; }

    /// <summary>Materials to consume (item id to count), for level-ups.</summary>
    public Dictionary<int, int> useItems { get; set; }

    /// <summary>Kind of upgrade.</summary>
    public UpgradeVoidArtifactType operateType { get; set; }
}

[Message]
public partial class CallbackUpgradeVoidArtifactInBag : ICallback
{
    /// <summary>Bag after the upgrade (the artifacts in it included).</summary>
    [Field(2)]
    public AllItemValue items { get; set; }
}

[Message]
public partial class PlayerRequestAddVoidArtifactMaxSize : IRequest, IRequestShouldShowLoading;

[Message]
public partial class CallbackAddVoidArtifactMaxSize : ICallback
{
    /// <summary>Current capacity level of the void-artifact bag.</summary>
    public int voidArtifactMaxSizeLevel { get; set; }

    /// <summary>Bag after paying.</summary>
    public AllItemValue leftItems { get; set; }
}

[Message]
public partial class PlayerRequestUseVAFragment : IRequest, IRequestShouldShowLoading
{
    /// <summary>Item id of the void-artifact fragment.</summary>
    public int itemId { get; set; }

    /// <summary>Number of fragments to use.</summary>
    public int count { get; set; }
}

[Message]
public partial class CallbackUseVAFragment : ICallback
{
    /// <summary>What the fragments gave.</summary>
    public GetItemInfo getItems { get; set; }
}

[Message]
public partial class PlayerRequestUsePackageItem : IRequest, IRequestShouldShowLoading
{
    /// <summary>Item id of the package.</summary>
    public int itemId { get; set; }

    /// <summary>Number of packages to open.</summary>
    public int number { get; set; }
}

[Message]
public partial class CallbackUsePackageItem : ICallback
{
    /// <summary>What the packages gave.</summary>
    public GetItemInfo getItems { get; set; }
}

using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

[Message(15)]
public partial class PlayerRequestChangeHero : IRequest<CallbackChangeHero>, IRequestShouldShowLoading
{
    /// <summary>Hero id to select.</summary>
    public int hero { get; set; }

    /// <summary>The change is paid by watching an advert.</summary>
    public bool withAd { get; set; }
}

[Message(62)]
public partial class CallbackChangeHero : ICallback
{
    /// <summary>Advert-paid changes used.</summary>
    public int nowAdCount { get; set; }
}

[Message(20)]
public partial class PlayerRequestUnlockHero : IRequest<Callback>
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }
}

[Message(136)]
public partial class PlayerRequestUpgradeHeroLevel : IRequest<CallbackUpgradeHeroLevel>, IRequestShouldShowLoading
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }

    /// <summary>Experience items to consume, item id to count.</summary>
    public Dictionary<int, int> useItem { get; set; }
}

[Message(135)]
public partial class CallbackUpgradeHeroLevel : ICallback
{
    /// <summary>Bag after the upgrade.</summary>
    public AllItemValue items { get; set; }

    /// <summary>Hero id.</summary>
    public int hero { get; set; }

    /// <summary>The hero's new level and experience.</summary>
    public LevelInfo levelInfo { get; set; }
}

[Message(140)]
public partial class PlayerRequestUpgradeSuperLevel : IRequest<CallbackUpgradeSuperLevel>, IRequestShouldShowLoading
{
    /// <summary>Items to consume, item id to count.</summary>
    public Dictionary<int, int> useItem { get; set; }
}

[Message(139)]
public partial class CallbackUpgradeSuperLevel : ICallback
{
    /// <summary>Bag after the upgrade.</summary>
    public AllItemValue items { get; set; }

    /// <summary>The new super level and experience.</summary>
    public LevelInfo superLevelInfo { get; set; }
}

[Message(16)]
public partial class PlayerRequestCommonUpgrade : IRequest<CallbackCommonUpgrade>, IRequestShouldShowLoading
{
    /// <summary>Id of the account common upgrade to raise.</summary>
    public int commonUpgrade { get; set; }
}

[Message(2)]
public partial class CallbackCommonUpgrade : ICallback
{
    /// <summary>Cassettes left.</summary>
    public int leftCassette { get; set; }

    /// <summary>The upgrade's new level.</summary>
    public int nowLevel { get; set; }
}

[Message(19)]
public partial class PlayerRequestUnlockAsset : IRequest<Callback>
{
    /// <summary>Asset id.</summary>
    public int asset { get; set; }
}

[Message(21)]
public partial class PlayerRequestUnlockUpgradeCard : IRequest<Callback>
{
    /// <summary>Upgrade card (chip) id.</summary>
    public int card { get; set; }
}

[Message(48)]
public partial class PlayerRequestUpgradeChip : IRequest<CallbackUpgradeChip>, IRequestShouldShowLoading
{
    /// <summary>Chip (card) id.</summary>
    public int cardID { get; set; }
}

[Message(47)]
public partial class CallbackUpgradeChip : ICallback
{
    /// <summary>Root card id of the chip.</summary>
    public int rootCardID { get; set; }

    /// <summary>The chip's new level.</summary>
    public int nowLevel { get; set; }

    /// <summary>Bag after the upgrade.</summary>
    public AllItemValue items { get; set; }
}

[Message(110)]
public partial class PlayerRequestUpgradeAsset : IRequest<CallbackUpgradeAsset>, IRequestShouldShowLoading
{
    public int assetID { get; set; }
}

[Message(109)]
public partial class CallbackUpgradeAsset : ICallback
{
    public int rootAssetID { get; set; }

    /// <summary>The asset's new level.</summary>
    public int nowLevel { get; set; }

    /// <summary>Bag after the upgrade.</summary>
    public AllItemValue items { get; set; }
}

[Message(154)]
public partial class PlayerRequestEquipMod : IRequest<CallbackEquipMod>, IRequestShouldShowLoading
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }

    /// <summary>Mod slot index.</summary>
    public int slotIndex { get; set; }

    /// <summary>Bag instance id of the mod.</summary>
    public int modID { get; set; }
}

[Message(149)]
public partial class CallbackEquipMod : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> commonUpradeMod { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }
}

[Message(158)]
public partial class PlayerRequestUnEquipMod : IRequest<CallbackUnEquipMod>, IRequestShouldShowLoading
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }

    /// <summary>Mod slot index.</summary>
    public int slotIndex { get; set; }
}

[Message(153)]
public partial class CallbackUnEquipMod : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> commonUpradeMod { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }
}

[Message(157)]
public partial class PlayerRequestUnEquipAllMod : IRequest<CallbackUnEquipAllMod>, IRequestShouldShowLoading
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }
}

[Message(152)]
public partial class CallbackUnEquipAllMod : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> commonUpradeMod { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }
}

[Message(155)]
public partial class PlayerRequestOneKeyEquipMod : IRequest<CallbackOneKeyEquipMod>, IRequestShouldShowLoading
{
    /// <summary>Hero id (equips mods to all the hero's slots at once).</summary>
    public int hero { get; set; }
}

[Message(150)]
public partial class CallbackOneKeyEquipMod : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> commonUpradeMod { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }
}

[Message(156)]
public partial class PlayerRequestSwitchMod : IRequest<CallbackSwitchMod>, IRequestShouldShowLoading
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

[Message(151)]
public partial class CallbackSwitchMod : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> commonUpradeMod { get; set; }

    /// <summary>Unlocked heroes by hero id, with their info.</summary>
    public Dictionary<int, HeroInfo> unlockHero { get; set; }
}

[Message(89)]
public partial class PlayerRequestUpgradeModOnHero : IRequest<CallbackUpgradeModOnHero>, IRequestShouldShowLoading
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }

    /// <summary>Slot index of the mod to upgrade.</summary>
    public int slotIndex { get; set; }

    /// <summary>Bag instance ids of the mods to consume.</summary>
    public List<int> useMods { get; set; }
}

[Message(91)]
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

[Message(196)]
public partial class PlayerRequestUpgradeModInBag : IRequest<CallbackUpgradeModInBag>, IRequestShouldShowLoading
{
    /// <summary>Bag instance id of the mod to upgrade.</summary>
    [Field(2)]
    public int modID { get; set; }

    /// <summary>Bag instance ids of the mods to consume.</summary>
    public List<int> useMods { get; set; }
}

[Message(195)]
public partial class CallbackUpgradeModInBag : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> mod { get; set; }

    /// <summary>Cassettes left.</summary>
    public int leftCassette { get; set; }
}

[Message(160)]
public partial class PlayerRequestReforgeModOnHero : IRequest<CallbackReforgeModOnHero>, IRequestShouldShowLoading
{
    /// <summary>Hero id.</summary>
    public int hero { get; set; }

    /// <summary>Slot index of the mod to reforge.</summary>
    public int slotIndex { get; set; }
}

[Message(159)]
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

[Message(232)]
public partial class PlayerRequestReforgeModInBag : IRequest<CallbackReforgeModInBag>, IRequestShouldShowLoading
{
    /// <summary>Bag instance id of the mod to reforge.</summary>
    public int modID { get; set; }
}

[Message(231)]
public partial class CallbackReforgeModInBag : ICallback
{
    /// <summary>Mods by instance id, with their values.</summary>
    public Dictionary<int, ModValue> mod { get; set; }

    /// <summary>Cassettes left.</summary>
    public int leftCassette { get; set; }
}

[Message(250)]
public partial class PlayerRequestAddModMaxSize : IRequest<CallbackAddModMaxSize>, IRequestShouldShowLoading;

[Message(248)]
public partial class CallbackAddModMaxSize : ICallback
{
    /// <summary>Current capacity level of the mod bag.</summary>
    public int modMaxSizeLevel { get; set; }

    /// <summary>Bag after paying.</summary>
    public AllItemValue leftItems { get; set; }
}

[Message(146)]
public partial class PlayerRequestEquipVoidArtifact : IRequest<CallbackEquipVoidArtifact>, IRequestShouldShowLoading
{
    /// <summary>Artifact slot index.</summary>
    public int slotIndex { get; set; }

    /// <summary>Bag instance id.</summary>
    public int artifactID { get; set; }
}

[Message(142)]
public partial class CallbackEquipVoidArtifact : ICallback
{
    /// <summary>Void artifacts in the bag, by instance id.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactInBag { get; set; }

    /// <summary>Void artifacts worn, by slot index.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactOnBody { get; set; }
}

[Message(147)]
public partial class PlayerRequestUnEquipVoidArtifact : IRequest<CallbackUnEquipVoidArtifact>, IRequestShouldShowLoading
{
    /// <summary>Artifact slot index.</summary>
    public int slotIndex { get; set; }
}

[Message(143)]
public partial class CallbackUnEquipVoidArtifact : ICallback
{
    /// <summary>Void artifacts in the bag, by instance id.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactInBag { get; set; }

    /// <summary>Void artifacts worn, by slot index.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactOnBody { get; set; }
}

[Message(168)]
public partial class PlayerRequestUpgradeVoidArtifactOnBody : IRequest<CallbackUpgradeVoidArtifactOnBody>, IRequestShouldShowLoading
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

[Message(166)]
public partial class CallbackUpgradeVoidArtifactOnBody : ICallback
{
    /// <summary>Void artifacts in the bag, by instance id.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactInBag { get; set; }

    /// <summary>Void artifacts worn, by slot index.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifactOnBody { get; set; }

    /// <summary>Bag after the upgrade.</summary>
    public AllItemValue items { get; set; }
}

[Message(172)]
public partial class PlayerRequestUpgradeVoidArtifactInBag : IRequest<CallbackUpgradeVoidArtifactInBag>, IRequestShouldShowLoading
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

[Message(170)]
public partial class CallbackUpgradeVoidArtifactInBag : ICallback
{
    /// <summary>Bag after the upgrade (the artifacts in it included).</summary>
    [Field(2)]
    public AllItemValue items { get; set; }
}

[Message(251)]
public partial class PlayerRequestAddVoidArtifactMaxSize : IRequest<CallbackAddVoidArtifactMaxSize>, IRequestShouldShowLoading;

[Message(249)]
public partial class CallbackAddVoidArtifactMaxSize : ICallback
{
    /// <summary>Current capacity level of the void-artifact bag.</summary>
    public int voidArtifactMaxSizeLevel { get; set; }

    /// <summary>Bag after paying.</summary>
    public AllItemValue leftItems { get; set; }
}

[Message(264)]
public partial class PlayerRequestUseVAFragment : IRequest<CallbackUseVAFragment>, IRequestShouldShowLoading
{
    /// <summary>Item id of the void-artifact fragment.</summary>
    public int itemId { get; set; }

    /// <summary>Number of fragments to use.</summary>
    public int count { get; set; }
}

[Message(265)]
public partial class CallbackUseVAFragment : ICallback
{
    /// <summary>What the fragments gave.</summary>
    public GetItemInfo getItems { get; set; }
}

[Message(179)]
public partial class PlayerRequestUsePackageItem : IRequest<CallbackUsePackageItem>, IRequestShouldShowLoading
{
    /// <summary>Item id of the package.</summary>
    public int itemId { get; set; }

    /// <summary>Number of packages to open.</summary>
    public int number { get; set; }
}

[Message(175)]
public partial class CallbackUsePackageItem : ICallback
{
    /// <summary>What the packages gave.</summary>
    public GetItemInfo getItems { get; set; }
}

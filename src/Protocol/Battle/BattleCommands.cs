using System.Collections.Generic;
using Brindlex.Table;
using purchase;

namespace pto;

[Message]
public partial class CRelic : FrameSycCommand
{
    /// <summary>Position of the relic in the battle's relic list, counted from 1.</summary>
    public int relicID { get; set; }

    /// <summary>Operation.</summary>
    public RelicCommandType type { get; set; }

    /// <summary>Chosen upgrade.</summary>
    public int relicUpgradeIndex { get; set; }

    /// <summary>Without cost.</summary>
    public bool isFree { get; set; }
}

[Message]
public partial class CAwardTrigger : FrameSycCommand
{
    /// <summary>Unit id of the award object.</summary>
    public int unitID { get; set; }

    /// <summary>Award refused.</summary>
    public bool giveup { get; set; }

    /// <summary>Chosen entry; −1 when the award is refused.</summary>
    public int selectIndex { get; set; }
}

[Message]
public partial class CEnergySelectPanel : FrameSycCommand
{
    /// <summary>Operation.</summary>
    public CEnergySelectPanelOperate operate { get; set; }

    /// <summary>Chosen entry.</summary>
    public int index { get; set; }

    /// <summary>Choices left.</summary>
    public int leftChooseChipCount { get; set; }
}

[Message]
public partial class CRelivePanel : FrameSycCommand
{
    /// <summary>Operation.</summary>
    public CRelivePanelOperate operate { get; set; }
}

[Message]
public partial class CPortal : FrameSycCommand
{
    /// <summary>Position of the portal in the battle's portal list, counted from 0.</summary>
    public int portalID { get; set; }
}

[Message]
public partial class CCardRemover : FrameSycCommand
{
    /// <summary>Unit id of the remover.</summary>
    public int removerID { get; set; }

    /// <summary>Chosen card.</summary>
    public int cardIndex { get; set; }
}

[Message]
public partial class CBrandRefresher : FrameSycCommand
{
    /// <summary>Unit id of the refresher.</summary>
    public int refresherID { get; set; }

    /// <summary>Chosen card.</summary>
    public int cardIndex { get; set; }
}

[Message]
public partial class CWeaponUpgradeTool : FrameSycCommand
{
    /// <summary>Unit id of the tool.</summary>
    public int toolID { get; set; }

    /// <summary>0 add an affix, 1 raise the level, 2 clear the affixes, 3 add an affix for an advertisement, 4 raise the level for an advertisement.</summary>
    public int workIndex { get; set; }
}

[Message]
public partial class ChangeAimAssistType : FrameSycCommand
{
    /// <summary>New aim-assist setting.</summary>
    public int typeIndex { get; set; }
}

[Message]
public partial class ChangeAutoAttackType : FrameSycCommand
{
    /// <summary>New auto-attack setting.</summary>
    public int typeIndex { get; set; }
}

[Message]
public partial class CRift : FrameSycCommand
{
    /// <summary>Position of the rift in the battle's rift list, counted from 1.</summary>
    public int riftID { get; set; }
}

[Message]
public partial class CCheat : FrameSycCommand
{
    /// <summary>Cheat text.</summary>
    public string str { get; set; }
}

[Message]
public partial class CLoadGameProgress : FrameSycCommand
{
    /// <summary>Player index × 256 + loading percent (the low 8 bits); a client sends percent 100 when it has loaded.</summary>
    public int progress { get; set; }
}

[Message]
public partial class CGenerateAsset : FrameSycCommand
{
    /// <summary>Asset data id; the item is created at the sending player's position.</summary>
    public int assetId { get; set; }
}

[Message]
public partial class CStartBattleData : FrameSycCommand
{
    public int selectedHero { get; set; }
    public string commonUpgradeData { get; set; }
    public Dictionary<int, int> talentLevel { get; set; }
    public string initialCardShop { get; set; }

    /// <summary>The previous game killed the boss.</summary>
    public bool lastGameKilledBoss { get; set; }

    public int selectedWeapon { get; set; }

    /// <summary>Mods by slot, entries in ascending key order.</summary>
    public Dictionary<HeroInfoModSlotKey, ModValue> heroMod { get; set; }

    /// <summary>Void artifacts, entries in ascending key order.</summary>
    public Dictionary<int, VoidArtifactValue> voidArtifact { get; set; }

    public int heroLevel { get; set; }
    public int superLevel { get; set; }

    /// <summary>The battle's fixed rewards.</summary>
    public BattleFixedReward fixedReward { get; set; }

    /// <summary>Developers' commands act. With others the first player's word counts for all.</summary>
    public bool isDeveloperBattle { get; set; }

    /// <summary>Nobody can be hurt; as above.</summary>
    public bool godMode { get; set; }
}

[Message]
public partial class CGoNextFloor : FrameSycCommand
{
    /// <summary>The change that starts the game.</summary>
    public bool firstGame { get; set; }

    /// <summary>Number of floor changes made before this one.</summary>
    public int floor { get; set; }
}

[Message]
public partial class CNotifyPing : FrameSycCommand
{
    /// <summary>The sender's ping value in milliseconds.</summary>
    public int pingValue { get; set; }
}

[Message]
public partial class CChatMessage : FrameSycCommand
{
    /// <summary>Index of the chosen predefined chat message.</summary>
    public int value { get; set; }
}

[Message]
public partial class CFrameSyncState : FrameSycCommand
{
    /// <summary>Frame number.</summary>
    public uint frame { get; set; }

    /// <summary>Random value at that frame.</summary>
    public uint randNum { get; set; }
}

[Message]
public partial class CDataAfterGameOver : FrameSycCommand
{
    public ulong nextGameLobbyID { get; set; }
}

[Message]
public partial class CConfirmVote : FrameSycCommand
{
    /// <summary>Confirmed option.</summary>
    public int index { get; set; }
}

[Message]
public partial class CSelectVote : FrameSycCommand
{
    /// <summary>Selected option.</summary>
    public int index { get; set; }
}

[Message]
public partial class SNotifyPlayerStatusChangedCmd : FrameSycCommand
{
    /// <summary>Player whose status changed.</summary>
    public uint playerIndex { get; set; }

    /// <summary>The player went offline.</summary>
    public bool is_offline { get; set; }
}

/// <summary>Players at one device share a picture: how far from the middle of them all anybody may go in it, in hundredths of a unit.</summary>
[Message]
public partial class CSharedView : FrameSycCommand
{
    public int halfWidth { get; set; }

    public int halfHeight { get; set; }

    /// <summary>How many of them play; 0 in older records, for all.</summary>
    public int players { get; set; }
}

using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Values and pictures that the whole view shares.</summary>
public sealed partial class BrindlexConfig
{
    public const int DefaultLayer = 0;

    /// <summary>No camera shows it.</summary>
    public const int HideLayer = 17;
    public const int MiniMapLayer = 18;

    /// <summary>What shines on others.</summary>
    public const int LightLayer = 19;

    public static BrindlexConfig Instance { get; } = new();

    // By hero.
    public string[] heroSkill = ["icons/boot", "icons/sprout", "icons/quake", "icons/swap", "icons/mirror"];
    public string[] heroAvatar = ["interface/face_wick", "interface/face_sedge", "interface/face_hob", "interface/face_rill", "interface/face_moth"];

    /// <summary>The agent of the lessons, whoever else was chosen: they speak of his skill.</summary>
    public int tutorialPlayerIndex;

    public string[] heroPedestal = ["hall/pedestal_wick", "hall/pedestal_sedge", "hall/pedestal_hob", "hall/pedestal_rill", "hall/pedestal_moth"];

    /// <summary>By the number that an account has chosen.</summary>
    public string[] playerHeaderIcons => heroAvatar;

    public PlayFmodSoundParam commonErrorSfx = new() { name = "event:/ui/error" };
    public PlayFmodSoundParam criticalHitSfx = new() { name = "event:/die_hurt/hit_critical" };
    public PlayFmodSoundParam commonSuccessSfx = new() { name = "event:/ui/reward" };
    public PlayFmodSoundParam onClickPlanetSFX = new() { name = "event:/ui/button" };
    public PlayFmodSoundParam storyBoardMusic = new() { name = "event:/music/opening" };
    public PlayFmodSoundParam roomCleanSfx = new() { name = "event:/ui/reward" };

    // Slots that the looks of heroes cover; 0 for none.
    public int heroSkinDisplayID = 3;
    public int heroGhostSkinDisplayID = 3;
    public int heroFXDisplayID;
    public int heroCommonDisplayID;

    // Short, so that nobody under steady fire stays white.
    public float monsterHurtBlinkDuration = 0.1f;
    public float playerHurtBlinkDuration = 0.2f;
    public Color hurtBlinkNormalColor = Palette.Flash;
    public Color hurtBlinkFireColor = Palette.Persimmon;
    public Color hurtBlinkFrozenColor = Palette.Cobalt;
    public Color hurtBlinkLightningColor = Palette.Marigold;
    public Color hurtBlinkPoisonColor = Palette.Celadon;

    /// <summary>Seconds until a player who has not found a control by himself is shown it.</summary>
    public float showDelayTime = 3;

    /// <summary>Seconds after which a press is no tap any more.</summary>
    public float longPressTime = 0.5f;

    /// <summary>Seconds between the embers that a press on them puts in.</summary>
    public float agentUpLongPressTime = 0.3f;

    /// <summary>Places for what raises a relic's level.</summary>
    public int artifactLevelUpSlotCount = 16;

    public PlayFmodSoundParam clickArtifactSound = new() { name = "event:/ui/button" };

    /// <summary>Seconds for which a choice does not answer, so that nobody picks by accident.</summary>
    public float delayTime = 1.1f;

    /// <summary>Seconds after which the energy bar follows what the simulation says.</summary>
    public float updateEnergyAfterLogic = 2;

    /// <summary>Up to this planet everyone plays alone.</summary>
    public int noMultiplayPlanet;

    /// <summary>New players go straight to the hall.</summary>
    public bool skipIGTutorial;

    /// <summary>Offers of a run in chapter 1 that come with one chip more for nothing.</summary>
    public int freeAddChipForChipSelectInChapter1 = 2;

    /// <summary>What players can say to each other in a battle.</summary>
    public string[] messageLocalizeKey =
    [
        "Message_Hello", "Message_FollowMe", "Message_Attack", "Message_Help", "Message_Thanks", "Message_Sorry", "Message_Wait", "Message_Nice",
    ];

    /// <summary>Slots for saved progress.</summary>
    public int maxSaveCount = 1;
}

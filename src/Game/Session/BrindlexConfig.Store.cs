using System.Collections.Generic;
using GameLogic;

namespace Brindlex;

// The store, its offers and draws.
public sealed partial class BrindlexConfig
{
    /// <summary>The agent that the first payment brings.</summary>
    public int firstPayFreeHero = 2;

    /// <summary>By hero, from near.</summary>
    public string[] heroPortrait = ["agents/wick/portrait", "agents/sedge/portrait", "agents/hob/portrait", "agents/rill/portrait", "agents/moth/portrait"];

    /// <summary>Pictures of offers that last a while.</summary>
    public Dictionary<int, string> giftIconPath = new() { [1] = "props/chest_a_open", [2] = "items/second_flame" };

    /// <summary>By planet.</summary>
    public string[] planetImages = ["planets/fernhollow/mended_6", "planets/emberwaste/mended_6", "planets/pale_rime/mended_6", "planets/heartworks/mended_6"];

    public Dictionary<VoidArtifactType, string> voidArtifactTypeIcons = new()
    {
        [VoidArtifactType.Arms] = "icons/sword",
        [VoidArtifactType.Protect] = "icons/shield",
        [VoidArtifactType.Explore] = "icons/boot",
        [VoidArtifactType.Common] = "icons/orbit",
    };

    /// <summary>Seconds that a drawn card takes to turn, by its rarity.</summary>
    public float[] flipCardDelayTime = [0.4f, 0.9f, 1.5f];

    /// <summary>Seconds until drawn cards lie in their places.</summary>
    public float onShowDelayCanClickTime = 0.7f;
}

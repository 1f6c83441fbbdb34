using System;
using System.Collections.Generic;
using Brindlex.Table;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What all screens share of art.</summary>
public sealed class UIArtConfig
{
    private static UIArtConfig instance;

    private UIArtConfig()
    {
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            var letter = rarity.ToString().ToLowerInvariant();
            ChipRarityBackgroundImageConfig.Add(rarity, Sprites.Know("interface/card_chip_" + letter));
            ChipRarityBackgroundImageSmallConfig.Add(rarity, Sprites.Get("icons/frame_" + letter));
        }
    }

    public static UIArtConfig Instance => instance ??= new UIArtConfig();

    /// <summary>The grey look of what cannot be used. It is darker too: to many eyes green is as grey.</summary>
    public Look uiGrayMaterial { get; } = new(Color.White) { Gray = 1, Brightness = 0.55f };

    public Dictionary<Rarity, Sprite> ChipRarityBackgroundImageConfig { get; } = [];

    public Dictionary<Rarity, Sprite> ChipRarityBackgroundImageSmallConfig { get; } = [];
}

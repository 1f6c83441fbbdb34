using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A picture under the name a look gives it, with its place on the bone that carries it.</summary>
public sealed class AtlasRegion
{
    public string Name;
    public string SpriteName;

    /// <summary>Where the picture's pivot lies on the bone, in units and degrees.</summary>
    public float X, Y, Rotation;

    /// <summary>Adds its light to what lies behind.</summary>
    public bool Additive;
}

/// <summary>What a slot draws: one picture, laid on the slot's bone.</summary>
public sealed class Attachment
{
    private AtlasRegion region;
    private Sprite sprite, rimSprite;
    private bool rimSought;

    public Attachment(string name, AtlasRegion region)
    {
        Name = name;
        Region = region;
    }

    public string Name { get; }
    public string InSkin { get; internal set; }
    public string NameInSlot { get; internal set; }
    public int Slot { get; internal set; }
    public Color Color { get; set; } = Color.White;

    /// <summary>Turns the picture onto its bone.</summary>
    public Matrix3x2 Placement { get; private set; }

    public AtlasRegion Region
    {
        get => region;
        set
        {
            region = value;
            sprite = rimSprite = null;
            rimSought = false;
            Placement = Matrix3x2.CreateRotation(float.DegreesToRadians(value.Rotation)) * Matrix3x2.CreateTranslation(value.X, value.Y);
        }
    }

    /// <summary>Null when the region is an empty place.</summary>
    public Sprite Sprite => region.SpriteName.Length == 0 ? null : sprite ??= Sprites.Get(region.SpriteName);

    /// <summary>The same picture with a wide pale outline; null when it was drawn without one.</summary>
    public Sprite RimSprite
    {
        get
        {
            if (!rimSought)
            {
                rimSought = true;
                rimSprite = Sprites.Find(region.SpriteName + AtlasIndex.Rim);
            }

            return rimSprite;
        }
    }

    public Attachment Copy() => new(Name, region) { InSkin = InSkin, NameInSlot = NameInSlot, Slot = Slot, Color = Color };
}

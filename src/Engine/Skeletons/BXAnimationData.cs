namespace Gravenmoor.Engine;

/// <summary>The animation of one facing, and whether the skeleton is mirrored for it.</summary>
public struct BXAnimationDataItem
{
    public string aniName;
    public bool flipX;

    public BXAnimationDataItem(string aniName, bool flipX)
    {
        this.aniName = aniName;
        this.flipX = flipX;
    }
}

/// <summary>One animation for each of the eight facings.</summary>
public struct BXAnimationData
{
    public BXAnimationDataItem up, rightUp, right, rightDown, down, leftDown, left, leftUp;

    public static readonly BXAnimationData Empty = new()
    {
        up = new("", false),
        rightUp = new("", false),
        right = new("", false),
        rightDown = new("", false),
        down = new("", false),
        leftDown = new("", false),
        left = new("", false),
        leftUp = new("", false),
    };

    /// <summary>The facings counted counter-clockwise from the right, as units number them.</summary>
    public BXAnimationDataItem this[int facing]
    {
        readonly get => facing switch
        {
            0 => right,
            1 => rightUp,
            2 => up,
            3 => leftUp,
            4 => left,
            5 => leftDown,
            6 => down,
            _ => rightDown,
        };
        set
        {
            switch (facing)
            {
                case 0: right = value; break;
                case 1: rightUp = value; break;
                case 2: up = value; break;
                case 3: leftUp = value; break;
                case 4: left = value; break;
                case 5: leftDown = value; break;
                case 6: down = value; break;
                default: rightDown = value; break;
            }
        }
    }
}

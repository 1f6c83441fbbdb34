namespace Gravenmoor.Engine;

/// <summary>A named movement of a skeleton, drawn for one of its views.</summary>
public sealed class SkeletalAnimation
{
    public string Name;
    public float Duration;

    /// <summary>Index of the view it is made for.</summary>
    public int View;

    /// <summary>Seconds in which it takes over from the pose before.</summary>
    public float Mix;

    public Curve[] Curves = [];
    public AttachmentKey[] Attachments = [];
    public EventKey[] Events = [];
}

/// <summary>From this time on the slot shows that attachment; none when the name is empty.</summary>
public struct AttachmentKey
{
    public float Time;
    public int Slot;
    public string Name;
}

public struct EventKey
{
    public float Time;
    public string Name;
}

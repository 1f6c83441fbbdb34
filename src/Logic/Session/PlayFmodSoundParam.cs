namespace GameLogic;

/// <summary>Names a sound event.</summary>
public struct PlayFmodSoundParam
{
    public string name;

    public readonly bool IsEmpty => string.IsNullOrEmpty(name);
}

namespace GameLogic;

/// <summary>Names a sound event.</summary>
public struct PlayFmodSoundParam
{
    [Sound] public string name;

    public readonly bool IsEmpty => string.IsNullOrEmpty(name);
}

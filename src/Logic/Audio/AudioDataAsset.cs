namespace GameLogic;

/// <summary>One of the sounds that a thing may make.</summary>
public class AudioClipData
{
    public PlayFmodSoundParam clip;
    public float volume = 1;

    /// <summary>Its share among the others; 0 never comes.</summary>
    public int probability = 1;
}

/// <summary>What a thing sounds like: one of its clips, drawn anew each time.</summary>
public class AudioCollectionData
{
    public List<AudioClipData> clips = [];
}

/// <summary>What is heard all over an area.</summary>
public class AreaAudioData
{
    public AudioCollectionData Music = new();
    public AudioCollectionData Ambience = new();
}

/// <summary>Sounds of placed things by the number that their displays name, and of areas by name.</summary>
public class AudioDataAsset
{
    public const string resPath = "Audio/audio_data";

    public Dictionary<int, AudioCollectionData> objects = [];
    public Dictionary<string, AreaAudioData> areas = [];
}

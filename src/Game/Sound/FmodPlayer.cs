using System.Collections.Generic;
using System.Numerics;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

public enum MusicIntensity
{
    Chill = 0,
    Fight = 1,
    Pause = 2,
}

/// <summary>Plays every sound and the one piece of music.</summary>
public static partial class FmodPlayer
{
    public const string audioDataResourcesPath = AllAudioCollection.resPath;

    private static readonly string[] battleBuses =
    [
        "bus:/Sounds/BOSS", "bus:/Sounds/buff", "bus:/Sounds/creeps", "bus:/Sounds/die_hurt",
        "bus:/Sounds/Items", "bus:/Sounds/traps", "bus:/Sounds/vo", "bus:/Sounds/weapon",
    ];

    // What the music hears: each change of mood has a code of its own.
    private static readonly float[,] transitions = { { 0, 2, 6 }, { 4, 0, 10 }, { 8, 12, 0 } };

    private static readonly HashSet<string> missing = [];
    private static readonly SoundBus music = SoundBus.Get("bus:/Music");
    private static readonly SoundBus sounds = SoundBus.Get("bus:/Sounds");
    private static MusicIntensity bgmIntensity;

    public static SoundInstance CurrentBGM { get; set; }

    public static MusicIntensity BGMIntensity
    {
        get => bgmIntensity;
        set
        {
            if (value != bgmIntensity)
            {
                CurrentBGM.SetParameter("intensity", transitions[(int)bgmIntensity, (int)value]);
                bgmIntensity = value;
            }
        }
    }

    public static float MusicVolume
    {
        get => music.Volume;
        set => music.Volume = value;
    }

    public static float SoundVolume
    {
        get => sounds.Volume;
        set => sounds.Volume = value;
    }

    public static bool MuteMusic
    {
        get => music.Mute;
        set => music.Mute = value;
    }

    public static bool MuteSound
    {
        get => sounds.Mute;
        set => sounds.Mute = value;
    }

    public static bool MuteAll
    {
        get => MuteMusic && MuteSound;
        set => MuteMusic = MuteSound = value;
    }

    /// <summary>The caller stops and releases what it gets.</summary>
    public static SoundInstance PlayEvent(Vector3 position, PlayFmodSoundParam param) => Start(position, param, null);

    public static void PlayEventOneShot(Vector3 position, PlayFmodSoundParam param)
    {
        if (IsHeard(param))
        {
            Sound.Play(param.name, new Vector2(position.X, position.Y));
        }
    }

    /// <summary>The sound moves with the object; the caller stops and releases what it gets.</summary>
    public static SoundInstance PlayEventOnObj(Vector3 position, GameObject attachObj, PlayFmodSoundParam param) =>
        attachObj.IsAlive() ? Start(position, param, attachObj.Transform) : default;

    public static void PlayEventOnObjOneShot(Vector3 position, GameObject attachObj, PlayFmodSoundParam param)
    {
        if (attachObj.IsAlive() && IsHeard(param))
        {
            Sound.Play(param.name, new Vector2(position.X, position.Y), attachObj.Transform);
        }
    }

    /// <summary>The same music again goes on undisturbed; none stops it.</summary>
    public static void PlayBGM(PlayFmodSoundParam param)
    {
        if (param.IsEmpty)
        {
            StopBGM();
        }
        else if (CurrentBGM.Path != param.name)
        {
            StopBGM();
            CurrentBGM = PlayEvent(Vector3.Zero, param);
        }
    }

    public static void StopBGM()
    {
        CurrentBGM.DetachAndStopAudio();
        CurrentBGM = default;
    }

    public static void PlayBGMByCurrentLevel()
    {
        var config = GameConfig.Instance;
        switch (GameLogic.GameManager.Instance.gameMode)
        {
            case GameLogic.GameManager.GameMode.Tutorial:
                PlayBGM(config.tutorialBGM);
                break;
            case GameLogic.GameManager.GameMode.Hall:
                PlayBGM(config.hallBGM);
                break;
            default:
                // A piece for each planet; the tower has that of the first.
                ChapterDataManager.Instance.GetPlanetByChapter(LogicSceneChangeManager.Instance.Chapter, out var planet, out _);
                if (planet >= 1 && planet <= config.levelBGM?.Length)
                {
                    PlayBGM(config.levelBGM[planet - 1]);
                }

                break;
        }
    }

    public static void PauseBattleSound(bool pause)
    {
        foreach (var bus in battleBuses)
        {
            SoundBus.Get(bus).Paused = pause;
        }
    }

    public static void StopAllBattleSound()
    {
        foreach (var bus in battleBuses)
        {
            SoundBus.Get(bus).StopAll();
        }
    }

    private static SoundInstance Start(Vector3 position, PlayFmodSoundParam param, Transform attached) =>
        IsHeard(param) ? Sound.Start(param.name, new Vector2(position.X, position.Y), attached) : default;

    /// <summary>
    /// While the battle rests or catches up, behind the loading screen or after seconds without a line, only what lasts begins; all the rest would sound at once.
    /// An unknown event is reported once; a fight would ask for it a hundred times.
    /// </summary>
    private static bool IsHeard(PlayFmodSoundParam param)
    {
        if (param.IsEmpty)
        {
            return false;
        }

        var sound = SoundBank.Find(param.name);
        if (sound == null && missing.Add(param.name))
        {
            Log.Error($"Fmod play event error with event : {param.name}\nno such sound\n");
        }

        var battle = GameLogic.GameManager.Instance;
        return sound != null && (sound.Loop || !(SoundBus.Get(sound.Bus).Paused || battle.IsBehind || (battle.IsChaseFrame && UIManager.Instance.IsShowingLoading)));
    }
}

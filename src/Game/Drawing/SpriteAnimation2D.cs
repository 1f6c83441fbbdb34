using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Runs through one of up to three rows of pictures, so that copies of a decoration need not look alike.</summary>
public sealed class SpriteAnimation2D : Component
{
    public int fps = 30;
    public bool loop = true;
    public bool playOnStart = true;

    /// <summary>Row played at the start; below 0 for any.</summary>
    public int startPlayIndex = -1;

    public List<Sprite> frameSpriteNames1 = [];
    public List<Sprite> frameSpriteNames2 = [];
    public List<Sprite> frameSpriteNames3 = [];

    private List<Sprite> mSprites = [];
    private SpriteRenderer mSprite;
    private float mDelta;
    private int mIndex;

    public int Frames => mSprites.Count;

    public bool IsPlaying => Enabled;

    public void PlayRandom(bool playLoop)
    {
        var filled = new List<List<Sprite>>();
        foreach (var sheet in Sheets())
        {
            if (sheet.Count > 0)
            {
                filled.Add(sheet);
            }
        }

        if (filled.Count > 0)
        {
            Play(filled[GameRandom.Range(0, filled.Count)], playLoop);
        }
    }

    public void PlayAtSheetIndex(int index, bool playLoop)
    {
        if (index is >= 0 and <= 2)
        {
            Play(Sheets()[index], playLoop);
        }
    }

    public void Reset()
    {
        mIndex = 0;
        Show();
    }

    protected override void Awake()
    {
        Enabled = playOnStart;
        mSprite = GetComponent<SpriteRenderer>();
    }

    protected override void Start()
    {
        if (Frames > 0)
        {
            // Somebody has chosen a row; that was what began it.
            return;
        }

        if (startPlayIndex < 0)
        {
            PlayRandom(loop);
        }
        else
        {
            PlayAtSheetIndex(startPlayIndex, loop);
        }
    }

    protected override void Update()
    {
        if (mSprites.Count < 2 || fps <= 0)
        {
            return;
        }

        // One picture a frame at most: a slow game slows the animation and skips nothing.
        var frameTime = 1f / fps;
        mDelta += GameTime.Delta;
        if (mDelta <= frameTime)
        {
            return;
        }

        mDelta -= frameTime;
        if (++mIndex >= mSprites.Count)
        {
            mIndex = 0;
            Enabled = loop;
        }

        if (Enabled)
        {
            Show();
        }
    }

    private List<Sprite>[] Sheets() => [frameSpriteNames1, frameSpriteNames2, frameSpriteNames3];

    private void Play(List<Sprite> sheet, bool playLoop)
    {
        mSprites = [.. sheet];
        Reset();
        Enabled = true;
        loop = playLoop;
    }

    private void Show()
    {
        if (mSprite != null && mSprites.Count > 0)
        {
            mSprite.Sprite = mSprites[mIndex];
        }
    }
}

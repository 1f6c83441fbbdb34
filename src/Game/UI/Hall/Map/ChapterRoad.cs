using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The chapters of a planet in a row, and the one that is chosen to be played.</summary>
public sealed class ChapterRoad : Component
{
    public Label mendedLabel;
    public Label chapterLabel;
    public ChapterStep[] steps;

    public Planet Planet { get; private set; }

    /// <summary>On its planet, from 1.</summary>
    public int Chapter { get; private set; }

    /// <summary>The chapter after the last passed one, or the last.</summary>
    public void Show(Planet planet) => Show(planet, Math.Clamp(planet.PassedChapters + 1, 1, planet.chapters.Count));

    public void Choose(int chapter)
    {
        chapter = Math.Min(chapter, Planet.chapters.Count);
        if (Planet.IsLocked || chapter > Planet.PassedChapters + 1)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Unlock_After_Pass_Last_Area"));
        }
        else
        {
            Show(Planet, chapter);
        }
    }

    protected override void Awake()
    {
        for (var i = 0; i < steps.Length; i++)
        {
            var chapter = i + 1;
            steps[i].GetComponent<Button>().OnClick += () => Choose(chapter);
        }
    }

    private void Show(Planet planet, int chapter)
    {
        (Planet, Chapter) = (planet, chapter);
        var (passed, count) = (planet.PassedChapters, planet.chapters.Count);
        mendedLabel.Text = planet.IsLocked ? "" : Difficulties.NextLine ?? Texts.Format("Map_Mended", planet.MendedPieces, PlanetView.Pieces);

        // Chapters are counted through all planets, as in every text that speaks of them.
        var before = ChapterDataManager.Instance.GetConvertedChapter(planet.index, 1) - 1;
        chapterLabel.Text = Texts.Format("Map_Chapter", before + chapter, Texts.Get($"Chapter_Name_{before + chapter}"));

        // Pieces are only to be looked at; those of a locked planet tell what opens it.
        var row = steps[0].Transform.Parent.GameObject.GetOrAddComponent<UIGroup>();
        row.Hits = row.Interactable = count > 1 || planet.IsLocked;
        if (count == 1)
        {
            ShowPieces(planet);
            return;
        }

        for (var i = 0; i < steps.Length; i++)
        {
            steps[i].GameObject.SetActive(i < count);
            steps[i].Show(before + i + 1, i < passed, i == passed && !planet.IsLocked, i + 1 == chapter && !planet.IsLocked);
            steps[i].link.GameObject.SetActive(i + 1 < count);
        }
    }

    /// <summary>A planet that is mended at once: all that it is broken into.</summary>
    private void ShowPieces(Planet planet)
    {
        for (var i = 0; i < steps.Length; i++)
        {
            steps[i].GameObject.SetActive(i < PlanetView.Pieces);
            steps[i].ShowPiece(!planet.IsLocked && i < planet.MendedPieces);
            steps[i].link.GameObject.SetActive(i + 1 < PlanetView.Pieces);
        }
    }
}

/// <summary>A step on the way through a planet.</summary>
public sealed class ChapterStep : Component
{
    /// <summary>The road to the next step.</summary>
    public Image link;
    public Image picture;
    public GameObject check;
    public GameObject locked;
    public Label number;

    public void ShowPiece(bool mended)
    {
        picture.Sprite = Sprites.Get(mended ? "hall/chapter_done" : "hall/chapter_locked");
        picture.Transform.LocalScale = System.Numerics.Vector2.One;
        link.Sprite = Sprites.Get(mended ? "hall/link_done" : "hall/link_locked");
        check.SetActive(mended);
        locked.SetActive(false);
        number.GameObject.SetActive(false);
    }

    public void Show(int chapter, bool passed, bool current, bool chosen)
    {
        picture.Sprite = Sprites.Get(passed ? "hall/chapter_done" : current ? "hall/chapter_now" : "hall/chapter_locked");
        picture.Transform.LocalScale = new System.Numerics.Vector2(passed && chosen ? 1.2f : current && !chosen ? 0.85f : 1);
        link.Sprite = Sprites.Get(passed ? "hall/link_done" : "hall/link_locked");
        check.SetActive(passed && !chosen);
        locked.SetActive(!passed && !current);
        number.GameObject.SetActive(chosen || current);
        number.Text = StringPool.GetCachedString(chapter);
    }
}

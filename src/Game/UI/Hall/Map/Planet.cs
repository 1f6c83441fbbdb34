using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;

namespace Brindlex.UI;

/// <summary>One planet of the map.</summary>
public sealed class Planet(int index)
{
    /// <summary>From 1.</summary>
    public int index { get; } = index;

    /// <summary>Its chapters by their numbers on the planet.</summary>
    public List<int> chapters { get; } = [.. Enumerable.Range(1, ChapterDataManager.Instance.GetChapterCount(index))];

    public PlanetCollection Row => PlanetCollectionManager.Instance.GetAllItem().Find(row => row.Planet == index);

    public bool IsLocked => ChapterDataManager.Instance.GetCurrentPlanet() < index;

    /// <summary>Chapters that the player has passed.</summary>
    public int PassedChapters
    {
        get
        {
            var data = ChapterDataManager.Instance;
            var current = data.GetCurrentPlanet();
            return index < current ? chapters.Count : index > current ? 0 : Math.Min(chapters.Count, Math.Max(data.GetCurrentChapterInPlanet() - 1, 0));
        }
    }

    /// <summary>As its picture shows it; a planet that nobody has reached looks whole from afar.</summary>
    public int MendedPieces => IsLocked ? PlanetView.Pieces : PassedChapters * PlanetView.Pieces / chapters.Count;

    /// <summary>Where a room goes: the planet, and the chapter's number there.</summary>
    public static string PlaceOf(int chapter)
    {
        ChapterDataManager.Instance.GetPlanetByChapter(chapter, out var planet, out var place);
        return $"{new Planet(planet).Row.PlanetName}-{place}";
    }

    /// <summary>The name of a chapter's planet, with a number where it has several chapters.</summary>
    public static string NameOf(int chapter)
    {
        var data = ChapterDataManager.Instance;
        data.GetPlanetByChapter(chapter, out var planet, out var place);
        var name = new Planet(planet).Row.PlanetName;
        return data.GetChapterCount(planet) > 1 ? $"{name} {place}" : name;
    }
}

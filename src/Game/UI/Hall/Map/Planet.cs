using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;

namespace Brindlex.UI;

/// <summary>One planet of the map.</summary>
public sealed class Planet(List<int> chapters)
{
    public Planet() : this([])
    {
    }

    /// <summary>From 1.</summary>
    public int index { get; set; }

    /// <summary>Its chapters by their numbers on the planet.</summary>
    public List<int> chapters { get; } = chapters;

    public PlanetCollection Row => PlanetCollectionManager.Instance.GetAllItem().Find(row => row.Planet == index);

    public bool IsLocked => ChapterDataManager.Instance.GetCurrentPlanet() < index;

    public bool IsNull => chapters.Count == 0;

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
}

/*
 * Spreads one marker per route note evenly along a bar, then lights the markers reached and fills
 * the bar to match the rooms explored. SetRouteNotes has to come first, as it builds the markers
 * and keeps the notes that SetExploreRoomCount reads. Without notes the bar just stays empty.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>How far a run has come: a bar with a mark for each milestone of the route.</summary>
public sealed class LevelBar : Component
{
    public CommonGadget portalTemplate;
    public CommonGadget riftTemplate;
    public CommonGadget bossTemplate;
    public ValueBar energyBar;

    /// <summary>
    /// Runs parallel to cachedRouteNoteInfos: marker i belongs to note i. The caller's list is
    /// kept, not copied, so it must not change its length afterwards.
    /// </summary>
    private readonly List<CommonGadget> levelBarPoints = [];
    private List<RouteNoteInfo> cachedRouteNoteInfos;

    protected override void Awake()
    {
        portalTemplate.GameObject.SetActive(false);
        riftTemplate.GameObject.SetActive(false);
        bossTemplate.GameObject.SetActive(false);
    }

    public void SetRouteNotes(List<RouteNoteInfo> routeNoteInfos)
    {
        foreach (var point in levelBarPoints)
        {
            GameObject.Destroy(point.GameObject);
        }

        levelBarPoints.Clear();
        cachedRouteNoteInfos = null;
        // The spacing divides by the count less one, so a route needs two notes at least.
        if (routeNoteInfos is not { Count: >= 2 })
        {
            return;
        }

        cachedRouteNoteInfos = routeNoteInfos;
        var w = energyBar.GetComponent<UIRect>().Rect.Width;
        for (var i = 0; i < routeNoteInfos.Count; i++)
        {
            var template = routeNoteInfos[i].spawnerDataType switch
            {
                ESpawnerDataType.Rift => riftTemplate,
                ESpawnerDataType.Boss => bossTemplate,
                _ => portalTemplate,
            };
            var marker = GameObject.Instantiate(template.GameObject, Transform);
            levelBarPoints.Add(marker.GetComponent<CommonGadget>());
            // The copy comes from a template that Awake has hidden, so it has to be switched on.
            marker.SetActive(true);
            // Offsets run from the left edge to the right: a width of 300 and 4 notes give -150,
            // -50, 50 and 150.
            marker.GetComponent<UIRect>().Position += new Vector2(w / (routeNoteInfos.Count - 1) * i - w / 2, 0);
        }
    }

    public void SetExploreRoomCount(int count)
    {
        energyBar.Value = 0;
        if (cachedRouteNoteInfos == null)
        {
            return;
        }

        var notes = cachedRouteNoteInfos;
        var passed = 0;
        for (var i = 0; i < notes.Count; i++)
        {
            var reached = count >= notes[i].step;
            levelBarPoints[i].SetActiveByIndex(reached ? 1 : 0);
            // Ends as the last note reached, which takes the steps to be in rising order.
            passed = reached ? i : passed;
        }

        // Each gap between notes gets the same length, however many rooms it spans. With steps 0,
        // 3, 6 and a count of 4, passed is 1, sub 1/3 and interval 50, so 66.7 is rounded up to
        // 67.
        var sub = passed < notes.Count - 1 ? (float)(count - notes[passed].step) / (notes[passed + 1].step - notes[passed].step) : 0;
        var interval = 100f / (notes.Count - 1);
        var value = (int)MathF.Ceiling(interval * passed + sub * interval);
        Log.Info($"SetExploreRoomCount explored count {count} RouteNoteCount {notes.Count} passedPoint {passed} interval {interval} subRate {sub} value {value}");
        energyBar.Value = value;
    }
}

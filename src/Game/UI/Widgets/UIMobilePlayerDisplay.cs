/*
 * Puts a hero's skeleton and skin on a graphic and keeps its animations going. ChangeSkin takes
 * the skeleton from a cache or loads it, sets the graphic up and starts the first animation.
 * Outside a story each completed animation leads through PlayAnotherAnima to the next; in a story
 * one idle loops and nothing follows it.
 */
using System;
using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A hero's figure on a screen: greets whoever opens it, then idles.</summary>
public sealed class UIMobilePlayerDisplay : Component
{
    private const string spineHallDataResDir = "HallAnimation/";

    private readonly Dictionary<int, SkeletonData> assetDic = [];
    private readonly string[] animations = ["f0_cmn_idle_01", "f0_cmn_idle_02", "f0_cmn_idle_03"];

    /// <summary>The one beside it unless another is set.</summary>
    [Optional] public SkeletonGraphic skeletonGraphic;

    /// <summary>
    /// No hero has index -1, so the first ChangeSkin for hero 0 still counts as a change.
    /// </summary>
    private int preHeroId = -1;

    /// <summary>The animation that plays.</summary>
    public int CurTrackIndex { get; private set; } = -1;

    /// <summary>On the figure of a screen.</summary>
    public static void Show(SkeletonGraphic figure, int heroIndex, bool bStory = false) => figure.GameObject.GetOrAddComponent<UIMobilePlayerDisplay>().ChangeSkin(heroIndex, bStory);

    /// <param name="bStory">In a story nobody greets.</param>
    public void ChangeSkin(int heroIndex, bool bStory)
    {
        if (heroIndex == preHeroId)
        {
            return;
        }

        // Set before loading: a missing figure is logged once, and asking for the same hero again
        // does nothing until another was asked for.
        preHeroId = heroIndex;
        if (LoadFigure(heroIndex) is not { } data)
        {
            return;
        }

        CurTrackIndex = bStory ? 1 : 0;
        skeletonGraphic.Data = data;
        skeletonGraphic.InitialSkinName = GetIdleSkinName(heroIndex);
        skeletonGraphic.StartingAnimation = animations[CurTrackIndex];
        // The greeting plays once, so that its completion hands over to the idles: CurTrackIndex
        // runs 0, 1, 2, 1, 2.
        skeletonGraphic.StartingLoop = bStory;
        skeletonGraphic.Initialize();
        if (!bStory)
        {
            skeletonGraphic.Player.State.Complete += _ => PlayAnotherAnima();
        }
    }

    /// <summary>
    /// Indexes count from zero, names from one with two digits: 0 gives hole_role01, 9 gives
    /// hole_role10.
    /// </summary>
    public static string GetIdleSkinName(int index) => $"hole_role{index + 1:00}";

    public static string GetSkeletonByHeroIndex(int index) => GetIdleSkinName(index) + "_SkeletonData";

    /// <summary>Any animation of a figure.</summary>
    public string GetIdleAnimationName(SkeletonData data) => skeletonGraphic == null ? "" : data.Animations[Random.Shared.Next(data.Animations.Count)].Name;

    /// <summary>Any but the last.</summary>
    public void PlayRandom()
    {
        var all = skeletonGraphic.Data.Animations;
        // Next excludes its upper bound, so of 4 animations it draws index 0 to 2. With a single
        // one Next(0) gives 0, and that one plays after all.
        skeletonGraphic.PlayAnimation(all[Random.Shared.Next(all.Count - 1)].Name);
    }

    public static void StopAnim(SkeletonGraphic graphic, int trackIndex, float mixDuration) => graphic.Player.State.SetEmptyAnimation(trackIndex, mixDuration);

    public void PlayAnotherAnima()
    {
        CurTrackIndex = GetNext();
        skeletonGraphic.PlayAnimation(animations[CurTrackIndex]);
    }

    /// <summary>After the greeting the others play by turns.</summary>
    public int GetNext() => CurTrackIndex == 1 ? 2 : 1;

    protected override void Awake() => skeletonGraphic ??= GetComponent<SkeletonGraphic>();

    private SkeletonData LoadFigure(int heroIndex)
    {
        if (!assetDic.TryGetValue(heroIndex, out var data))
        {
            // Hero 0 gives HallAnimation/hole_role01/hole_role01_SkeletonData.
            var path = $"{spineHallDataResDir}{GetIdleSkinName(heroIndex)}/{GetSkeletonByHeroIndex(heroIndex)}";
            if (!Resources.Exists(path))
            {
                Log.Error("UI换装找不到角色数据:" + path);
                return null;
            }

            assetDic[heroIndex] = data = SkeletonData.Load(path);
        }

        return data;
    }
}

/*
 * Plays the reveal after a relic got a star or an awakening: the old stars, then the new one
 * settling into place, then the changed values row by row. InjectData has to come first, or
 * WindowOnShow draws nothing. The values are written at once by ShowTexts, while the routine
 * DelayShowElement decides when their rows appear.
 */
using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A relic has a new star, or a star of it woke. What that changes comes line by line.</summary>
public sealed class PortraitUIMobileVAUpCongratulationPanel : UIWindowBase, ISampled
{
    private const float aniDelay = 0.2f;
    private const float starScale = 2.6f;

    public PortraitUIMobileUnitDisplay unit;
    public Label nameLabel;
    public Image[] stars;
    public PortraitUIMobilePropertyChangeSlot level;
    public PortraitUIMobilePropertyChangeSlot life;
    public PortraitUIMobilePropertyChangeSlot attack;

    /// <summary>What the relic does now.</summary>
    public GameObject vaEffectNode;
    public Label affixText;

    /// <summary>The talent that is changed by it.</summary>
    public GameObject heroNode;
    public Image heroIcon;
    public Image talentIcon;

    /// <summary>Whether it adds to that talent or takes its place.</summary>
    public Label talentLabel;

    public GameObject continueNode;

    private VoidArtifactValue fromData;
    private VoidArtifactValue toData;

    /// <summary>
    /// Decides the kind of texts, the rows that appear and which star is animated.
    /// </summary>
    private bool ForWake => toData.awakeLevel > fromData.awakeLevel;

    public void InjectData(VoidArtifactValue from, VoidArtifactValue to) => (fromData, toData) = (from, to);

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        if (toData != null)
        {
            unit.RefreshUI(toData, 0, true);
            nameLabel.Text = toData.GetArtifactData().LocalizedName();
            // The old stars go up here; the routine puts in the new ones after its first wait.
            PortraitUIMobileArtifactDetailPanel.ShowStars(stars, fromData);
            ShowTexts();
            // If the window is shown again during a reveal, the earlier routine would go on
            // switching the same rows.
            StopAllRoutines();
            StartRoutine(DelayShowElement());
        }
    }

    /// <summary>Nothing comes up any more once it is closed.</summary>
    public override void WindowOnHide()
    {
        base.WindowOnHide();
        StopAllRoutines();
    }

    public void Close() => PortailtHallUIManager.instance.BackToVADetail();

    public void ShowSample()
    {
        InjectData(new VoidArtifactValue { itemID = 240205, level = 5, startNum = 1 }, new VoidArtifactValue { itemID = 240205, level = 6, startNum = 2 });
        WindowOnShow();
    }

    private void ShowTexts()
    {
        level.RefreshText($"{fromData.level}/{fromData.GetMaxLevel()}", $"{toData.level}/{toData.GetMaxLevel()}");
        if (ForWake)
        {
            // Life and damage get the same figure, because both are read from the one
            // AddAttrRatio.
            life.RefreshText(Percent(fromData), Percent(toData));
            attack.RefreshText(Percent(fromData), Percent(toData));
        }
        else
        {
            fromData.GetAttrNum(out var oldLife, out var oldDamage);
            toData.GetAttrNum(out var newLife, out var newDamage);
            life.RefreshText($"+{oldLife}", $"+{newLife}");
            attack.RefreshText($"+{oldDamage}", $"+{newDamage}");
        }

        // A ratio of 0.15 gives +15%, and a relic without an awakening config gives +0%. Halves
        // round to the even number, so 12.5 becomes 12.
        static string Percent(VoidArtifactValue relic) => $"+{System.MathF.Round((relic.GetAwakeConfig()?.AddAttrRatio ?? 0) * 100)}%";
    }

    private IEnumerator<Wait> DelayShowElement()
    {
        var relic = toData.GetArtifactData();
        // A missing upgrade row counts as affix level 0, so going from no row to level 1 counts as
        // a gain.
        var hasAffix = (toData.GetArtifactUpgrade()?.AffixLevel ?? 0) > (fromData.GetArtifactUpgrade()?.AffixLevel ?? 0);
        (GameObject Node, bool Shown)[] steps =
        [
            (level.GameObject, !ForWake), (life.GameObject, true), (attack.GameObject, true), (vaEffectNode, hasAffix && !ForWake), (continueNode, true),
        ];
        // Rows that this reveal leaves out are hidden too, since an earlier one may have left them
        // on.
        foreach (var (node, _) in steps)
        {
            node.SetActive(false);
        }

        yield return Wait.RealSeconds(aniDelay);
        // The old count is the index of the new star: from one star to two it is stars[1], the
        // second picture. The array must therefore be longer than the old count.
        var star = stars[ForWake ? fromData.awakeLevel : fromData.startNum].GameObject;
        PortraitUIMobileArtifactDetailPanel.ShowStars(stars, toData);
        // Starts at 2.6 times its size and shrinks to 1 within 0.4 seconds, which is as long as
        // the wait that follows.
        star.Transform.LocalScale = new Vector2(starScale);
        Tween.Scale(star, Vector2.One, aniDelay * 2, Gravenmoor.Engine.Ease.OutBack);
        yield return Wait.RealSeconds(aniDelay * 2);
        // Texts and icons are filled in before the loop can turn vaEffectNode on.
        if (hasAffix)
        {
            ShowAffix(relic);
        }

        foreach (var (node, shown) in steps)
        {
            // A row left out makes no sound and costs no wait. A star with a stronger affix brings
            // five rows, one without it four, and an awakening three. The continue node stands
            // last, so it comes up after the values.
            if (shown)
            {
                node.SetActive(true);
                FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.clickArtifactSound);
                yield return Wait.RealSeconds(aniDelay);
            }
        }
    }

    private void ShowAffix(VoidArtifactData relic)
    {
        // If no entry is found the text is emptied, so that of an earlier relic does not stay.
        affixText.Text = VoidArtifactDatabase.Instance.GetByLevel(relic.RootID, toData.GetArtifactUpgrade().AffixLevel)?.LocalizedAffixDesc() ?? "";
        heroNode.SetActive(relic.specifyTalent);
        talentLabel.GameObject.SetActive(relic.specifyTalent);
        // The hero and talent are looked up just for relics that name a talent; for others the
        // nodes above are hidden.
        if (relic.specifyTalent)
        {
            heroIcon.Sprite = Sprites.Get(BrindlexConfig.Instance.heroAvatar[PrefabDataPlayer.GetHeroIndexByTalent(relic.targetRootTalent)]);
            var talent = TalentDatabase.Instance.Get(relic.targetRootTalent);
            talentIcon.Sprite = Sprites.Get(talent.icon);
            talentLabel.Text = PortraitUIMobileArtifactDetailPanel.TalentTextOf(relic);
        }
    }
}

/*
 * Shows one agent's talents as slots with shared texts, and lets the player look through them.
 * SetData fixes the agent and shows his first talent; RefreshDisplay then fills the slots, and
 * each slot's SetData calls back to Tell, which overwrites the panel's name, detail and cost. The
 * chosen slot is therefore set a second time, last of all. Selecting a slot runs the same path
 * through Choose, which also marks the panel dirty, so that hiding it saves. Levels count from 1
 * here, and 0 means not learned.
 */
using System;
using System.Collections.Generic;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>An agent's talents: how far each has come, what it does, and what its next level does.</summary>
public sealed class UITalentUpgradePanel : UIWindowBase, ISampled
{
    public Image avatar;
    public Label heroNameLabel;
    public Label heroDetailLabel;
    public Label nameLabel;
    public Label detailLabel;
    public Label costLabel;
    public GameObject costObj;
    public UITalentUpgradeSlot[] slots;

    private int heroIndex;
    private bool isDirty;

    private int[] Talents => PrefabDataPlayer.GetPlayerData(heroIndex).talents;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        isDirty = false;
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        if (isDirty)
        {
            SaveManager.SaveAllData(PlayerSaveData.Current, true);
        }
    }

    public void ShowSample() => SetData(0);

    public void OnButtonClose() => window.OnBtnBack();

    public void SetData(int hero)
    {
        // Comes first, since Talents and RefreshDisplay read the agent from this field.
        heroIndex = hero;
        RefreshDisplay(Talents[0]);
        UIEvents.SelectFirst(slots[0].GameObject);
    }

    /// <summary>
    /// The id must be a root from the agent's own list and have a slot: one that is not found gives
    /// index -1, which throws on the array.
    /// </summary>
    public void RefreshDisplay(int talentID)
    {
        avatar.Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[heroIndex]);
        heroNameLabel.Text = PortraitUIMobileAgentDetailPanel.GetHeroName(heroIndex);
        heroDetailLabel.Text = GameLogic.Localization.Get(PrefabDataPlayer.GetPlayerData(heroIndex).name.Replace(".Name", ".Description"));
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i].GameObject.SetActive(i < Talents.Length);
            if (i < Talents.Length)
            {
                slots[i].SetData(heroIndex, Talents, i);
            }
        }

        // The texts are those of the one that was set last.
        var chosen = Array.IndexOf(Talents, talentID);
        slots[chosen].SetData(heroIndex, Talents, chosen);
    }

    internal void Choose(int talentID)
    {
        RefreshDisplay(talentID);
        isDirty = true;
    }

    /// <param name="level">That it has; 0 before the first.</param>
    internal void Tell(TalentData root, int level)
    {
        // Null past the last level, which empties the second text and hides the cost. At level 0
        // this is level 1, and the name comes from the root.
        var next = TalentDatabase.Instance.GetByLevel(root.DataId, level + 1);
        nameLabel.Text = (level > 0 ? TalentDatabase.Instance.GetByLevel(root.DataId, level) : root).LocalizedName();
        var now = level > 0 ? Texts.Get("CurrentLevelEffect") + TalentDatabase.Instance.GetByLevel(root.DataId, level).LocalizedDescription() : "";
        var then = next == null ? "" : Texts.Get("NextLevelEffect") + next.LocalizedDescription();
        // The line break stands only between two texts, so a talent not yet begun or fully raised
        // gets no empty line.
        detailLabel.Text = now.Length > 0 && then.Length > 0 ? $"{now}\n{then}" : now + then;
        costObj.SetActive(next != null);
        costLabel.Text = next == null ? "" : StringPool.GetCachedString(next.upgradeCost);
    }
}

/// <summary>A talent with a point for each level that it has.</summary>
public sealed class UITalentUpgradeSlot : Component, ISelect
{
    public Image icon;
    public GameObject[] levels;
    public GameObject connectLineObj;
    public GameObject lockMark;

    private int talent;

    private UITalentUpgradePanel Parent => GetComponentInParent<UITalentUpgradePanel>();

    public void SetData(int heroIndex, int[] talents, int talentIndex)
    {
        if (TalentDatabase.Instance.Get(talents[talentIndex]) is not { IsRoot: true } root)
        {
            Log.Error("This Talent Parameter must be root talent!");
            return;
        }

        talent = root.DataId;
        var reached = PlayerSaveData.Current.GetUnlockTalentLevel(heroIndex);
        // A talent without an entry counts as level 0.
        var level = reached.GetValueOrDefault(talent);
        connectLineObj.SetActive(level > 0);
        icon.Sprite = Sprites.Get((TalentDatabase.Instance.GetByLevel(talent, level) ?? root).icon);
        for (var i = 0; i < levels.Length; i++)
        {
            // Level 2 lights the points 0 and 1.
            levels[i].SetActive(i < level);
        }

        // Each opens with the one before it.
        lockMark.SetActive(talentIndex > 0 && reached.GetValueOrDefault(talents[talentIndex - 1]) < 1);
        Parent.Tell(root, level);
    }

    public void OnSelect() => Parent.Choose(talent);
}

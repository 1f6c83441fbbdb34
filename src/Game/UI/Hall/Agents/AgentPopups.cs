/*
 * Three windows about agents: a story page, a notice for agents newly won, and a notice for
 * talents newly unlocked. The two notices work alike: RefreshUI empties a queue, fills it and
 * shows the first entry, and each call of Next shows another or closes the window when none is
 * left. The texts of an agent hang on his name key, whose ending is exchanged to reach his other
 * texts.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Who an agent is, in his own words.</summary>
public sealed class PortraitUIMobileAgentStoryPanel : UIWindowBase
{
    public SkeletonGraphic figure;
    public Label nameLabel;
    public Label sloganLabel;
    public Label storyLabel;

    public void Close() => window.OnBtnBack();

    public void RefreshUI(int heroIndex)
    {
        // The key serves as a stem: one such as "A.Name" leads to "A.Slogan" and "A.Description".
        // A key without ".Name" would stay as it is and give the name three times.
        var key = PrefabDataPlayer.GetPlayerData(heroIndex).name;
        UIMobilePlayerDisplay.Show(figure, heroIndex, true);
        nameLabel.Text = GameLogic.Localization.Get(key);
        sloganLabel.Text = GameLogic.Localization.Get(key.Replace(".Name", ".Slogan"));
        storyLabel.Text = GameLogic.Localization.Get(key.Replace(".Name", ".Description"));
    }
}

/// <summary>An agent has come to stay. Several come one after the other.</summary>
public sealed class PortraitUIMobileNewHeroUnlockPanel : UIWindowBase, ISampled
{
    public SkeletonGraphic figure;
    public Label nameLabel;
    public Label sloganLabel;

    private readonly Queue<int> waiting = [];
    /// <summary>
    /// The agent now on view, kept because he has already left the queue when ShowDetail asks for
    /// him.
    /// </summary>
    private int shown;

    public void ShowSample() => RefreshUI([1]);

    /// <summary>He is not told of again: a second press on what has hired him does not close it.</summary>
    public override void WindowOnShow()
    {
        base.WindowOnShow();
        UIEvents.HoldBack(BrindlexConfig.Instance.delayTime);
    }

    public void RefreshUI(IEnumerable<int> heroes)
    {
        // What an earlier call left waiting is dropped, so the window tells only of the agents
        // given now.
        waiting.Clear();
        heroes.ToList().ForEach(waiting.Enqueue);
        // At least one agent must be given, as Dequeue throws on an empty queue.
        Show(waiting.Dequeue());
    }

    public void Next()
    {
        if (waiting.TryDequeue(out var hero))
        {
            FmodPlayer.PlayEventOneShot(Vector3.Zero, window.showAudioParam);
            Show(hero);
        }
        else
        {
            window.OnBtnBack();
        }
    }

    private void Show(int hero)
    {
        figure.InitialSkinName = UIMobilePlayerDisplay.GetIdleSkinName(hero);
        figure.Initialize();
        nameLabel.Text = PortraitUIMobileAgentDetailPanel.GetHeroName(hero);
        sloganLabel.Text = GameLogic.Localization.Get(PrefabDataPlayer.GetPlayerData(hero).name.Replace(".Name", ".Description"));
        shown = hero;
        // Each agent is marked as he is shown, so those still waiting are not marked if the window
        // goes early.
        PortailtHallUIManager.MarkTold(new() { newUnlockHeros = [hero] });
    }

    /// <summary>His talents, life and damage.</summary>
    public void ShowDetail() => PortailtHallUIManager.instance?.ShowAgentDetailLite(shown);
}

/// <summary>Talents that a new level has brought, one after the other, with what they do.</summary>
public sealed class PortraitUIMobileTalentUnlockPanel : UIWindowBase, ISampled
{
    public UIMobileTalentUpgradeSlot talentSlot;
    public Label talentName;

    /// <summary>One for each level that it has.</summary>
    public Label[] affixes;

    private readonly Queue<HeroLevel> unlockedLevels = [];
    private int heroIndex;

    public void RefreshUI(int heroIndex, List<HeroLevel> unlocked)
    {
        // Next reads the agent from this field, so it is set before the first call.
        this.heroIndex = heroIndex;
        unlockedLevels.Clear();
        unlocked.ForEach(unlockedLevels.Enqueue);
        Next();
    }

    public void Next()
    {
        // An empty list closes the window at once, since RefreshUI comes through here for its
        // first entry too.
        if (!unlockedLevels.TryDequeue(out var row))
        {
            window.OnBtnBack();
            return;
        }

        var root = PrefabDataPlayer.GetPlayerData(heroIndex).talents[row.UnlockTalentIndex];
        // A talent without an entry among the unlocked ones counts as level 1.
        var level = PlayerSaveData.Current.GetUnlockTalentLevel(heroIndex).GetValueOrDefault(root, 1);
        talentSlot.SetData(heroIndex, row.UnlockTalentIndex);
        talentSlot.nameLabel.GameObject.SetActive(false);
        talentName.Text = TalentDatabase.Instance.Get(root).LocalizedName();
        for (var i = 0; i < affixes.Length; i++)
        {
            // Talent levels count from 1 and labels from 0. At level 2 with three labels, the
            // first two show levels 1 and 2, and the third is emptied and hidden.
            var step = i < level ? TalentDatabase.Instance.GetByLevel(root, i + 1) : null;
            affixes[i].GameObject.SetActive(step != null);
            affixes[i].Text = step?.LocalizedDescription().RemoveHTMLTag() ?? "";
        }
    }

    public void ShowSample() => RefreshUI(0, [HeroLevelManager.Instance.GetAllItem().Find(static row => row.UnlockTalentLevel == 1)]);
}

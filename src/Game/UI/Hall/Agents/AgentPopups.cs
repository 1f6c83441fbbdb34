using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Who an agent is, in his own words.</summary>
public sealed class PortraitUIMobileAgentStory : UIWindowBase
{
    public SkeletonGraphic figure;
    public Label nameLabel;
    public Label sloganLabel;
    public Label storyLabel;

    public void Close() => window.OnBtnBack();

    public void RefreshUI(int heroIndex)
    {
        var key = PrefabDataPlayer.GetPlayerData(heroIndex).name;
        figure.InitialSkinName = $"hole_role{heroIndex + 1:00}";
        figure.Initialize();
        nameLabel.Text = GameLogic.Localization.Get(key);
        sloganLabel.Text = GameLogic.Localization.Get(key.Replace(".Name", ".Slogan"));
        storyLabel.Text = GameLogic.Localization.Get(key.Replace(".Name", ".Description"));
    }
}

/// <summary>An agent has come to stay. Several come one after the other.</summary>
public sealed class PortraitUIMobileNewHeroUnlock : UIWindowBase, ISampled
{
    public SkeletonGraphic figure;
    public Label nameLabel;

    private readonly Queue<int> waiting = [];

    public void ShowSample() => RefreshUI([1]);

    public void RefreshUI(IEnumerable<int> heroes)
    {
        waiting.Clear();
        heroes.ToList().ForEach(waiting.Enqueue);
        Next();
    }

    public void Next()
    {
        if (!waiting.TryDequeue(out var hero))
        {
            window.OnBtnBack();
            return;
        }

        figure.InitialSkinName = $"hole_role{hero + 1:00}";
        figure.Initialize();
        nameLabel.Text = PortraitUIMobileAgentDetailPanel.GetHeroName(hero);
    }
}

/// <summary>Talents that a new level has brought.</summary>
public sealed class PortraitUIMobileAgentTalentUnlock : UIWindowBase
{
    public UIMobileTalentUpgradeSlot[] slots;

    public void Close() => window.OnBtnBack();

    public void RefreshUI(int heroIndex, List<HeroLevel> unlocked)
    {
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i].GameObject.SetActive(i < unlocked.Count);
            if (i < unlocked.Count)
            {
                slots[i].SetData(heroIndex, unlocked[i].UnlockTalentIndex);
            }
        }
    }
}

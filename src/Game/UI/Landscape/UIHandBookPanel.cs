using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>All that can be met in a run: weapons, items, chips and monsters, a tab for each.</summary>
public sealed class UIHandBookPanel : MenuPage, ISampled
{
    public Toggle[] tabs;
    public ScrollList scrollView;
    public Label nameLabel;
    public Label detailLabel;

    private readonly List<HandBookEntry> entries = [];

    public override void Init()
    {
        if (Inited)
        {
            return;
        }

        base.Init();
        for (var i = 0; i < tabs.Length; i++)
        {
            var index = i;
            tabs[i].OnChanged += on =>
            {
                if (on)
                {
                    SelectTab(index);
                }
            };
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        SettingRows.Show(tabs, 0);
        SelectTab(0);
    }

    public void ShowSample() => SelectTab(3);

    internal void ShowEntry(HandBookEntry entry) => (nameLabel.Text, detailLabel.Text) = (entry.Name, entry.Description);

    private void SelectTab(int index)
    {
        entries.Clear();
        entries.AddRange(index switch
        {
            0 => Assets(AssetDatabase.Instance.GetAllWeapon(false)),
            1 => Assets([.. AssetDatabase.Instance.GetAllItem(false), .. AssetDatabase.Instance.GetAllBombMod(false)]),
            2 => UpgradeCardDatabase.Instance.GetAllUpgradeCards(true).Select(static card => new HandBookEntry(card.LocalizedName(), card.LocalizedDescription(), card.imagePath)),
            _ => MonsterDatabase.Instance.GetAllMonster(false).Select(static monster => new HandBookEntry(monster.LocalizedName(), monster.LocalizedDescription(), null, monster.identifyName, ZoomOf(monster.monsterType))),
        });
        scrollView.Show(entries.Count, (cell, i) => cell.GetComponent<UIHandBookSlot>().Show(this, entries[i]));
        ShowEntry(entries[0]);
    }

    /// <summary>Large and small ones fill their tiles alike.</summary>
    private static float ZoomOf(ActorType type) => type switch
    {
        ActorType.Boss or ActorType.Raid => 0.62f,
        ActorType.Elite => 1.7f,
        _ => 2,
    };

    /// <summary>Stronger versions of a thing are the same thing.</summary>
    private static IEnumerable<HandBookEntry> Assets(List<AssetData> assets) => assets.Select(static asset => asset.data)
        .DistinctBy(static data => data.displayInUISprite + data.LocalizedName())
        .Select(static data => new HandBookEntry(data.LocalizedName(), data.LocalizedDescription(), data.displayInUISprite));
}

/// <param name="Skeleton">Of a monster; it has no other picture.</param>
public sealed record HandBookEntry(string Name, string Description, string Picture, string Skeleton = null, float Zoom = 1);

/// <summary>One thing of the handbook.</summary>
public sealed class UIHandBookSlot : Component
{
    public Image icon;
    public SkeletonGraphic monster;

    private UIHandBookPanel panel;
    private HandBookEntry entry;

    public void Show(UIHandBookPanel owner, HandBookEntry shown)
    {
        (panel, entry) = (owner, shown);
        icon.GameObject.SetActive(entry.Picture != null);
        monster.GameObject.SetActive(entry.Skeleton != null);
        if (entry.Picture != null)
        {
            icon.Sprite = Sprites.Get(entry.Picture);
        }
        else
        {
            (monster.Zoom, monster.Skeleton) = (entry.Zoom, entry.Skeleton);
        }
    }

    private void OnClick() => panel.ShowEntry(entry);
}

using System;
using System.Collections.Generic;
using System.Numerics;
using Brindlex.UI;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Tells of deeds that have just been done, of brands that the marks on chips make and of reminders, one after the other.</summary>
public sealed class UIAchievementHint : Component
{
    private enum NewsKind
    {
        Deed,
        OfRun,
        Reminder,
    }

    /// <summary>From one player's panel to the next above it.</summary>
    private const float PanelHeight = 370;

    /// <summary>Seconds after which news that something covers has been seen.</summary>
    private const double Glance = 1.5;

    /// <summary>Seconds until somebody who fights has looked up.</summary>
    private const float LookUp = 3;

    public GameObject achievementBGAni;
    public Image achievementIcon;
    public Label achievementName;
    public Label achievementDescription;

    /// <summary>What was to be done reads like an order.</summary>
    public GameObject deedDone;

    /// <summary>In the language that is spoken when they are shown.</summary>
    private readonly Queue<(string Icon, Func<string> Name, Func<string> Description, NewsKind Kind)> achievementShowQueue = [];
    private Vector2 corner;
    private double toldAt;

    /// <summary>On a broad screen every second player has his panel in the same corner.</summary>
    private static int PanelsBelow => GameBuild.IsKeyboard && InGameUIManager.instance != null ? GameManager.Instance.PlayerCount / 2 : 0;

    /// <summary>In the hall it lies below the planet's name, or above the line that tells the key.</summary>
    private static float HallShift => PortailtHallUIManager.instance == null ? 0 : GameBuild.IsKeyboard ? 80 : -172;

    public void OnShowAchievementHint(AchievementUnlockData achievement) =>
        achievementShowQueue.Enqueue((achievement.iconPath, () => achievement.LocalizedName, () => achievement.LocalizedDescription, NewsKind.Deed));

    protected override void Awake()
    {
        corner = GetComponent<UIRect>().Position;
        StatAndAchievementManager.Instance.Unlocked += OnShowAchievementHint;
    }

    protected override void OnDestroy() => StatAndAchievementManager.Instance.Unlocked -= OnShowAchievementHint;

    public void OnBrandGained(BrandGained e)
    {
        var game = GameLogic.GameManager.Instance;
        if (game.IsCanInteract(e.player))
        {
            var who = game.IsLocalMultiPlay ? $"{e.player.PlayerIndex + 1}P  " : "";
            achievementShowQueue.Enqueue((BrindlexConfig.Instance.modBrandTypeIcon[e.brand.type], () => who + e.brand.LocalizedName(), () => e.brand.LocalizedDescription(), NewsKind.OfRun));
        }
    }

    /// <summary>What a run's chips made of each other is no news after it.</summary>
    public void ForgetRun()
    {
        if (achievementShowQueue.TryPeek(out var shown) && shown.Kind == NewsKind.OfRun)
        {
            achievementBGAni.SetActive(false);
        }

        for (var left = achievementShowQueue.Count; left > 0; left--)
        {
            var news = achievementShowQueue.Dequeue();
            if (news.Kind != NewsKind.OfRun)
            {
                achievementShowQueue.Enqueue(news);
            }
        }
    }

    /// <summary>Whoever plays next has not done these deeds.</summary>
    public void ForgetPlayer()
    {
        achievementShowQueue.Clear();
        achievementBGAni.SetActive(false);
    }

    /// <summary>Never over a window that has to be answered or read in the hall, nor over its lessons and those of the first run, while a king fights or under a loading screen: what it covered before it was seen is told again when that has gone.</summary>
    protected override void Update()
    {
        var tells = achievementShowQueue.Count > 0 && !UIManager.Instance.IsShowingLoading && InputLimits.Player == null && InGameUIManager.instance?.ShowsKing != true && PortailtHallUIManager.instance is not { SubPageCount: > 0 }
            && UI.PortraitMainMenuTutorialManager.instance?.InTutorial != true && InGameUIManager.instance?.GetWindow<UITutorialPanel>() is not { window.isVisible: true };
        if (tells && !achievementBGAni.ActiveSelf)
        {
            var (icon, name, description, kind) = achievementShowQueue.Peek();
            achievementIcon.Sprite = Sprites.Get(icon);
            achievementName.Text = name();
            achievementDescription.Text = description();
            deedDone.SetActive(kind == NewsKind.Deed);
            GetComponent<UIRect>().Position = corner + new Vector2(0, PanelHeight * PanelsBelow + HallShift);
            achievementBGAni.SetActive(true);
            toldAt = GameTime.UnscaledNow;
            PassingText.Play(achievementBGAni, achievementName.Text + achievementDescription.Text, LookUp);
        }
        else if (!tells)
        {
            if (achievementBGAni.ActiveSelf && GameTime.UnscaledNow - toldAt > Glance)
            {
                achievementShowQueue.TryDequeue(out _);
            }

            achievementBGAni.SetActive(false);
        }
    }

    public void Tell(string icon, string name, string description) => achievementShowQueue.Enqueue((icon, () => name, () => description, NewsKind.Reminder));

    private void OnAchievementAniComplete()
    {
        achievementShowQueue.Dequeue();
        achievementBGAni.SetActive(false);
    }
}

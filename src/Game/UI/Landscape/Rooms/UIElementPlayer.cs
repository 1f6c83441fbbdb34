using System;
using System.Collections.Generic;
using System.Globalization;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A seat of a room: empty, or a player with his agent.</summary>
public sealed class UIElementPlayer : Component
{
    private const float maxHealth = 120;
    private const float maxSpeed = 5;

    // How long a bar is for nothing, and at its scale's end; who has more has a longer one.
    private const float minWidth = 20;
    private const float maxWidth = 200;
    private const float barSeconds = 0.2f;
    private const float slideSeconds = 0.2f;

    /// <summary>From the middle to where an agent is out of sight.</summary>
    private const float slideWidth = 300;

    public GameObject joinHintObj;
    public GameObject inviteHintObj;
    public GameObject playerObj;
    public Label playerNameText;

    /// <summary>He leads the others out.</summary>
    public GameObject ownerMark;
    public Label heroNameText;

    /// <summary>How far his upgrades have come; at one device all share them.</summary>
    public Image bluePrintLevelIcon;

    /// <summary>The one that is seen, and the one that comes next.</summary>
    public Image[] avatarList;
    public ValueBar hpBar;
    public ValueBar speedBar;
    public Label playerMaxHP;
    public Label playerSpeed;
    public UIMobileTalentIcon[] talents;
    public GameObject arrowPanel;
    public GameObject readyTextObj;
    public GameObject readyHintObj;

    /// <summary>How an agent is won who is not here yet.</summary>
    public GameObject lockedHintObj;
    public Label lockedHint;

    public SendAwayButton sendAway;

    private readonly Tween[] slides = new Tween[2];
    private int currentAvatar;
    private int indexMark = -1;
    private bool lockMark;
    private string languageMark;

    // As they stand there, also while they still run up or down
    private float hpValue = 20;
    private float speedValue = 1;

    /// <param name="online">Friends can be called there; at one device somebody joins.</param>
    public void HideElement(bool online)
    {
        joinHintObj.SetActive(!online);
        inviteHintObj.SetActive(online);
        playerObj.SetActive(false);
    }

    /// <param name="online">There are buttons to get ready; at one device each does it by his controller.</param>
    public void UpdatePlaySimpleData(PlayerSimpleData data, string name, bool online, bool controllable)
    {
        joinHintObj.SetActive(false);
        inviteHintObj.SetActive(false);
        playerObj.SetActive(true);
        playerNameText.Text = name;
        arrowPanel.SetActive(controllable && !data.ready);
        readyTextObj.SetActive(data.ready);
        readyHintObj.SetActive(!online && !data.ready && !data.charactorLocked);
        lockedHintObj.SetActive(data.charactorLocked);
        sendAway.Show(data, online && !controllable && MatchmakingManager.Instance.IsOwner);
        if (indexMark != data.charactorIndex || lockMark != data.charactorLocked || languageMark != Texts.Language)
        {
            if (indexMark >= 0 && indexMark != data.charactorIndex)
            {
                SlideTo(data.charactorIndex);
            }

            (indexMark, lockMark, languageMark) = (data.charactorIndex, data.charactorLocked, Texts.Language);
            ShowHero(data.charactorLocked);
        }

        bluePrintLevelIcon.GameObject.SetActive(data.bluePrintLevel != 0);
        if (data.bluePrintLevel != 0)
        {
            var signs = GameConfig.Instance.bluePrintLevelData;
            bluePrintLevelIcon.Sprite = Sprites.Get(signs[Math.Clamp(data.bluePrintLevel, 1, signs.Length) - 1].icon);
        }

        ShowTalents(data.talentLevel, data.charactorLocked);
    }

    private void ShowHero(bool locked)
    {
        avatarList[currentAvatar].Sprite = AgentCards.Of(indexMark, !locked);
        lockedHint.Text = Table.HeroUnlockConfigManager.Instance.GetItem(indexMark)?.UnlockDesc ?? "";
        heroNameText.Text = PortraitUIMobileAgentDetailPanel.GetHeroName(indexMark);
        var attributes = PrefabDataPlayer.GetPlayerAttribute(indexMark);
        Grow(hpBar, attributes.ClampMaxHp / maxHealth);
        Grow(speedBar, attributes.ClampSpeed.AsFloat() / maxSpeed);
        Count(playerMaxHP, hpValue, attributes.ClampMaxHp, value => StringPool.GetCachedString((int)(hpValue = value)));
        Count(playerSpeed, speedValue, attributes.ClampSpeed.AsFloat(), value => (speedValue = value).ToString("0.0", CultureInfo.InvariantCulture));
    }

    /// <summary>The next agent comes from the right, the one before from the left; after the last comes the first.</summary>
    private void SlideTo(int hero)
    {
        const int last = GameLogic.GameManager.MAX_HERO_COUNT - 1;
        var isBack = indexMark == last ? hero != 0 : indexMark == 0 ? hero == last : hero < indexMark;
        var from = isBack ? -slideWidth : slideWidth;
        Slide(currentAvatar, 0, -from);
        currentAvatar = 1 - currentAvatar;
        Slide(currentAvatar, from, 0);
    }

    private void Slide(int avatar, float from, float to)
    {
        var rect = avatarList[avatar].GetComponent<UIRect>();
        slides[avatar]?.Kill();
        slides[avatar] = Tween.Value(from, to, slideSeconds, x => rect.Position = rect.Position with { X = x }, owner: avatarList[avatar].GameObject);
        slides[avatar].Unscaled = true;
        rect.Position = rect.Position with { X = from };
    }

    private static void Count(Label label, float from, float to, Func<float, string> write) =>
        Tween.Value(from, to, barSeconds, value => label.Text = write(value), owner: label.GameObject).Unscaled = true;

    private static void Grow(ValueBar bar, float share)
    {
        var rect = bar.GetComponent<UIRect>();
        Tween.Value(rect.Size.X, minWidth + Math.Max(0, share) * (maxWidth - minWidth), barSeconds, width => rect.Size = rect.Size with { X = width }, owner: bar.GameObject).Unscaled = true;
    }

    private void PreHero() => GetComponentInParent<UILobbyPanel>().StepHero(this, -1);

    private void NextHero() => GetComponentInParent<UILobbyPanel>().StepHero(this, 1);

    private void ShowTalents(IReadOnlyDictionary<int, int> levels, bool isLocked)
    {
        var roots = PrefabDataPlayer.GetPlayerData(indexMark).talents ?? [];
        for (var i = 0; i < talents.Length; i++)
        {
            talents[i].GameObject.SetActive(i < roots.Length);
            if (i < roots.Length)
            {
                talents[i].Show(roots, i, levels, isLocked);
            }
        }
    }
}

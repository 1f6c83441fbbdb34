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

    public GameObject joinHintObj;
    public GameObject inviteHintObj;
    public GameObject playerObj;
    public Label playerNameText;
    public Label heroNameText;

    /// <summary>How far his upgrades have come; at one device all share them.</summary>
    public Image bluePrintLevelIcon;
    public Image avatar;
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

    private int indexMark = -1;
    private bool lockMark;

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
        if (indexMark != data.charactorIndex || lockMark != data.charactorLocked)
        {
            (indexMark, lockMark) = (data.charactorIndex, data.charactorLocked);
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
        avatar.Sprite = AgentCards.Of(indexMark, !locked);
        lockedHint.Text = Table.HeroUnlockConfigManager.Instance.GetItem(indexMark)?.UnlockDesc ?? "";
        heroNameText.Text = PortraitUIMobileAgentDetailPanel.GetHeroName(indexMark);
        var attributes = PrefabDataPlayer.GetPlayerAttribute(indexMark);
        Grow(hpBar, attributes.ClampMaxHp / maxHealth);
        Grow(speedBar, attributes.ClampSpeed.AsFloat() / maxSpeed);
        playerMaxHP.Text = StringPool.GetCachedString(attributes.ClampMaxHp);
        playerSpeed.Text = attributes.ClampSpeed.AsFloat().ToString("0.0", CultureInfo.InvariantCulture);
        Tween.RestartAll(avatar.GameObject);
    }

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

/*
 * Draws one seat of the agent selection, either as a hint to join or as a player with portrait,
 * name and bars. The lobby calls UpdatePlaySimpleData or HideElement for its seats on each update.
 * The cheap switches are therefore set on each call, while the portrait, name and bars follow only
 * when the agent differs from indexMark.
 */
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A seat of the local selection: empty, or a player with his agent.</summary>
public sealed class UIElementPlayer : Component
{
    private const float maxHealth = 160;
    private const float maxSpeed = 6;

    public GameObject joinHintObj;
    public GameObject playerObj;
    public Label playerNameText;
    public Label heroNameText;
    public Image avatar;
    public ValueBar hpBar;
    public ValueBar speedBar;
    public GameObject arrowPanel;
    public GameObject readyTextObj;
    public GameObject readyHintObj;

    /// <summary>
    /// Agent drawn at present. HideElement puts it back to -1, so that whoever sits down next is
    /// drawn afresh.
    /// </summary>
    private int indexMark = -1;

    public void HideElement()
    {
        joinHintObj.SetActive(true);
        playerObj.SetActive(false);
        indexMark = -1;
    }

    public void UpdatePlaySimpleData(LocalChoice data, int seat)
    {
        joinHintObj.SetActive(false);
        playerObj.SetActive(true);
        playerNameText.Text = $"{seat + 1}P";
        arrowPanel.SetActive(!data.ready);
        readyTextObj.SetActive(data.ready);
        readyHintObj.SetActive(!data.ready && !data.charactorLocked);
        // Without this return the tweens would start over on each update and never run on.
        if (indexMark == data.charactorIndex)
        {
            return;
        }

        indexMark = data.charactorIndex;
        avatar.Sprite = AgentCards.Of(indexMark, !data.charactorLocked);
        heroNameText.Text = PortraitUIMobileAgentDetailPanel.GetHeroName(indexMark);
        var attributes = PrefabDataPlayer.GetPlayerAttribute(indexMark);
        (hpBar.Max, hpBar.Value) = (maxHealth, attributes.ClampMaxHp);
        (speedBar.Max, speedBar.Value) = (maxSpeed, attributes.ClampSpeed.AsFloat());
        Tween.RestartAll(avatar.GameObject);
    }
}

/*
 * Draws one place of the lobby and the talents of the agent in it. UIMobileLobby fills a place
 * through UpdatePlaySimpleData and then sets Controllable and sendAway itself, or frees it through
 * HideElement. The arrows change nothing here: they ask the lobby above to step the hero, and the
 * picture follows with its next update. Each UIMobileTalentIcon is filled by its place from the
 * hero's list of root talents.
 */
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A place in the lobby: a member with his agent, or free for another.</summary>
public sealed class UIMobileLobbyMember : Component
{
    public GameObject memberNode;
    public GameObject freeNode;
    public Label playerNameText;
    public GameObject ownerMark;
    public Image heroPicture;
    public Label heroName;
    public Label heroLevel;
    public GameObject lockSpriteObj;
    public GameObject arrows;
    public UIMobileTalentIcon[] talents;
    public GameObject readyHint;
    public GameObject unreadyHint;
    public SendAwayButton sendAway;

    /// <summary>The player chooses his agent here.</summary>
    public bool Controllable
    {
        set => arrows.SetActive(value);
    }

    public void UpdatePlaySimpleData(PlayerSimpleData member, bool isOwner)
    {
        memberNode.SetActive(true);
        freeNode.SetActive(false);
        playerNameText.Text = member.playerName;
        ownerMark.SetActive(isOwner);
        readyHint.SetActive(member.ready);
        unreadyHint.SetActive(!member.ready);
        lockSpriteObj.SetActive(member.charactorLocked);
        var hero = member.charactorIndex;
        // Locked wins over ready: a locked agent gets the locked picture even if the member is
        // ready.
        heroPicture.Sprite = Sprites.Get($"hall/card_{PortraitUIMobileAgentDetailPanel.PictureOf(hero)}_{(member.charactorLocked ? "locked" : member.ready ? "on" : "off")}");
        heroName.Text = PortraitUIMobileAgentDetailPanel.GetHeroName(hero);
        // A level of 0, as in data that was never filled in, reads as level 1.
        heroLevel.Text = Texts.Format("UI_Level", System.Math.Max(1, member.heroLevel));
        var roots = PrefabDataPlayer.GetPlayerData(hero).talents;
        for (var i = 0; i < talents.Length; i++)
        {
            // With 4 icons and 3 roots the fourth icon is hidden; roots beyond the last icon are
            // not shown.
            talents[i].GameObject.SetActive(i < roots.Length);
            if (i < roots.Length)
            {
                talents[i].Show(roots, i, member.talentLevel, member.charactorLocked);
            }
        }
    }

    public void HideElement()
    {
        memberNode.SetActive(false);
        freeNode.SetActive(true);
    }

    private void PrevHero() => GameObject.GetComponentInParent<UIMobileLobby>().StepHero(-1);

    private void NextHero() => GameObject.GetComponentInParent<UIMobileLobby>().StepHero(1);

    private void Invite() => PortailtHallUIManager.instance.ShowFriendInviteListSync();
}

/// <summary>A talent that a member brings along, with its level.</summary>
public sealed class UIMobileTalentIcon : Component
{
    public Image icon;
    public GameObject lockMark;
    public Label level;

    /// <summary>Each opens once the one before it has a level.</summary>
    /// <param name="isLocked">Nobody has the agent yet.</param>
    public void Show(int[] roots, int index, IReadOnlyDictionary<int, int> levels, bool isLocked)
    {
        var talent = roots[index];
        // For a locked agent neither this line nor the lock below reads levels.
        var reached = isLocked ? 0 : levels.GetValueOrDefault(talent);
        // Where the database has no entry for the level reached, the talent's own entry gives the
        // icon.
        icon.Sprite = Sprites.Get((TalentDatabase.Instance.GetByLevel(talent, reached) ?? TalentDatabase.Instance.Get(talent)).icon);
        // With levels 2, 0, 0 the first two talents are open and the third is locked, because the
        // second has no level. The first is locked only with its agent.
        lockMark.SetActive(isLocked || (index > 0 && levels.GetValueOrDefault(roots[index - 1]) == 0));
        level.Text = reached == 0 ? "" : StringPool.GetCachedString(reached);
    }
}

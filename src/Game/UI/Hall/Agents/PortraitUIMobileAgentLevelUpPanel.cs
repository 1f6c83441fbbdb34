/*
 * Lets the player choose embers for an agent, shows what they would bring, and sends them off on
 * Upgrade. A choice lives only in addedExp: Add, TakeBack and OneClick2NextLevel change it, then
 * RefreshDisplay works out the level reached and draws levels, stats, talents and price from it.
 * Rise takes the server's reply, saves it and calls Begin, which empties the choice and picks the
 * ladder again. That ladder is the agent's own until he reaches its top, then the one shared by
 * all agents. SetData has to run before anything else, as it sets the ladder.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using MarlowNet;
using purchase;

namespace Brindlex.UI;

/// <summary>Feeds embers to an agent until he rises; where his levels end, all agents rise together.</summary>
public sealed class PortraitUIMobileAgentLevelUpPanel : UIWindowBase, ISampled
{
    public Image heroAvatar;
    public Label title;
    public GrownMark grown;
    public UIMobileAccountLevelUpItem levelChangeSlot;
    public UIMobileAccountLevelUpItem levelLifeChange;
    public UIMobileAccountLevelUpItem levelDmgChange;
    public UIMobileAccountLevelUpItem modSlotChange;

    /// <summary>The next talent that a level brings.</summary>
    public GameObject talentAdditionNode;
    public Label nextTalentAdditionLabel;
    public ValueBar expBar;
    public Label expLabel;
    public PortraitUIMobileWeaponUpgradeAsset costCassetteLabel;
    public PortraitUIMobileGrayButton confirmUpgradeBtn;
    public Button oneLevelButton;
    public Button closeButton;

    /// <summary>Levels that what was put in will bring.</summary>
    public Label levelUpLabel;

    /// <summary>Experience of what was put in last.</summary>
    public Label addedCountLabel;

    /// <summary>What the new levels do to his talents is seen at once.</summary>
    public UIMobileTalentUpgradeSlot[] slots;
    public PortraitUIMobileAgentLevelUpExpSlot[] expSlots;

    /// <summary>
    /// Item id to the number chosen. Entries may stay at 0 after a take back, so Upgrade filters
    /// them out before sending.
    /// </summary>
    private readonly Dictionary<int, int> addedExp = [];
    private int currentHeroIndex;
    /// <summary>
    /// Must match isSuper, since Now reads its level from the hero or the shared record by that
    /// flag; Begin sets the two together.
    /// </summary>
    private LevelLadder ladder;

    /// <summary>The agent is at the top of his own levels.</summary>
    private bool isSuper;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>
    /// Read from the save at each use, so it changes as soon as Rise has stored the reply. The
    /// level 1 for an agent without a record is made on the spot and not saved.
    /// </summary>
    private LevelInfo Now => isSuper ? Save.superLevel : Save.heroLevel.GetValueOrDefault(currentHeroIndex) ?? new LevelInfo { level = 1 };

    /// <summary>
    /// Experience, not a number of items: three embers of 100 and one of 500 make 800.
    /// </summary>
    private int AddedCount => addedExp.Sum(static entry => ExpOf(entry.Key) * entry.Value);

    /// <summary>Where an agent's own levels end, all of them rise together.</summary>
    public static bool CanRise(int heroIndex)
    {
        // True while either the agent's own levels or the shared ones have room; no record counts
        // as level 1.
        var level = Save.heroLevel.GetValueOrDefault(heroIndex);
        return (level?.level ?? 1) < level.GetMaxHeroLevel() || Save.superLevel.level < Save.superLevel.GetMaxSuperLevel();
    }

    /// <summary>
    /// An ember keeps its experience in TargetID, and an unknown item gives 0. Items in expSlots
    /// need more than 0, because OneClick2NextLevel divides by it.
    /// </summary>
    public static int ExpOf(int item) => ItemManager.Instance.GetItem(item)?.TargetID ?? 0;

    public void ShowSample() => SetData(0);

    public void Close() => window.OnBtnBack();

    public void SetData(int heroIndex)
    {
        currentHeroIndex = heroIndex;
        heroAvatar.Sprite = Sprites.Get("interface/face_" + PortraitUIMobileAgentDetailPanel.PictureOf(heroIndex));
        Begin();
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        RefreshDisplay();
    }

    public int CheckSelected(int item) => addedExp.GetValueOrDefault(item);

    /// <summary>Puts one more of an item in, as long as there is a level to reach and one in the bag.</summary>
    public void Add(int item)
    {
        // Stops without a word once all that are held have been chosen, which also covers an item
        // of which there are none.
        if (CheckSelected(item) >= Save.GetItemNum(item))
        {
            return;
        }

        // Reached counts what is already chosen, so no ember goes in beyond the one that leads to
        // the top.
        if (Reached >= ladder.Highest)
        {
            Refuse(isSuper ? "NoticeError_Super_Level_Maxed" : "NoticeError_Agent_Level_Maxed");
        }
        else
        {
            // Kept from before the ember goes in, so that JumpAni can tell whether this one
            // brought a new level.
            var reached = Reached;
            addedExp[item] = CheckSelected(item) + 1;
            RefreshDisplay();
            JumpAni(ExpOf(item), Reached > reached);
        }
    }

    public void TakeBack(int item)
    {
        if (addedExp.GetValueOrDefault(item) is var count and > 0)
        {
            addedExp[item] = count - 1;
            // The label tells of the last embers put in, which no longer holds after one is taken
            // out.
            addedCountLabel.GameObject.SetActive(false);
            RefreshDisplay();
        }
    }

    /// <summary>Chooses what the next level needs, small embers first.</summary>
    public void OneClick2NextLevel()
    {
        // Starts from the level that the present choice reaches, not from the saved one, so each
        // further press adds one more level. The rest, left, is what already counts towards the
        // next.
        var level = ladder.Reach(Now.level, Now.exp + AddedCount, out var left);
        // ExpFor gives null when there is no level after this one.
        if (ladder.ExpFor(level + 1) is not { } cost)
        {
            Refuse(isSuper ? "NoticeError_Super_Level_Maxed" : "NoticeError_Agent_Level_Maxed");
            return;
        }

        var (need, before) = (cost - left, AddedCount);
        // Left is what the bag holds beyond the embers already chosen.
        var stock = expSlots.Select(static slot => slot.itemId).OrderBy(ExpOf).Select(item => (Item: item, Left: Save.GetItemNum(item) - CheckSelected(item))).ToArray();
        // Checked before anything is chosen, so a refusal leaves the choice as it was. The sum is
        // in long because count times experience may not fit an int.
        if (stock.Sum(static entry => (long)entry.Left * ExpOf(entry.Item)) < need)
        {
            Refuse("NoticeError_NotEnoughExpPostion");
            return;
        }

        // Cassettes are reckoned from the saved level, since all chosen levels are paid for in one
        // upgrade.
        var price = ladder.CassettesFromTo(Now.level, level + 1);
        if (price > Save.cassette.Value)
        {
            costCassetteLabel.RefreshText(Save.cassette.Value, price);
            Refuse("NoticeError_No_EnoughCassette");
            return;
        }

        foreach (var (item, count) in stock)
        {
            // Rounds up, then limits to what is left. With 250 needed, two embers of 100 and one
            // of 500, the first step asks for 3 and takes 2, and the remaining 50 take the one of
            // 500. After that need is -450, and larger embers come out at 0.
            var taken = Math.Clamp((need + ExpOf(item) - 1) / ExpOf(item), 0, count);
            addedExp[item] = CheckSelected(item) + taken;
            need -= taken * ExpOf(item);
        }

        RefreshDisplay();
        JumpAni(AddedCount - before, true);
    }

    public void Upgrade()
    {
        var used = addedExp.Where(static entry => entry.Value > 0).ToDictionary();
        var service = ServiceNetworkManager.Instance.Service;
        if (used.Count == 0)
        {
            Refuse("NoticeError_NoExpAdded");
            UIEvents.Select(oneLevelButton.GameObject);
        }
        else if (isSuper)
        {
            // The reply may be null when the request fails, hence reply?.items. The last argument
            // reads it without a test, but Rise runs it only after checking for an error.
            service.UpgradeSuperLevelAsync(new() { useItem = used }, (head, reply) => Rise(head, reply?.items, () => Save.superLevel = reply.superLevelInfo));
        }
        else
        {
            service.UpgradeHeroLevelAsync(new() { hero = currentHeroIndex, useItem = used }, (head, reply) => Rise(head, reply?.items, () => Save.heroLevel[reply.hero] = reply.levelInfo));
        }
    }

    private static void Refuse(string key) => UIManager.Instance.commonHint.ShowErrorHint(Texts.Get(key));

    private void Rise(NetHead head, AllItemValue items, Action keep)
    {
        // On an error the choice stays as it is, and Upgrade can be pressed again.
        if (head.Errno != 0)
        {
            return;
        }

        // Has to be read before keep() writes the new record, because Now would then give the new
        // level.
        var before = Now.level;
        Save.SaveAllItemValue(items);
        keep();
        var reached = Now.level;
        if (!isSuper)
        {
            SaveManager.SaveAllData(Save, false);
            FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.commonSuccessSfx);
        }

        // Not in the middle of the lesson about levels.
        var talents = isSuper || !TutorialConfigData.Instance.P1.IsFinished ? [] : HeroLevelManager.Instance.GetAllItem().FindAll(row => row.Level > before && row.Level <= reached && row.UnlockTalentLevel == 1);
        // Begin may turn isSuper on when the agent has just reached his top, and Now then means
        // the shared level. That is why reached and talents are worked out above it.
        Begin();
        // Begin can close the window through RefreshDisplay, so its visibility is asked only now.
        if (reached > before && window.isVisible)
        {
            grown.Show(reached);
        }
        else if (reached > before)
        {
            // The last level of all closes the page.
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Level_Up_Success"));
        }

        if (PortraitUIMobileAgentDetailPanel.GetLevelUpRedDotNum(currentHeroIndex) == 0)
        {
            UIEvents.Select(closeButton.GameObject);
            PortailtHallUIManager.instance?.LeadToMap();
        }

        if (talents.Count > 0)
        {
            PortailtHallUIManager.instance?.ShowAgnetTalentUnlockPanel(currentHeroIndex, talents);
        }
    }

    /// <summary>The level that what was chosen leads to.</summary>
    private int Reached => ladder.Reach(Now.level, Now.exp + AddedCount, out _);

    /// <summary>
    /// Call it after RefreshDisplay: the sound takes the share of the bar, which must already show
    /// the new choice.
    /// </summary>
    private void JumpAni(int added, bool reachesLevel)
    {
        addedCountLabel.Text = "+" + StringPool.GetCachedString(added);
        addedCountLabel.GameObject.SetActive(true);
        Tween.RestartAll(addedCountLabel.GameObject);
        FeedingSounds.Play(reachesLevel, expBar.Share);
    }

    private void Begin()
    {
        addedExp.Clear();
        addedCountLabel.GameObject.SetActive(false);
        // Reaching the top of his own ladder is enough to switch; from then on embers feed the
        // shared level.
        isSuper = (Save.heroLevel.GetValueOrDefault(currentHeroIndex)?.level ?? 1) >= LevelLadder.OfHero().Highest;
        ladder = isSuper ? LevelLadder.OfAccount() : LevelLadder.OfHero();
        RefreshDisplay();
    }

    private void RefreshDisplay()
    {
        // With no shared level left there is nothing to feed, so the page closes instead of
        // drawing. A window that is not visible is drawn as usual.
        if (isSuper && Now.level >= ladder.Highest && window.isVisible)
        {
            Close();
            return;
        }

        var (now, will) = (Now.level, ladder.Reach(Now.level, Now.exp + AddedCount, out var left));
        title.Text = isSuper ? Texts.Get("Agent_Super") : PortraitUIMobileAgentDetailPanel.GetHeroName(currentHeroIndex);
        levelChangeSlot.Show(now, will);
        levelUpLabel.Text = $"+{will - now}";
        ShowStats(now, will);
        ShowTalents(now, will);
        // With no further level this is 0, and the bar then gets a Max of 1 and a Value of 0, so
        // it is empty and its Max is never 0.
        var next = ladder.ExpFor(will + 1) ?? 0;
        (expBar.Max, expBar.Value) = (Math.Max(next, 1), next > 0 ? left : 0);
        expLabel.Text = $"{left}/{next}";
        costCassetteLabel.RefreshText(Save.cassette.Value, ladder.CassettesFromTo(now, will));
        confirmUpgradeBtn.SetGray(AddedCount == 0);
        // Each slot is given the panel here, which it needs before a tap can reach Add.
        Array.ForEach(expSlots, slot => slot.Refresh(this));

        // Keys go on from the one button to the other: embers go in, and the agent rises.
        var (done, further) = AddedCount == 0 ? (confirmUpgradeBtn.button, oneLevelButton) : (oneLevelButton, confirmUpgradeBtn.button);
        // Selection moves only if it rests on the button that is done; anywhere else it is left
        // alone.
        if (UIEvents.Selected == done.GameObject)
        {
            UIEvents.Select(further.GameObject);
        }
    }

    /// <summary>Those that the new levels raise beat with the level they will have.</summary>
    private void ShowTalents(int now, int will)
    {
        var talents = isSuper ? 0 : PrefabDataPlayer.GetPlayerData(currentHeroIndex).talents?.Length ?? 0;
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i].GameObject.SetActive(i < talents);
            if (i < talents)
            {
                slots[i].SetData(currentHeroIndex, i);
                // Takes the last row between the two levels that raises this talent. From level 3
                // to 6, rows for levels 4 to 6 count, and with none of them for this talent it
                // passes 0.
                slots[i].Animate(HeroLevelManager.Instance.GetAllItem().FindLast(row => row.Level > now && row.Level <= will && row.UnlockTalentIndex == i && row.UnlockTalentLevel > 0)?.UnlockTalentLevel ?? 0);
            }
        }
    }

    private void ShowStats(int now, int will)
    {
        modSlotChange.GameObject.SetActive(!isSuper);
        if (isSuper)
        {
            // A level without a row, such as 0 if the table starts at 1, counts as 0 percent
            // through the null tests below.
            var (before, after) = (SuperLevelManager.Instance.GetItem(now), SuperLevelManager.Instance.GetItem(will));
            levelLifeChange.ShowGain(Percent(before?.AddHPRatio), Percent(after?.AddHPRatio), "%");
            levelDmgChange.ShowGain(Percent(before?.AddDamageRatio), Percent(after?.AddDamageRatio), "%");
            talentAdditionNode.SetActive(false);
            return;
        }

        var (from, to) = (HeroLevelManager.Instance.GetItem(now), HeroLevelManager.Instance.GetItem(will));
        if (PortailtHallUIManager.instance is { } hall)
        {
            // What his page says that he has without his relics.
            hall.GetPlayerLiftAndDmg(currentHeroIndex, out var life, out var damage, out _, out _);
            // The same reckoning as above, but for the level that the choice would reach.
            hall.GetPlayerLiftAndDmg(currentHeroIndex, out var nextLife, out var nextDamage, out _, out _, will);
            levelLifeChange.ShowGain(life, nextLife);
            levelDmgChange.ShowGain(damage, nextDamage);
        }

        modSlotChange.Show(from.AvailableModSlotNum, to.AvailableModSlotNum);
        // Looks beyond the level chosen, not the present one, so the hint moves on as embers go
        // in. Find takes the first row that fits, which is the nearest only if rows are in rising
        // order of level.
        var talent = HeroLevelManager.Instance.GetAllItem().Find(row => row.Level > will && row.UnlockTalentLevel > 0);
        talentAdditionNode.SetActive(talent != null);
        nextTalentAdditionLabel.Text = Texts.Format("Agent_Next_Talent", talent?.Level ?? 0);

        // A ratio of 0.15 becomes 15. MathF.Round takes halves to the even number, so 0.125
        // becomes 12.
        static int Percent(float? ratio) => (int)MathF.Round((ratio ?? 0) * 100);
    }
}

/// <summary>Embers of one size: a tap puts one in, a long press more and more, the small button takes one back.</summary>
public sealed class PortraitUIMobileAgentLevelUpExpSlot : Component
{
    public int itemId;
    public PortraitUIMobileUnitDisplay cell;

    /// <summary>Takes one back.</summary>
    public GameObject chosenNode;

    /// <summary>
    /// Set by Refresh, which must run before AddExp or TakeBack.
    /// </summary>
    private PortraitUIMobileAgentLevelUpPanel panel;

    public void Refresh(PortraitUIMobileAgentLevelUpPanel owner)
    {
        panel = owner;
        var chosen = owner.CheckSelected(itemId);
        cell.RefreshUI(ItemManager.Instance.GetItem(itemId), 0, false, AddExp);
        // Holding calls the same method as a tap, so every repeat passes the checks in Add and
        // stops adding at the end of the stock or the ladder.
        cell.OnHold = AddExp;
        cell.HoldRepeat = BrindlexConfig.Instance.agentUpLongPressTime;
        var held = PlayerSaveData.Current.GetItemNum(itemId);
        cell.RefreshCountEventInZero(held);
        // Written after the cell has set its own count, which it replaces only when something is
        // chosen: 2 of 7 reads "2/7".
        cell.countLabel.Text = chosen > 0 ? $"{chosen}/{held}" : cell.countLabel.Text;
        chosenNode.SetActive(chosen > 0);
    }

    public void AddExp() => panel.Add(itemId);

    public void TakeBack() => panel.TakeBack(itemId);
}

/*
 * Offers a player's start weapons as cards and sends the index of the chosen one as an award
 * trigger. RefreshUI opens the panel for the player and fills it from his choice data. While the
 * window is shown, a change of language runs RefreshUI again and then puts the selection back.
 */
using Common;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;
using pto;

namespace Brindlex.UI;

/// <summary>The weapon with which a run begins.</summary>
public sealed class UIChooseWeaponPanel : UIChoosePanel, ISampled
{
    /// <summary>No award point gives it.</summary>
    private const int NoUnit = int.MaxValue;

    public void RefreshUI(Player p)
    {
        Open(p);
        ShowWeapons([.. p.startWeaponChoiceData.weaponUnitDataList]);
    }

    public void ShowSample()
    {
        Open(null);
        ShowWeapons([AssetDatabase.Instance.Get(101), AssetDatabase.Instance.Get(121)]);
        OnSelectAtIndex(1);
        detailPanel.RefrehUI(null, 1);
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        OVEvent.ViewLayerEvent.Connect<OnLanguageChanged>(ShowAnew);
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        OVEvent.ViewLayerEvent.DisConnect<OnLanguageChanged>(ShowAnew);
    }

    /// <summary>
    /// Disconnects here as well, so that a panel destroyed without being hidden first leaves no
    /// handler behind.
    /// </summary>
    protected override void OnDestroy() => OVEvent.ViewLayerEvent.DisConnect<OnLanguageChanged>(ShowAnew);

    protected override void Choose(int index) => Send(new CAwardTrigger { unitID = NoUnit, selectIndex = index });

    /// <summary>The settings lie above it: they keep the keys, and what was chosen stays so.</summary>
    private void ShowAnew(OnLanguageChanged change)
    {
        if (Player == null)
        {
            return;
        }

        // Both are read before RefreshUI opens the panel anew; a negative Chosen means that there
        // is nothing to put back.
        var (chosen, selected) = (Chosen, UIEvents.Selected);
        RefreshUI(Player);
        DelayShowDetail();
        if (chosen >= 0)
        {
            OnSelectAtIndex(chosen);
            UIEvents.Select(selected);
        }
    }

    private void ShowWeapons(DungeonUnitData[] weapons)
    {
        detailPanel.datas = weapons;
        Fit(weapons.Length);
        for (var i = 0; i < weapons.Length; i++)
        {
            // An entry that is no weapon, or gives no card, is logged and passed over, but the
            // ones after it keep their own index.
            if (weapons[i] is AssetData { data: WeaponData } && AwardCard.Of(weapons[i]) is { } card)
            {
                ShowCard(i, card);
            }
            else
            {
                Log.Error($"weapon obj empty, asset id {Player?.startWeaponChoiceData.weaponIDList[i]}");
            }
        }
    }
}

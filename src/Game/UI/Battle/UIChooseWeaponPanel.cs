using Common;
using GameLogic;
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

    protected override void Choose(int index) => Send(new CAwardTrigger { unitID = NoUnit, selectIndex = index });

    private void ShowWeapons(DungeonUnitData[] weapons)
    {
        detailPanel.datas = weapons;
        Fit(weapons.Length);
        for (var i = 0; i < weapons.Length; i++)
        {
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

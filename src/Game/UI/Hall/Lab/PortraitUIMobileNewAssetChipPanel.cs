/*
 * Every showing destroys the slots of the last one, stops its routine and starts a new one from
 * the unlocked ids in the save. That routine adds one slot per known id, weapons first and chips
 * after them, and waits after each id. MarkTold receives the same two lists as soon as the routine
 * is started, not when the last slot has appeared.
 */
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Weapons and chips that runs may offer from now on, one after another.</summary>
public sealed class PortraitUIMobileNewAssetChipPanel : UIWindowBase, ISampled
{
    public float aniDelay = 0.5f;
    public PortraitUIMobileUnitDisplay displayTempate;
    public Transform newAssetRoot;
    public Transform newChipRoot;

    private readonly List<GameObject> slots = [];

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        slots.ForEach(static slot => GameObject.Destroy(slot));
        slots.Clear();

        // News that were closed early would run on into these.
        StopAllRoutines();
        var save = PlayerSaveData.Current;
        // The spreads copy both lists into arrays, so the routine, which runs on over many frames,
        // does not depend on what later happens to the save's lists. A null list becomes an empty
        // array.
        StartRoutine(Present([.. save.newUnlockAssets ?? []], [.. save.newUnlockChips ?? []]));
        PortailtHallUIManager.MarkTold(new() { newUnlockAssets = save.newUnlockAssets, newUnlockChips = save.newUnlockChips });
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample() => StartRoutine(Present([101, 111], [1011, 2011, 3011]));

    private IEnumerator<Wait> Present(int[] assets, int[] chips)
    {
        newAssetRoot.GameObject.SetActive(assets.Length > 0);
        // The chip row stays hidden until the weapons have had their turn: with two weapons and a
        // delay of 0.5 it appears after about one second, and without chips it stays hidden.
        newChipRoot.GameObject.SetActive(false);
        foreach (var id in assets)
        {
            if (AssetDatabase.Instance.Get(id)?.data is WeaponData weapon)
            {
                Add(newAssetRoot).RefreshUI(weapon, 0, false);
            }

            // One that this build does not know takes its time too.
            yield return Wait.Seconds(aniDelay);
        }

        newChipRoot.GameObject.SetActive(chips.Length > 0);
        foreach (var id in chips)
        {
            if (UpgradeCardDatabase.Instance.Get(id) is { } chip)
            {
                Add(newChipRoot).RefreshUI(chip, 0, false);
            }

            yield return Wait.Seconds(aniDelay);
        }
    }

    private PortraitUIMobileUnitDisplay Add(Transform row)
    {
        var slot = GameObject.Instantiate(displayTempate.GameObject, row);
        slot.SetActive(true);
        slots.Add(slot);
        return slot.GetComponent<PortraitUIMobileUnitDisplay>();
    }
}

using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Lumps that gather at the mine's door while the drones dig.</summary>
public sealed class PortraitAFKAnimator : Component
{
    /// <summary>Minutes since the last collection at which each lump appears.</summary>
    public float[] steps = [1, 2, 3];
    public GameObject[] lumps;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    protected override void OnEnable() => StartRoutine(Watch());

    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            var minutes = Save.mineUAV.Any() ? -Save.lastMineUAVCollectTime.TimeLeft().TotalMinutes : 0;
            for (var i = 0; i < lumps.Length; i++)
            {
                lumps[i].SetActive(minutes >= steps[i]);
            }

            yield return Wait.RealSeconds(1);
        }
    }
}

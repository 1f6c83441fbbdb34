using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Lets a particle effect go once it is over, which is looked at every half second.</summary>
public sealed class FXAutoDestruction : Component
{
    private const float CheckInterval = 0.5f;

    /// <summary>The object stays, switched off.</summary>
    public bool OnlyDeactivate;

    /// <summary>It goes back to where effects are kept for the next time.</summary>
    public bool UsePool;

    protected override void OnEnable() => StartRoutine(CheckIfAlive());

    private IEnumerator<Wait> CheckIfAlive()
    {
        do
        {
            yield return Wait.Seconds(CheckInterval);
        }
        while (GetComponent<ParticleSystem>().IsAlive());

        if (OnlyDeactivate)
        {
            GameObject.SetActive(false);
        }
        else if (UsePool)
        {
            ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(GameObject);
        }
        else
        {
            GameObject.Destroy(GameObject);
        }
    }
}

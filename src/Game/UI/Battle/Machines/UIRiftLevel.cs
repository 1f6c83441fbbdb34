using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A row of marks: the more, the worse is what comes out of a rift.</summary>
public sealed class UIRiftLevel : Component
{
    public GameObject[] rifts;

    public void UpdateRiftLevel(int level)
    {
        for (var i = 0; i < rifts.Length; i++)
        {
            rifts[i].SetActive(i < level);
        }
    }
}

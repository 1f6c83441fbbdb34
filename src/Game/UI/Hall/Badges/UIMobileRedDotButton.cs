using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Wears a badge while there is something to do behind it.</summary>
public sealed class UIMobileRedDotButton : Component, IRedDotEntity
{
    /// <summary>Its place in the tree. A star in it stands for what a cell shows, which the cell tells by <see cref="Wear"/>.</summary>
    public string path = "";
    public GameObject hintObj;
    public RedDotRule redDotRule = RedDotRule.StillExist;

    private string worn = "";

    /// <summary>The badge is seen, or would be if its door were.</summary>
    public bool Waits => hintObj.ActiveSelf;

    public GameObject GetHint() => hintObj;

    public RedDotRule GetRule() => redDotRule;

    /// <summary>The cell now shows that one of its kind.</summary>
    public void Wear(int key)
    {
        var place = path.Replace("*", StringPool.GetCachedString(key));
        if (place != worn)
        {
            if (worn.Length > 0 && RedDotManager.TreeBuilded)
            {
                RedDotManager.UnBindEntity(worn);
            }

            worn = place;
            RedDotManager.AddDelayBindRedDotButton(place, this);
        }
    }

    protected override void Awake()
    {
        hintObj.SetActive(false);
        if (worn.Length > 0)
        {
            // The cell was filled before its page was ever shown.
            RedDotManager.AddDelayBindRedDotButton(worn, this);
        }
    }

    protected override void Start()
    {
        if (path.Length > 0 && !path.Contains('*'))
        {
            RedDotManager.AddDelayBindRedDotButton(path, this);
        }
    }
}

/// <summary>A badge on anything of a screen, for as long as that is shown.</summary>
public sealed class RedDotAdapter(GameObject hint, RedDotRule rule) : IRedDotEntity
{
    private bool enable = true;

    public GameObject GetHint() => enable ? hint : null;

    public RedDotRule GetRule() => rule;

    /// <summary>Its widget now stands for something else.</summary>
    public void Stop() => enable = false;
}

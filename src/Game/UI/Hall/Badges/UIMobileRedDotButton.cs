using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Wears a badge with the number of things to do behind it.</summary>
public sealed class UIMobileRedDotButton : Component, IRedDotEntity
{
    private const int Most = 99;

    /// <summary>Its place in the tree. A star in it stands for what a cell shows, which the cell tells by <see cref="Wear"/>.</summary>
    public string path = "";
    public GameObject hintObj;
    public RedDotRule redDotRule = RedDotRule.StillExist;

    /// <summary>Shown in place of the number.</summary>
    public string sign = "";

    private string worn = "";

    /// <summary>The badge is seen, or would be if its door were.</summary>
    public bool Waits => hintObj.ActiveSelf;

    public GameObject GetHint() => hintObj;

    public RedDotRule GetRule() => redDotRule;

    public void ShowNumber(int num)
    {
        if (hintObj.GetComponentInChildren<Label>(true) is { } label)
        {
            label.Text = sign.Length > 0 ? sign : num > Most ? "99+" : StringPool.GetCachedString(num);
        }
    }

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

    protected override void Awake() => hintObj.SetActive(false);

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

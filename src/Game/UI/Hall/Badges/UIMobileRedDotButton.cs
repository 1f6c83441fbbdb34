using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Wears a badge with the number of things to do behind it.</summary>
public sealed class UIMobileRedDotButton : Component, IRedDotEntity
{
    private const int Most = 99;

    public string path = "";
    public GameObject hintObj;
    public RedDotRule redDotRule = RedDotRule.StillExist;

    /// <summary>Shown in place of the number.</summary>
    public string sign = "";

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

    protected override void Awake() => hintObj.SetActive(false);

    protected override void Start()
    {
        if (path.Length > 0)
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

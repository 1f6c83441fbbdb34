using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>One of several tabs of which exactly one is raised.</summary>
public sealed class MainButton : Component
{
    public Button button => GetComponent<Button>();
    public bool defaultButton;

    /// <summary>How the tab looks among the others, and how it looks when it is raised.</summary>
    public GameObject lowered;
    public GameObject raised;

    /// <summary>What opens it, if it is not open from the start.</summary>
    [Optional] public PortraitUIMoblieFunctionButton door;

    internal MainButtonGroup mainButtonGroup;

    public void SwitchTo()
    {
        if (mainButtonGroup?.SwitchTo(this) == true)
        {
            Look(true);
        }
    }

    public void Deselect() => Look(false);

    private void Look(bool selected)
    {
        lowered.SetActive(!selected);
        raised.SetActive(selected);
        button.Framed = selected ? raised.GetComponent<UIRect>() : null;
    }
}

public sealed class MainButtonGroup : Component
{
    private readonly List<MainButton> mainButtons = [];
    private MainButton selected;

    /// <summary>False when it was the raised one already, or is none of the group.</summary>
    public bool SwitchTo(MainButton tab)
    {
        if (tab == selected || !mainButtons.Contains(tab))
        {
            return false;
        }

        selected?.Deselect();
        selected = tab;
        return true;
    }

    protected override void Awake()
    {
        GameObject.GetComponentsInChildren(mainButtons, true);
        foreach (var tab in mainButtons)
        {
            tab.mainButtonGroup = this;
            tab.Deselect();
            if (tab.defaultButton)
            {
                tab.SwitchTo();
            }
        }
    }
}

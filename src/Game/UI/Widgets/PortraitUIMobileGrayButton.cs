using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Looks grey while its action is not possible. It can still be clicked, so that the screen may say why.</summary>
public sealed class PortraitUIMobileGrayButton : Component
{
    public Button button;
    [Optional] public GameObject hintObj;

    /// <summary>Keys begin with it, as long as it does something.</summary>
    public bool leads;

    public bool IsGray { get; private set; }

    public void AddListener(Action clickAction) => button.OnClick += clickAction;

    public void SetEnable(bool isEnable)
    {
        hintObj?.SetActive(isEnable);
        button.GameObject.SetActive(isEnable);
    }

    public void SetGray(bool isGray)
    {
        IsGray = isGray;
        if (leads)
        {
            button.First = !isGray;
        }

        hintObj?.SetActive(!isGray);
        if (button.GetComponent<ClayPanel>() is { } clay)
        {
            clay.Look = isGray ? UIArtConfig.Instance.uiGrayMaterial : Look.Plain;
        }
    }
}

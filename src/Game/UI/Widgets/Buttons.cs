/*
 * Holds small controls that other screens build on: an image switched by state, a selection event,
 * a button that can look grey, a base for item cells and a dropdown. They are independent of each
 * other and keep their state in their own fields. An item cell subscribes to its button once in
 * Awake, and RefreshUI then only replaces the data that OnClickInternal reads at the click.
 */
using System;
using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Shows one of four sprites by its state.</summary>
public sealed class UIHighlightImage : Component
{
    public enum State
    {
        normal = 0,
        highlighted = 1,
        pressed = 2,
        disabled = 3,
    }

    public Image target;
    public Sprite normalSprite;
    public Sprite highlightedSprite;
    public Sprite pressedSprite;
    public Sprite disabledSprite;

    private State state;

    public State StateType
    {
        get => state;
        set
        {
            state = value;
            Apply();
        }
    }

    /// <summary>
    /// Until StateType is set the field holds normal, so the first enabling shows normalSprite.
    /// </summary>
    protected override void OnEnable() => Apply();

    /// <summary>
    /// A value outside the four names keeps the sprite that is there.
    /// </summary>
    private void Apply() => target.Sprite = state switch
    {
        State.normal => normalSprite,
        State.highlighted => highlightedSprite,
        State.pressed => pressedSprite,
        State.disabled => disabledSprite,
        _ => target.Sprite,
    };
}

/// <summary>Tells when keys or gamepad have chosen it.</summary>
public sealed class UISelectButton : Component, ISelect
{
    public event Action<GameObject> OnSelectedEvent;

    public void OnSelect() => OnSelectedEvent?.Invoke(GameObject);
}

/// <summary>Looks grey while its action is not possible. It can still be clicked, so that the screen may say why.</summary>
public sealed class PortraitUIMobileGrayButton : Component
{
    public Button button;
    [Optional] public List<Label> grayTexts = [];
    [Optional] public List<Image> grayImages = [];
    [Optional] public GameObject hintObj;

    public bool IsGray { get; private set; }

    /// <summary>
    /// Handlers add up: the same action added twice runs twice for one click.
    /// </summary>
    public void AddListener(Action clickAction) => button.OnClick += clickAction;

    /// <summary>
    /// SetGray switches hintObj too, and the later call wins: SetGray(true), then SetEnable(true),
    /// shows the hint while IsGray is still true.
    /// </summary>
    public void SetEnable(bool isEnable)
    {
        hintObj?.SetActive(isEnable);
        button.GameObject.SetActive(isEnable);
    }

    public void SetGray(bool isGray)
    {
        IsGray = isGray;
        hintObj?.SetActive(!isGray);
        // Leaving grey sets the plain look, not whatever look the parts had before.
        var look = isGray ? UIArtConfig.Instance.uiGrayMaterial : Look.Plain;
        foreach (var image in grayImages)
        {
            image.Look = look;
        }

        foreach (var text in grayTexts)
        {
            text.Look = look;
        }

        // The button's own face changes only if it has a ClayPanel; other faces belong in
        // grayImages.
        if (button.GetComponent<ClayPanel>() is { } clay)
        {
            clay.Look = look;
        }
    }
}

/// <summary>A cell with an item of some kind, how many there are, and what a click does.</summary>
public abstract class UIMobileCommonClickButton<T> : Component
{
    public Button button;
    [Optional] public Label countLabel;

    private Action onExtraClick;
    private bool onlyDisplay;

    protected abstract void OnBtnClickDefaultWork();

    protected override void Awake() => button.OnClick += OnClickInternal;

    /// <summary>
    /// Passes null, which also clears an onClick given earlier, so the cell's own work is done
    /// again.
    /// </summary>
    public void RefreshUI(T data, int count, bool onlyDisplay) => RefreshUI(data, count, onlyDisplay, null);

    /// <param name="onClick">Takes the place of what the cell itself does.</param>
    public virtual void RefreshUI(T data, int count, bool onlyDisplay, Action onClick)
    {
        onExtraClick = onClick;
        this.onlyDisplay = onlyDisplay;
        RefreshText(count);
    }

    public virtual void RefreshText(int count)
    {
        if (countLabel != null)
        {
            countLabel.Text = StringPool.GetCachedString(count);
            // A count of 0 or less hides the label; 1 is still shown.
            countLabel.GameObject.SetActive(count > 0);
        }
    }

    private void OnClickInternal()
    {
        // Tested first, so a cell for display only ignores a given onClick as well.
        if (onlyDisplay)
        {
            return;
        }

        if (onExtraClick != null)
        {
            onExtraClick();
        }
        else
        {
            OnBtnClickDefaultWork();
        }
    }
}

/// <summary>Its open list leaves touches elsewhere to the screen.</summary>
public sealed class UIDropdownEX : Dropdown
{
    protected override GameObject CreateBlocker(Canvas canvas) => null;

    protected override void SetNavigation(IReadOnlyList<Toggle> rows)
    {
        if (rows.Count > 0)
        {
            // Only the first row is set: one row turns its automatic navigation off, two or more
            // turn it on. An empty list has no rows[0] to set.
            rows[0].AutoNavigation = rows.Count > 1;
        }
    }
}

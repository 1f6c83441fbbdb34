using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A cell with an item of some kind, how many there are, and what a click does.</summary>
public abstract class UIMobileCommonClickButton<T> : Component
{
    public Button button;
    [Optional] public Label countLabel;

    private Action onExtraClick;
    private bool onlyDisplay;

    protected abstract void OnBtnClickDefaultWork();

    protected override void Awake() => button.OnClick += OnClickInternal;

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
            countLabel.GameObject.SetActive(count > 0);
        }
    }

    private void OnClickInternal()
    {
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

using System;
using Common;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex;

/// <summary>Keeps the player waiting for something that must not be left half-way; whoever shows it hides it again. Only a longer wait is seen.</summary>
public sealed class UICommonTip : Component, IUIManagerPanel
{
    private const double seenAfter = 0.3;

    public UIGroup look;
    public Label titleText;
    public Label descriptionText;
    public GameObject cancelObject;

    private Action cancelCallback;
    private double shownAt;

    private UIWindow Window => GetComponent<UIWindow>();

    /// <param name="onCancel">None leaves the player no way out.</param>
    public void ShowTip(string title = "", string description = "", Action onCancel = null)
    {
        Window.Show();
        shownAt = GameTime.UnscaledNow;
        look.Alpha = 0;
        cancelCallback = onCancel;
        titleText.Text = title;
        titleText.GameObject.SetActive(title.Length > 0);
        descriptionText.Text = description;
        descriptionText.GameObject.SetActive(description.Length > 0);
        cancelObject.SetActive(onCancel != null);
    }

    public void Hide() => Window.Hide();

    public bool IsPanelActive() => Window.isVisible;

    /// <summary>The key that closes pages waits too, until the answer has come.</summary>
    public void OnSystemBackBtnClick()
    {
    }

    protected override void Update() => look.Alpha = GameTime.UnscaledNow - shownAt < seenAfter ? 0 : 1;

    private void Cancel()
    {
        Log.Info("============================Cancel======================================");
        cancelCallback?.Invoke();
        Hide();
    }
}

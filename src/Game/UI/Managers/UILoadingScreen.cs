using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Covers the game while a scene is made.</summary>
public sealed class UILoadingScreen : Component, IUIManagerPanel
{
    public void Show() => GameObject.SetActive(true);

    public void Close() => GameObject.SetActive(false);

    public void ShowNormal(Action loadingAction) => loadingAction?.Invoke();

    public void ShowLevelLoading(int nextLevel, Action loadingAction) => loadingAction?.Invoke();

    public bool IsPanelActive() => GameObject.ActiveSelf;

    public void OnSystemBackBtnClick()
    {
    }
}

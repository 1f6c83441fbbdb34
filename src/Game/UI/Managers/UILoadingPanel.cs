using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Keeps touches from the screens while something is awaited; only a longer wait is seen.</summary>
public sealed class UILoadingPanel : Component, IUIManagerPanel
{
    public float showAniDelay = 0.5f;
    public GameObject aniObj;

    private double canvasStartShowTime;

    public void Show()
    {
        GameObject.SetActive(true);
        aniObj.SetActive(false);
        canvasStartShowTime = GameTime.UnscaledNow;
    }

    public void Close()
    {
        GameObject.SetActive(false);
        aniObj.SetActive(false);
    }

    public bool IsPanelActive() => GameObject.ActiveSelf && UIManager.Instance.NowFrameShouldShowLoading;

    /// <summary>The key that closes pages waits too, until all is loaded.</summary>
    public void OnSystemBackBtnClick()
    {
    }

    protected override void Update()
    {
        if (GameTime.UnscaledNow - canvasStartShowTime >= showAniDelay)
        {
            aniObj.SetActive(true);
        }
    }
}

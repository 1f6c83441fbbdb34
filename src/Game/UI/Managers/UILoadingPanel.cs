using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Keeps touches from the screens while something is awaited; only a longer wait is seen.</summary>
public sealed class UILoadingPanel : Component
{
    public void Show() => GameObject.SetActive(true);

    public void Close() => GameObject.SetActive(false);
}

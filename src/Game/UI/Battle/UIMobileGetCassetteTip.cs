/*
 * Compares the local player's cassettes in each frame with the remembered count, and on a change
 * shows the new count and restarts the tween that leads to hiding it.
 */
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Pops up with the player's cassettes whenever he gets or spends some.</summary>
public sealed class UIMobileGetCassetteTip : Component
{
    public GameObject tokenPanelObject;
    public Label tokenText;

    private int currenTokenCount;

    /// <summary>
    /// Cassettes already held at the start count as known and pop up nothing.
    /// </summary>
    protected override void Start() => currenTokenCount = Count();

    protected override void Update()
    {
        var count = Count();
        if (count != currenTokenCount)
        {
            currenTokenCount = count;
            tokenText.Text = StringPool.GetCachedString(count);
            tokenPanelObject.SetActive(true);
            Tween.Restart(tokenPanelObject, "Hide");
        }
    }

    private void OnTokenTipShowComplete() => tokenPanelObject.SetActive(false);

    /// <summary>
    /// Without a local player the remembered count comes back, so no change is seen.
    /// </summary>
    private int Count() => GameLogic.GameManager.Instance.GetLocalPlayer()?.Cassette ?? currenTokenCount;
}

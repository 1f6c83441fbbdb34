using System;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The players' own panels in a battle on a broad screen, one in each corner of the lower half. Who plays at this device comes first.</summary>
public sealed class BattlePanel : Component
{
    private const float SeenThrough = 0.3f;
    private const float FadeSpeed = 5;

    // What a figure takes around its feet, in units of the screen.
    private const float Beside = 36;
    private const float Above = 110;

    public UIElementPlayerBattleInfo[] players;

    protected override void Update()
    {
        var own = GameLogic.GameManager.Instance.GetLocalPlayer()?.PlayerIndex ?? 0;
        for (var i = 0; i < players.Length; i++)
        {
            Show(players[i], i == 0 ? own : i <= own ? i - 1 : i);
        }
    }

    private static void Show(UIElementPlayerBattleInfo panel, int playerIndex)
    {
        var isThere = GameManager.Instance.playerDisplays.TryGetValue(playerIndex, out var display) && display.IsAlive() && display.Entity != null;
        panel.GameObject.SetActive(isThere);
        if (isThere)
        {
            panel.Refresh(display);
            Fade(panel);
        }
    }

    /// <summary>Who fights below a panel is seen through it.</summary>
    private static void Fade(UIElementPlayerBattleInfo panel)
    {
        var hides = false;
        if (Camera.Main is { } camera && panel.GetComponentInParent<Canvas>() is { } canvas)
        {
            var cover = panel.GetComponent<UIRect>().Rect;
            var area = new Rect(cover.X - Beside, cover.Y - Above, cover.Width + 2 * Beside, cover.Height + Above);
            foreach (var hero in GameManager.Instance.playerDisplays.Values)
            {
                hides |= hero.IsAlive() && area.Contains(
                    panel.Transform.InverseTransformPoint(canvas.ToCanvas(camera.WorldToScreen(new Vector2(hero.Transform.Position.X, hero.Transform.Position.Y)))));
            }
        }

        var group = panel.GameObject.GetOrAddComponent<UIGroup>();
        group.Alpha += Math.Clamp((hides ? SeenThrough : 1) - group.Alpha, -FadeSpeed * GameTime.Delta, FadeSpeed * GameTime.Delta);
    }
}

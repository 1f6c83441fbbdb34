/*
 * Restarts the hint's animations each time it is enabled; Awake collects them once, inactive
 * children included, so ones added later are not restarted.
 */
using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The name over something that a player can use.</summary>
public sealed class UIInteractHint : Component
{
    private readonly List<TweenAnimation> animations = [];

    public Label interactName;
    [Optional] public ActionKey useKey;

    protected override void Awake() => GameObject.GetComponentsInChildren(animations, true);

    protected override void OnEnable()
    {
        foreach (var animation in animations)
        {
            animation.Restart();
        }
    }
}

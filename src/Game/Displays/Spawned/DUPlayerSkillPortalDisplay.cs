/*
 * Hides the portal's renderers at spawn, and a routine brings them back after the delay in its
 * data. Outside single player a mark shows as well, in the colour of the foot marker of the
 * owner's display.
 */
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>One end of a hero's way; with others in the battle it wears its owner's colour.</summary>
public sealed class DUPlayerSkillPortalDisplay : DynamicUnitDisplay<DUPlayerSkillPortal>
{
    public SpriteRenderer mark;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ShowRenders(false, GameObject);
        StartRoutine(ShowLater(Entity.Data.showLoopDelay.AsFloat()));
        var alone = GameLogic.GameManager.Instance.IsSinglePlayer;
        mark.GameObject.SetActive(!alone);
        // If the owner has no display or no foot marker, the mark keeps the colour it had.
        if (!alone && DungeonUnitDisplayManager.Instance.GetDisplayById<PlayerDisplay>(Entity.Owner.UnitId) is { projectFoot: { } foot })
        {
            mark.Color = foot.Color;
        }
    }

    private IEnumerator<Wait> ShowLater(float delay)
    {
        yield return Wait.Seconds(delay);
        ShowRenders(true, GameObject);
    }
}

/*
 * Shows a shot at its entity's scale, and a mark on the ground where its movement names a strike
 * point. Spawning decides whether the picture is visible at once, and frees the mark from it so
 * that the mark doesn't fly along. Later events hide the mark, and SpikeOut brings out a picture
 * that began hidden. Despawning takes the mark back.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The picture of a shot, with a mark where an aimed one will land.</summary>
public sealed class ProjectileDisplay : DungeonUnitDisplay<Projectile>
{
    /// <summary>What turns; the display's own object unless another is set.</summary>
    [Optional] public GameObject displayObj;
    [Optional] public GameObject targetPointMark;

    /// <summary>What fills the mark until the shot bursts there.</summary>
    private readonly List<TweenAnimation> fillings = [];

    public override bool DisplayInAllRoom => true;

    protected override Transform Turned => displayObj.Transform;

    protected override Vector2 UnitScale => new(Entity.Scale.AsFloat());

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        var movement = Entity.CurrentMovement;
        // A shot without a movement is shown too: null doesn't match the pattern either.
        displayObj.SetActive(movement is not { StartsHidden: true });
        ShowTargetMark(movement);
        if (displayObj.ActiveSelf)
        {
            PlayAniComp();
        }

        if (AllAudioCollection.Instance.projectile.TryGetValue(Entity.Data.DataId, out var audio))
        {
            FmodPlayer.PlayEventOnObjOneShot(Position, GameObject, audio.start);
        }

        ConnectEvent(OnProjectileEvents);
    }

    public override void OnDisplayDeSpawned()
    {
        // ShowTargetMark may have left it without a parent; it has to belong to the display again
        // before that is given up.
        targetPointMark?.Transform.SetParent(Transform);
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Entity != null)
        {
            Transform.LocalScale = new Vector2(Entity.Scale.AsFloat());
        }
    }

    /// <summary>Restarts what moves on the picture.</summary>
    public void PlayAniComp() => Tween.RestartAll(displayObj);

    protected override void Awake()
    {
        base.Awake();
        displayObj ??= GameObject;
        targetPointMark?.GetComponentsInChildren(fillings, true);
    }

    /// <summary>The mark stays on the ground while the shot flies.</summary>
    private void ShowTargetMark(ProjectileMovement movement)
    {
        if (targetPointMark == null)
        {
            return;
        }

        // Three cases give null and hide the mark: the entity forbids it, there is no movement, or
        // the movement has no strike point.
        var place = Entity.DontShowWarningMark ? null : movement?.StrikePoint;
        targetPointMark.SetActive(place != null);
        if (place is { } point)
        {
            targetPointMark.Transform.SetParent(null);
            targetPointMark.Transform.Position = WarningMark.Under(point);
            foreach (var filling in fillings)
            {
                // The filling lasts as long as the shot's data lets it live: a lifeTime of 1.5
                // gives a Duration of 1.5. It is set before the restart, so that this run already
                // uses it.
                filling.Duration = Entity.Data.lifeTime.AsFloat();
                filling.Restart();
            }
        }
    }

    /// <summary>
    /// Built once and kept, so each spawn connects the same delegate. Any change but Destroy hides
    /// the mark.
    /// </summary>
    private Action<ProjectileEvents> OnProjectileEvents => field ??= e =>
    {
        if (e.newState == ProjectileStateChangeType.Destroy)
        {
            return;
        }

        targetPointMark?.SetActive(false);
        if (e.newState == ProjectileStateChangeType.SpikeOut)
        {
            displayObj.SetActive(true);
            PlayAniComp();
        }
    };
}

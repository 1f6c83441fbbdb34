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
    private const float SmoothTime = 0.05f;

    /// <summary>What turns; the display's own object unless another is set.</summary>
    [Optional] public GameObject displayObj;
    [Optional] public GameObject targetPointMark;

    /// <summary>What fills the mark until the shot bursts there.</summary>
    private readonly List<TweenAnimation> fillings = [];

    private Vector2 velocity;

    public override bool DisplayInAllRoom => true;

    public override void InitUpdateTransform()
    {
        Transform.Position = Entity.Position.ToVector();
        displayObj.Transform.Rotation = Entity.Transform.rotation.AsFloat();
        Transform.LocalScale = new Vector2(Entity.Scale.AsFloat());
        velocity = Vector2.Zero;
    }

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        var movement = Entity.CurrentMovement;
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

    public override void FollowDataPos(float deltaTime)
    {
        if (Entity == null || deltaTime <= 0)
        {
            return;
        }

        var here = Transform.Position;
        Transform.Position = new Vector3(Smooth.Damp(new Vector2(here.X, here.Y), Entity.Position.ToVector2(), ref velocity, SmoothTime, deltaTime), here.Z);
        var turned = displayObj.Transform;
        turned.Rotation += MathF.IEEERemainder(Entity.Transform.rotation.AsFloat() - turned.Rotation, 360) * Math.Clamp(DELTA_TIME_FACTOR * deltaTime, 0, 1);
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

        var place = Entity.DontShowWarningMark ? null : movement?.StrikePoint;
        targetPointMark.SetActive(place != null);
        if (place is { } point)
        {
            targetPointMark.Transform.SetParent(null);
            targetPointMark.Transform.Position = point.ToVector();
            foreach (var filling in fillings)
            {
                filling.Duration = Entity.Data.lifeTime.AsFloat();
                filling.Restart();
            }
        }
    }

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

using System;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// What a blow does to a vessel: it reels as far as the blow was heavy, and breaks when it was the last.
public partial class MonsterDisplay
{
    /// <summary>Seconds in which it stands still again.</summary>
    private const float ReelTime = 0.16f;
    private const float ReelWay = 0.2f;

    // The picture is held for so many seconds.
    private const float HeavyStop = 0.035f;
    private const float BreakStop = 0.045f;
    private const float LastStop = 0.13f;

    /// <summary>Share of the full life that a heavy blow takes.</summary>
    private const float HeavyShare = 0.4f;

    private bool isWhole;
    private int lastHp;
    private float reeling;
    private float weight;
    private Vector2 blow;

    private void BeginWhole()
    {
        (isWhole, lastHp, reeling, blow) = (true, Entity.Attr.Hp, 0, Vector2.Zero);
        ShowWhole(true);
        StandStill();
    }

    private void Reel(in AttackInfo info)
    {
        var share = Math.Clamp((lastHp - Entity.Attr.Hp) / (float)Math.Max(1, Entity.Attr.ClampMaxHp), 0, 1);
        lastHp = Entity.Attr.Hp;
        if (!info.entityAttack || share <= 0)
        {
            return;
        }

        (weight, reeling) = (Math.Clamp(0.35f + share, 0, 1), ReelTime);
        var way = info.direction.ToVector2();
        blow = way == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(way) * weight * 3;
        if (share >= HeavyShare && info.damage is { SourceIsLocalPlayer: true })
        {
            HitStop.Hold(HeavyStop);
        }
    }

    private void UpdateBlows()
    {
        // It may have been healed since the last blow.
        lastHp = Entity.Attr.Hp;
        if (reeling > 0)
        {
            reeling -= GameTime.Delta;
            var far = MathF.Sin(Math.Max(0, reeling) / ReelTime * MathF.PI) * weight;
            var way = IsKing ? Vector2.Zero : blow == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(blow) * far * ReelWay;
            actorRender.Transform.LocalPosition = new Vector3(way, actorRender.Transform.LocalPosition.Z);
            actorRender.Transform.LocalScale = IsKing ? Vector2.One : new Vector2(1 + 0.16f * far, 1 - 0.14f * far);
        }

        if (isWhole && Entity.LiveState == ActorLiveState.Dead)
        {
            Break();
        }
    }

    private void Break()
    {
        isWhole = false;
        StandStill();

        // Of the runestone king's cubes rubble stays, which sinks into the floor when he comes back.
        if (IsKing || Entity.IsApparentDeath || Entity.Hidden || Entity.FSM is BossRunestoneKingCubeFSM)
        {
            return;
        }

        Shards.Break(skeletonAnimation, Position.AsVector2(), blow, Entity.Scene);
        LeaveNumbers();
        ShowWhole(false);
        if (CameraEffects.IsInView(Position))
        {
            HitStop.Hold(Entity.Scene.monsters.Exists(static other => other.IsAlive) ? BreakStop : LastStop);
        }
    }

    private void ShowWhole(bool whole)
    {
        skeletonAnimation.Enabled = whole;
        if (ring != null)
        {
            ring.Enabled = whole;
        }
    }

    private void StandStill()
    {
        reeling = 0;
        actorRender.Transform.LocalPosition = new Vector3(0, 0, actorRender.Transform.LocalPosition.Z);
        actorRender.Transform.LocalScale = Vector2.One;
    }
}

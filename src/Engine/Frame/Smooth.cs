/*
 * Moves a value toward its target by the exact solution of a critically damped spring, so the
 * frame rate hardly matters. The caller keeps velocity between calls and passes it back each time.
 * The overloads for fewer dimensions fill up with zeros and use the one for Vector3.
 */
using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Glides toward a target like a spring that never swings past it.</summary>
public static class Smooth
{
    public static float Damp(float current, float target, ref float velocity, float smoothTime, float delta)
    {
        var speed = new Vector3(velocity, 0, 0);
        var result = Damp(new Vector3(current, 0, 0), new Vector3(target, 0, 0), ref speed, smoothTime, delta).X;
        velocity = speed.X;
        return result;
    }

    public static Vector2 Damp(Vector2 current, Vector2 target, ref Vector2 velocity, float smoothTime, float delta)
    {
        var speed = new Vector3(velocity, 0);
        var result = Damp(new Vector3(current, 0), new Vector3(target, 0), ref speed, smoothTime, delta);
        velocity = new Vector2(speed.X, speed.Y);
        return new Vector2(result.X, result.Y);
    }

    public static Vector3 Damp(Vector3 current, Vector3 target, ref Vector3 velocity, float smoothTime, float delta)
    {
        // Time stands still while the game is paused.
        if (delta <= 0)
        {
            return current;
        }

        // The lower bound keeps a smoothTime of 0 from dividing by zero.
        var rate = 2 / MathF.Max(0.0001f, smoothTime);
        var decay = MathF.Exp(-rate * delta);
        var away = current - target;
        var push = (velocity + rate * away) * delta;
        // From 0 to 10 at rest, with smoothTime 0.5 and delta 0.1: rate 4, decay 0.67, push -4,
        // result about 0.62, velocity about 10.7.
        var result = target + (away + push) * decay;
        velocity = (velocity - rate * push) * decay;

        // Arrived, or about to pass: stop exactly there.
        if (Vector3.Dot(-away, result - target) > 0 || (Vector3.DistanceSquared(result, target) < 1e-10f && velocity.LengthSquared() < 1e-8f))
        {
            velocity = Vector3.Zero;
            return target;
        }

        return result;
    }
}

/*
 * Keeps a pool of particles for one effect and draws them as quads. Enabling the object calls
 * Play, which fills a debt of particles per emitter; Update lets Emit pay these debts through Add,
 * then Move ages, shifts and weeds out the particles. Draw only reads what Move left behind, so
 * every particle it sees is younger than its life. Live particles fill the front of one array up
 * to count, and all emitters share it.
 */
using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Plays a particle effect at its object's place.</summary>
public sealed class ParticleSystem : Renderer
{
    // Enough for any effect, and an end to one that was written wrongly.
    private const int Most = 512;

    /// <summary>
    /// Position and Velocity are in the object's own space when the emitter has Follow, else in
    /// world space. Turn is in degrees and Spin in degrees a second; Emitter is an index into
    /// Data.Emitters.
    /// </summary>
    private struct Particle
    {
        public Vector2 Position;
        public Vector2 Velocity;
        public float Age;
        public float Life;
        public float Turn;
        public float Spin;
        public float Size;
        public short Emitter;
        public short Sprite;
    }

    private Particle[] particles = [];
    /// <summary>
    /// Particles each emitter still has to give, with fractions carried from frame to frame.
    /// </summary>
    private float[] owed = [];
    private int count;
    private float time;
    private bool playing;
    private Rect reach;
    private ParticleData data;
    private Vector2 place;

    /// <summary>Setting it by name loads it when the object first appears.</summary>
    public string Effect { get; set; }

    public ParticleData Data
    {
        // The first result that is not null is kept, so a later change of Effect loads nothing
        // until Data is set to null.
        get => data ??= string.IsNullOrEmpty(Effect) ? null : ParticleData.Load(Effect);
        set => data = value;
    }

    /// <summary>It gives particles until it is stopped.</summary>
    public bool Loops => Data is { } text && Array.Exists(text.Emitters, static emitter => emitter.Text.Loop);

    public override Rect Bounds => reach;

    /// <summary>Still gives particles or shows some; with children also when one of theirs does.</summary>
    public bool IsAlive(bool withChildren = true)
    {
        if (playing || count > 0)
        {
            return true;
        }

        // Only reached when this system has finished itself.
        return withChildren && AnyAlive(Transform);
    }

    public void Play()
    {
        time = 0;
        // An effect without emitters never starts to play.
        playing = Data is { Emitters.Length: > 0 };
        if (owed.Length != (Data?.Emitters.Length ?? 0))
        {
            owed = new float[Data.Emitters.Length];
        }

        // A burst is owed from the start, so that a delayed one comes in its time.
        for (var i = 0; i < owed.Length; i++)
        {
            owed[i] = Data.Emitters[i].Burst.Pick();
        }
    }

    /// <summary>Gives no more; what flies goes on, unless it is cleared away.</summary>
    public void Stop(bool clear = false)
    {
        playing = false;
        count = clear ? 0 : count;
    }

    public override void Draw(DrawList list)
    {
        // Emitters in their order, each particle over the one before.
        for (var i = 0; i < Data.Emitters.Length; i++)
        {
            Draw(list, i, Data.Emitters[i]);
        }
    }

    protected internal override void OnEnable()
    {
        count = 0;
        Play();
    }

    protected internal override void OnDisable() => Stop(true);

    protected internal override void Update()
    {
        var delta = GameTime.Delta;
        if (delta <= 0)
        {
            return;
        }

        if (playing)
        {
            time += delta;
            // Worked out afresh each frame: one emitter with more to give is enough to keep it
            // true.
            playing = false;

            // Whoever is elsewhere all at once has not walked there.
            var now = new Vector2(Transform.Position.X, Transform.Position.Y);
            // A move of 1 or more counts as none. A move of 0.3 with Steps of 10 owes 3 particles.
            var way = Vector2.Distance(place, now) is < 1 and var moved ? moved : 0;
            place = now;
            for (var i = 0; i < Data.Emitters.Length; i++)
            {
                playing |= Emit(i, Data.Emitters[i], delta, way);
            }
        }

        // Runs after stopping too, so that what flies can end. New particles are aged in the frame
        // of their birth.
        Move(delta);
    }

    private static bool AnyAlive(Transform transform)
    {
        foreach (var child in transform)
        {
            // A child with a system answers for all below it; one without is searched further. An
            // inactive child is skipped with its whole branch.
            if (child.GameObject.ActiveSelf && (child.GameObject.GetComponent<ParticleSystem>() is { } system ? system.IsAlive() : AnyAlive(child)))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>True while the emitter has more to give.</summary>
    private bool Emit(int index, ParticleData.Emitter emitter, float delta, float way)
    {
        // Negative during the delay: true is returned so that the system keeps playing, and the
        // burst stays owed.
        var running = time - emitter.Text.Delay;
        if (running < 0)
        {
            return true;
        }

        var goesOn = emitter.Text.Loop || running < emitter.Text.Time;
        // A rate of 30 at 1/60 second owes 0.5 a frame, thus one particle every second frame. With
        // a Time of 0 nothing is added here, but the burst is still given below.
        owed[index] += goesOn ? emitter.Text.Rate * delta + emitter.Text.Steps * way : 0;
        for (; owed[index] >= 1; owed[index]--)
        {
            Add((short)index, emitter);
        }

        return goesOn;
    }

    private void Add(short index, ParticleData.Emitter emitter)
    {
        if (count == particles.Length)
        {
            // When full, the new particle is dropped, and the caller still counts it as paid.
            if (count == Most)
            {
                return;
            }

            // Grows from 0 to 16, then doubles up to Most.
            Array.Resize(ref particles, Math.Clamp(count * 2, 16, Most));
        }

        var (sin, cos) = MathF.SinCos(emitter.Angle.Pick() * (MathF.PI / 180));
        // A single number serves both axes. These are half sizes: 2 spreads from -2 to 2.
        var area = new Vector2(emitter.Area[0], emitter.Area[^1]);
        var position = area * new Vector2(GameRandom.Range(-1f, 1f), GameRandom.Range(-1f, 1f));
        var velocity = new Vector2(cos, sin) * emitter.Speed.Pick();
        // Without Follow the particle is put into the world once, and later moves of the object
        // leave it behind. TransformNormal leaves the object's place out of the velocity.
        if (!emitter.Text.Follow)
        {
            position = Transform.TransformPoint(position);
            velocity = Vector2.TransformNormal(velocity, Transform.WorldMatrix);
        }

        particles[count++] = new Particle
        {
            Position = position,
            Velocity = velocity,
            Life = MathF.Max(0.02f, emitter.Life.Pick()),
            Turn = emitter.Turn.Pick(),
            Spin = emitter.Spin.Pick(),
            Size = emitter.SizeRange.Pick(),
            Emitter = index,
            Sprite = (short)GameRandom.Range(0, emitter.Sprites.Length),
        };
    }

    private void Move(float delta)
    {
        var middle = Transform.Position;
        // The box starts at the object's own place, so it holds that point even without particles.
        var (min, max) = (new Vector2(middle.X, middle.Y), new Vector2(middle.X, middle.Y));
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += delta;
            if (particle.Age >= particle.Life)
            {
                continue;
            }

            var text = Data.Emitters[particle.Emitter].Text;
            particle.Velocity.Y += text.Gravity * delta;
            // The decay does not depend on the frame rate: a drag of 2 over half a second leaves
            // about 0.37 of the speed.
            particle.Velocity *= text.Drag == 0 ? 1 : MathF.Exp(-text.Drag * delta);
            particle.Position += particle.Velocity * delta;
            particle.Turn += particle.Spin * delta;
            var seen = text.Follow ? Transform.TransformPoint(particle.Position) : particle.Position;
            (min, max) = (Vector2.Min(min, seen), Vector2.Max(max, seen));
            // Survivors close the gaps and keep their order. As kept never passes i, nothing
            // unread is overwritten.
            particles[kept++] = particle;
        }

        count = kept;
        // Only centres were measured; the margin makes room for the pictures around them.
        reach = Rect.FromCorners(min, max).Grow(count > 0 ? 2 : 0);
    }

    private void Draw(DrawList list, int index, ParticleData.Emitter emitter)
    {
        var scale = Transform.LossyScale;
        for (var i = 0; i < count; i++)
        {
            ref readonly var particle = ref particles[i];
            if (particle.Emitter != index)
            {
                continue;
            }

            var at = particle.Age / particle.Life;
            var size = Sample(emitter.Size, at) * particle.Size;
            var turn = particle.Turn * (MathF.PI / 180) + (emitter.Text.Along ? MathF.Atan2(particle.Velocity.Y, particle.Velocity.X) : 0);
            var (sin, cos) = MathF.SinCos(turn);
            var matrix = new Matrix3x2(cos * size, sin * size, -sin * size, cos * size, particle.Position.X, particle.Position.Y);
            // Positions with Follow are local and need the whole world matrix. The others already
            // lie in the world and take only the object's scale.
            if (emitter.Text.Follow)
            {
                matrix *= Transform.WorldMatrix;
            }
            else
            {
                (matrix.M11, matrix.M12, matrix.M21, matrix.M22) = (matrix.M11 * scale.X, matrix.M12 * scale.X, matrix.M21 * scale.Y, matrix.M22 * scale.Y);
            }

            var color = Sample(emitter.Colors, at);
            var look = Look.Tinted(color.WithAlpha(color.A * Sample(emitter.Alpha, at)));
            look.Additive |= emitter.Text.Additive;
            look.Brightness *= emitter.Text.Brightness;
            // With Frames the sprites play once over the life: of 4, an age of 0.6 shows number 2.
            // Otherwise the one picked at birth stays.
            var sprite = emitter.Text.Frames ? (int)(at * emitter.Sprites.Length) : particle.Sprite;
            list.Quad(emitter.Sprites[sprite], matrix, look);
        }
    }

    private static float Sample(float[] points, float at)
    {
        var place = at * (points.Length - 1);
        // Stops at the last but one point, so that index + 1 exists even when at is 1. Three
        // points at 0.75 give place 1.5: halfway between the second and the third.
        var index = Math.Min((int)place, Math.Max(0, points.Length - 2));
        return points.Length == 1 ? points[0] : points[index] + (points[index + 1] - points[index]) * (place - index);
    }

    private static Color Sample(Color[] points, float at)
    {
        var place = at * (points.Length - 1);
        var index = Math.Min((int)place, Math.Max(0, points.Length - 2));
        return points.Length == 1 ? points[0] : Color.Lerp(points[index], points[index + 1], place - index);
    }
}

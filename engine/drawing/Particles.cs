using System.Numerics;
using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>Smoke, fire, sparks, dust: many small sprites that are born at its node and go their own way.</summary>
public sealed class Particles : SpriteSource
{
    private const float LongestGap = 0.25f;

    /// <summary>Nothing flies farther from its node.</summary>
    private const float Reach = 25;

    private List<Particle> mFlying = [];
    private float mDue;
    private double mTime, mStart;
    private Vector3 mPosition;
    private int mSeed;
    private bool mPlaying = true;

    internal ParticleStyle Style { get; set; } = ParticleStyle.Smoke;

    /// <summary>Particles in flight move along with the node.</summary>
    internal bool Attached { get; set; }

    /// <summary>Whether particles are born. Those in flight live on when it stops.</summary>
    public bool Playing
    {
        get => mPlaying;
        set
        {
            if (value && !mPlaying)
            {
                (mDue, mTime) = (Style.Burst, Game.Time);
                if (Running) JoinScenery();
            }
            mPlaying = value;
        }
    }

    public void Clear() => mFlying.Clear();

    internal override void OnStarted()
    {
        mFlying.Clear();
        (mDue, mTime, mStart, mPosition) = (Style.Burst, Game.Time, Game.Time, Node.Position);
        mSeed = (int)(mPosition.X * 131 + mPosition.Z * 977 + mStart * 60);
        JoinScenery();
    }

    internal override Component Copy()
    {
        var copy = Same<Particles>();
        copy.mFlying = [];
        return copy;
    }

    internal override bool IsSpent => Style.IsBurst && mDue < 1 && mFlying.Count == 0;

    internal override void AddTo(Sprites sprites)
    {
        if (mTime < Game.Time || mDue >= 1) Step();       // a burst is there from the first picture on
        float opacity = Node.OpacityInScene;
        if (opacity == 0 || !sprites.Sees(Node.Position, Reach)) return;
        var shift = Attached ? Node.Position : Vector3.Zero;
        if (Style.Nearer > 0) shift += sprites.TowardsEye(mPosition) * Style.Nearer;
        foreach (ref readonly var particle in CollectionsMarshal.AsSpan(mFlying)) Show(particle, sprites, shift, opacity);
    }

    // ---------- being born: only the start of each flight is kept, the rest follows from the time

    private record struct Particle(Vector3 Start, Vector3 Speed, double Born, float Life, float Angle, float Size);

    private void Step()
    {
        if (Style.IsBurst && Game.Time - mTime > Style.Life.Y) mDue = 0;        // it was over before anybody saw it
        float passed = (float)Math.Min(Game.Time - mTime, Style.Life.Y);
        mTime = Game.Time;
        double now = mTime;
        for (int i = mFlying.Count - 1; i >= 0; i--)
            if (now - mFlying[i].Born >= mFlying[i].Life) mFlying.RemoveAt(i);

        var position = Node.Position;
        // Particles are born along the node's way since the last frame, unless it has jumped.
        var from = passed < LongestGap ? mPosition : position;
        mPosition = position;
        if (!mPlaying || now - mStart < Style.During.X || now - mStart > Style.During.Y) return;
        float due = mDue + Style.Rate * passed;
        int count = (int)due;
        mDue = due - count;
        for (int i = 0; i < count; i++)
        {
            float share = (i + 1f) / count;
            mFlying.Add(Spawn(Attached ? Vector3.Zero : Vector3.Lerp(from, position, share), Style.IsBurst ? now : now - passed * (1 - share)));
        }
    }

    private Particle Spawn(Vector3 position, double born)
    {
        var (style, scale) = (Style, Node.WorldScale.Y);
        float angle = NextRandom() * MathF.Tau, away = Style.Spread * MathF.PI / 180 * MathF.Sqrt(NextRandom());
        var (sine, cosine) = MathF.SinCos(away);
        var way = Vector3.Transform(new Vector3(MathF.Cos(angle) * sine, MathF.Sin(angle) * sine, cosine), Node.Rotation);
        var aside = new Vector3(NextRandom() - 0.5f, NextRandom() * 0.5f, NextRandom() - 0.5f) * 2;
        var (across, along) = MathF.SinCos(NextRandom() * MathF.Tau);
        var onDisc = new Vector3(across, 0, along) * MathF.Sqrt(NextRandom());
        var start = position + (aside * style.Around + onDisc * style.Over) * scale;
        var speed = way * Between(style.Speed) * scale;
        float life = Between(style.Life);
        float turn = NextRandom() * MathF.Tau;
        float size = scale * (0.8f + 0.4f * NextRandom());
        return new Particle(start, speed, born, life, turn, size);
    }

    private float Between(Vector2 pair) => pair.X + (pair.Y - pair.X) * NextRandom();

    /// <summary>A number from 0 to 1. At the same position and time an effect looks the same.</summary>
    private float NextRandom()
    {
        uint hash = (uint)++mSeed * 2654435761;
        hash = (hash ^ hash >> 15) * 2246822519;
        return ((hash ^ hash >> 13) & 0xffff) / 65536f;
    }

    // ---------- flying

    private void Show(in Particle particle, Sprites sprites, Vector3 shift, float opacity)
    {
        float age = (float)(mTime - particle.Born), share = age / particle.Life;
        var style = Style;
        var position = shift + Fly(particle, age);
        float size = (style.Grow.X + (style.Grow.Y - style.Grow.X) * MathF.Sqrt(share)) * particle.Size;
        // A burst does not fade in.
        float thick = (style.IsBurst ? 1 : MathF.Min(1, share * 6)) * (1 - share * share);
        // Puffs of different light make smoke look dense.
        byte light = (byte)(style.Shine != 0 ? 255 : 255 * (0.75f + 0.25f * particle.Angle / MathF.Tau));
        var color = (Color.Mix(style.From, style.To, share) * Color * new Color(light, light, light)).Fade(thick * opacity);

        if (style.Streak > 0)
        {
            var tail = shift + Fly(particle, MathF.Max(0, age - style.Streak));
            sprites.Band(new BandEnd(tail, size, color.Fade(0)), new BandEnd(position, size * 2, color), style.Shine, style.Shape);
            return;
        }
        if (style.Lying)
        {
            sprites.Mark(position, size, Node.Rotation, color, style.Shine, style.Shape);
            return;
        }
        if (style.Shape is SpriteShape.Flame or SpriteShape.Tongue) position.Y += size;      // it stands on its place
        float spin = age * style.Spin * MathF.PI / 180;
        float angle = style.Spin == 0 ? 0 : particle.Angle + (particle.Angle > MathF.PI ? spin : -spin);
        sprites.Spot(position, size, angle, color, style.Shine, style.Shape);
    }

    private Vector3 Fly(in Particle particle, float age)
    {
        float way = Style.Drag == 0 ? age : (1 - MathF.Exp(-Style.Drag * age)) / Style.Drag;
        return particle.Start + particle.Speed * way + new Vector3(0, (Style.Rise - Style.Weight * age / 2) * age, 0);
    }
}

using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>How particles look and fly. Pairs are the least and the most, or the value at the start and at the end of a life.</summary>
internal sealed class ParticleStyle
{
    public SpriteShape Shape = SpriteShape.Puff;

    /// <summary>How many are born each second, and how many at once when it starts to play.</summary>
    public float Rate;
    public int Burst;
    public Vector2 Life = new(1);

    /// <summary>When they are born, in seconds since their node entered the scene.</summary>
    public Vector2 During = new(0, float.MaxValue);

    /// <summary>Half their width.</summary>
    public Vector2 Grow = new(0.5f);
    public Color From = Color.White;
    public Color To = Color.White;

    /// <summary>0: lit like smoke; above: a light of its own; Sprites.Flat: just its colour, which also stands out from bright ground.</summary>
    public float Shine;

    /// <summary>They start within this distance, and fly along the node's Forward, up to so many degrees away from it.</summary>
    public float Around;
    public Vector2 Speed;
    public float Spread = 180;

    /// <summary>They also start anywhere on a level disc of this radius.</summary>
    public float Over;

    /// <summary>How fast warm air carries them up, how fast they fall, how soon the air stops them, how they turn.</summary>
    public float Rise;
    public float Weight;
    public float Drag;
    public float Spin;

    /// <summary>Above 0 they are streaks, as long as the way that they fly in so many seconds.</summary>
    public float Streak;

    /// <summary>They lie across the node's Forward instead of facing the camera: holes, soot, a wave along the ground.</summary>
    public bool Lying;

    /// <summary>They are drawn so much nearer to the camera: a glow is not cut by the ground, a hit not hidden by its victim.</summary>
    public float Nearer;

    /// <summary>True if particles come only once, when it starts to play.</summary>
    public bool IsBurst => Rate == 0;

    public static ParticleStyle Smoke => new()
    {
        Rate = 11, Life = new(3, 4.5f), Grow = new(0.5f, 2.7f), From = new(190, 184, 176, 170), To = new(235, 230, 222, 120),
        Around = 0.5f, Speed = new(0.2f, 0.9f), Rise = 1.4f, Drag = 0.8f, Spin = 25,
    };

    public static ParticleStyle Fire => new()
    {
        Shape = SpriteShape.Flame, Rate = 22, Life = new(0.45f, 0.9f), Grow = new(0.85f, 0.4f),
        From = new(255, 170, 60, 170), To = new(225, 55, 15, 120), Shine = 2.4f, Around = 0.45f, Rise = 1.7f,
    };

    public static ParticleStyle Sparks => new()
    {
        Shape = SpriteShape.Streak, Rate = 7, Life = new(0.5f, 1.3f), Grow = new(0.035f, 0.02f),
        From = new(255, 210, 130), To = new(255, 110, 40), Shine = 5, Around = 0.2f, Speed = new(1, 4), Rise = 1.5f, Drag = 1.2f, Streak = 0.05f,
    };

    public static ParticleStyle Dust => new()
    {
        Rate = 12, Life = new(0.5f, 0.9f), Grow = new(0.25f, 1), From = new(214, 190, 150, 110), To = new(214, 190, 150, 90),
        Around = 0.3f, Speed = new(0.4f, 1.4f), Rise = 0.4f, Drag = 2.5f, Spin = 40,
    };

    public static ParticleStyle Mark => new()
    {
        Shape = SpriteShape.Blot, Burst = 1, Life = new(3), From = new(20, 16, 12), To = new(20, 16, 12), Shine = Sprites.Flat, Lying = true,
    };

    public static ParticleStyle Flash => new()
    {
        Shape = SpriteShape.Glow, Burst = 2, Life = new(0.05f, 0.09f), Grow = new(0.7f, 0.9f),
        From = new(255, 190, 95), To = new(255, 120, 40), Shine = 2.2f,
    };
}

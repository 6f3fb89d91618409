using System.Numerics;

namespace Vorrelund.Engine;

/// <summary>A band along the way that its node took in the last moments.</summary>
public sealed class Trail : SpriteSource
{
    private List<(Vector3 Position, double Time)> mWay = [];

    /// <summary>How many seconds of the way are seen.</summary>
    internal float Lasts { get; set; } = 0.3f;

    /// <summary>The band's width at the node and at its end.</summary>
    internal Vector2 Width { get; set; } = new(0.2f, 0);
    internal float Shine { get; set; } = 3;

    internal override void OnStarted()
    {
        mWay.Clear();
        JoinScenery();
    }

    internal override Component Copy()
    {
        var copy = Same<Trail>();
        copy.mWay = [];
        return copy;
    }

    internal override void AddTo(Sprites sprites)
    {
        double now = Game.Time;
        if (mWay.Count == 0 || mWay[^1].Time < now) mWay.Add((Node.Position, now));
        while (mWay.Count > 2 && now - mWay[1].Time > Lasts) mWay.RemoveAt(0);
        if (mWay.Count > 1 && now - mWay[0].Time > Lasts)
        {
            // The end lies between two frames.
            float share = (float)((now - Lasts - mWay[0].Time) / (mWay[1].Time - mWay[0].Time));
            mWay[0] = (Vector3.Lerp(mWay[0].Position, mWay[1].Position, MathF.Min(share, 1)), now - Lasts);
        }

        float opacity = Node.OpacityInScene;
        for (int i = 1; i < mWay.Count; i++) sprites.Band(End(mWay[i - 1]), End(mWay[i]), Shine, SpriteShape.Streak);

        BandEnd End((Vector3 Position, double Time) point)
        {
            float left = 1 - (float)(now - point.Time) / Lasts;
            return new(point.Position, Width.Y + (Width.X - Width.Y) * left, Color.Fade(left * opacity));
        }
    }
}

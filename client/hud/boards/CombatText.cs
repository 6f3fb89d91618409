namespace Vorrelund;

/// <summary>A number that jumps off somebody who is hurt or healed.</summary>
public class CombatText
{
    [Flags]
    public enum Style { None = 0, Raise = 1, Fall = 2, Pop = 4, Spread = 8 }

    public const string Name = "CombatText";

    private const float HoldTime = 0.5f, FadeTime = 0.25f, MotionTime = 0.38f;

    /// <summary>How numbers move: their first speed upwards, and how fast that changes. Gains rise by 14 in all, and losses by 74.</summary>
    private static readonly (float Speed, float Acceleration) sRaise = (195, 0), sFall = (1550, -4130);

    private readonly Node mGroup;
    private readonly Vector2 mStart;
    private bool mAlive = true;
    private float mLife;

    public CombatText(Node parent, string text, Color color, Style style, Vector2 offset)
    {
        (Styles, Offset) = (style, offset);
        mGroup = ResourceManager.Instance.mPool.GetTemplate(Name, parent)!;
        mGroup.Opacity = 1;
        mStart = mGroup.Offset + offset;
        mGroup.Offset = mStart;
        var label = mGroup.Get<Text>();
        (label.Content, label.Color) = (text, color);

        new TweenRunner(mGroup).StartTweens(EaseTween.Wait(HoldTime),
            new EaseTween(1, 0, FadeTime, value => mGroup.Opacity = value, () => mAlive = false));
        if (style.HasFlag(Style.Pop)) Pop();
        if (style.HasFlag(Style.Raise)) Move(sRaise);
        else if (style.HasFlag(Style.Fall)) Move(sFall);
    }

    /// <summary>A critical hit has a colour of its own, and the numbers of a shotgun spread.</summary>
    public static (Color, Style) ForBullet(uint gunKind, DamageFlags flags)
    {
        var color = flags.HasFlag(DamageFlags.DF_CRITICAL) ? Defines.ColorDamageCritical : Defines.ColorDamageNormal;
        var style = Style.Fall | Style.Pop;
        if (GunDataManager.Instance.GetData(gunKind)?.mShotSize >= 2) style |= Style.Spread;
        return (color, style);
    }

    public Style Styles { get; }
    public Vector2 Offset { get; }
    public bool IsAlive() => mAlive;
    public float GetLife() => mLife;
    public void Update(float deltaTime) => mLife += deltaTime;
    public void Destroy() => ResourceManager.Instance.mPool.ReturnTemplate(Name, mGroup);

    private void Pop()
    {
        var size = mGroup.Scale;
        new TweenRunner(mGroup).StartTweens(new EaseTween(0.5f, 3, 0.2f, Scale), new EaseTween(3, 2.5f, 0.35f, Scale));

        void Scale(float factor) => mGroup.Scale = size * factor;
    }

    /// <summary>The way grows with the third power of the time: a leap, then it hangs in the air.</summary>
    private void Move((float Speed, float Acceleration) motion) => new TweenRunner(mGroup).StartTween(new EaseTween(0, MotionTime, MotionTime,
        time => mGroup.Offset = mStart + new Vector2(0, time * time * (motion.Speed / 2 + motion.Acceleration * time / 6))));
}

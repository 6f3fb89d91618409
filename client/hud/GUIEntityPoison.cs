namespace Vorrelund;

/// <summary>Warns the player while he stands outside the safe zone: in words, and with a pulsing green over the whole screen.</summary>
public class GUIEntityPoison : GUIEntity
{
    private const uint TextWarning = 10007;

    private static readonly Color PoisonScreenColor = new(0, 255, 0, 70);

    private Node mPoisonEffectWindow = null!;
    private Image mPoisonEffect = null!;
    private Pulse mPulse;

    public override void Initialise()
    {
        Open("PoisonScreenEffect");
        mPoisonEffectWindow = mWindow;
        mPoisonEffect = mWindow.Get<Image>();
        Open("Poison");
        mWindow.SetText("Text", Utility.GetText(TextWarning));
        Show(false);
    }

    public override void Destroy()
    {
        mPoisonEffectWindow.Destroy();
        base.Destroy();
    }

    public override void Update(float deltaTime)
    {
        bool warn = Utility.GetLocalUnit() is { } unit && unit.GetBattle() is BattleWithZone battle && battle.IsVictim(unit);
        Show(warn);
        if (warn) mPoisonEffect.Color = PoisonScreenColor with { A = (byte)MathF.Round(mPulse.Advance(deltaTime) * PoisonScreenColor.A) };
    }

    private void Show(bool warn) => mWindow.Active = mPoisonEffectWindow.Active = warn;
}

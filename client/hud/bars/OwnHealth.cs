namespace Vorrelund;

/// <summary>The player's own health, in windows that cover him: nobody should be shot to death over his bag without seeing it.</summary>
public class OwnHealth : Component
{
    private Image mFill = null!;

    protected override void OnAdded() => mFill = Node.Get<Image>("Bar/Fill");

    protected override void Update(float dt)
    {
        if (Utility.GetLocalUnit() is not { } unit) return;
        Node.Opacity = unit.IsDead() ? 0 : 1;
        mFill.Amount = unit.IsDown()
            ? Utility.SafeDivide(unit.GetHealth(), unit.GetMaxDownHealth())
            : Utility.SafeDivide(unit.GetHealth() + unit.GetShield(), unit.GetMaxHealth() + unit.GetMaxShield());
    }
}

namespace Vorrelund.Tests;

public class UnitVisualTests
{
    /// <summary>How far behind its unit a person is after a tenth of a second. The unit runs 9 in a second.</summary>
    [Theory]
    [InlineData(10.5f, false, 0)]
    [InlineData(9, false, 8.1f)]
    [InlineData(1, false, 0.1f)]
    [InlineData(0.5f, false, 0)]
    [InlineData(9, true, 0)]
    public void APersonWalksAfterItsUnit(float behind, bool atOnce, float left)
    {
        using var battle = new SmallBattle(teams: [1, 2]);
        var visual = battle.Units[1].GetVisual();
        visual.SetInterpolationMode(atOnce ? UnitVisual.InterpolationMode.None : UnitVisual.InterpolationMode.Smooth);
        visual.SyncImmediately();
        battle.Units[1].SetPosition(battle.Units[1].GetPosition() + new Vector3(0, 0, behind), false);

        visual.Update(0.1f);

        Assert.Equal(left, Vector3.Distance(battle.Units[1].GetPosition(), visual.GetEntity().GetPosition()), 0.001f);
    }

    [Fact]
    public void APersonTurnsAfterItsUnit()
    {
        using var battle = new SmallBattle(teams: [1, 2]);
        var visual = battle.Units[1].GetVisual();
        visual.SyncImmediately();
        battle.Units[1].SetFaceDirection(battle.Units[1].GetFaceDirection() + 80);
        visual.Update(0.1f);
        Assert.Equal(40, Angle(battle.Units[1].GetRotation(), visual.GetEntity().GetRotation()), 0.1f);
        visual.Update(0.3f);
        Assert.Equal(0, Angle(battle.Units[1].GetRotation(), visual.GetEntity().GetRotation()), 0.1f);
    }

    private static float Angle(Quaternion a, Quaternion b) => 2 * MathF.Acos(MathF.Min(1, MathF.Abs(Quaternion.Dot(a, b)))) * 180 / MathF.PI;
}

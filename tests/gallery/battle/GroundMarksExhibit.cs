namespace Vorrelund.Gallery;

/// <summary>What lies on the ground for the player's eyes only: his field of sight and of fire, a throw, and a target.</summary>
public class GroundMarksExhibit : BattleExhibit
{
    protected override void Begin(Battle battle) => Node.Run(Mark(battle.GetUnits()[0], battle.GetUnits()[3]));

    private static IEnumerable<float> Mark(Unit own, Unit target)
    {
        var thrown = ThrowableMode.MakeIndicator();
        var around = Bundle.Resources.Get<Node>("TargetNotice").Copy(Scene.World);
        thrown.Rotation = Quaternion.FromAngles(0, 130, 0);
        thrown.Scale = new Vector3(1, 1, 3);
        for (; ; )
        {
            Utility.GetLocalController()!.GetRangeIndicator()!.Show();
            thrown.Position = own.GetPosition() + new Vector3(0, 0.3f, 0);
            around.Position = target.GetPosition() + new Vector3(0, 0.3f, 0);
            yield return 0;
        }
    }
}

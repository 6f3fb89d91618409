namespace Vorrelund.Gallery;

/// The player runs in squares, steered by the keyboard.
public class GamepadExhibit : BattleExhibit
{
    private static readonly Key[] sWay = [Key.W, Key.D, Key.S, Key.A];

    protected override void Begin(Battle battle) => Node.Run(Steer());

    private static IEnumerable<float> Steer()
    {
        for (int turn = 0; ; turn++)
        {
            Input.Press(sWay[turn % sWay.Length], frames: 90);
            for (int frame = 0; frame < 90; frame++) yield return 0;
        }
    }
}

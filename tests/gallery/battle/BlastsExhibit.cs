/*
 * Lays effects out in two rows under the battle's camera and runs two endless routines beside each
 * other. Burst spawns the lasting effects once and the others every two seconds; Launch sends one
 * rocket after another through the gap between the rows. Both use Spawn, which turns a place in
 * the picture into one in the world.
 */
namespace Vorrelund.Gallery;

/// <summary>The large effects side by side from the battle's camera, on a meadow. What bursts does so every two seconds.</summary>
public class BlastsExhibit : Exhibit
{
    private const float Every = 2, RocketSpeed = 45;

    /// <summary>The effects, with the place of each in the picture, in units from its middle.</summary>
    private static readonly (string Name, Vector2 Position, bool Lasts)[] sEffects =
    [
        ("VL_Effect_Explosion", new(-24, 9), false),
        ("VL_Effect_Vehicle_Explode", new(-2, 9), false),
        ("VL_Effect_Incendiary_Explode", new(22, 9), false),
        ("VL_Effect_Incendiary", new(-24, -14), true),
        ("VL_Effect_Vehicle_Burning", new(-10, -14), true),
        ("VL_Effect_Vehicle_Exhaust", new(-3, -14), true),
        ("VL_Effect_Smoke_Grenade", new(4, -14), true),
        ("VL_Effect_Obstacle_Destroyed", new(12, -14), false),
        ("VL_Effect_Tutorial_Arrow", new(21, -14), true),
        ("VL_Effect_Tutorial_Target", new(26, -14), true),
    ];

    /// <summary>
    /// Created at the first use and kept, so later spawns share one bundle.
    /// </summary>
    private Bundle Effects => field ??= new Bundle("Data/effect");

    public override void Open()
    {
        Backdrop.AddEvening(Scene.World);
        Backdrop.AddBattleCamera(Scene.World, Vector3.Zero, 220);
        Node.Run(Burst());
        Node.Run(Launch());
    }

    /// <summary>A rocket's trail crosses the picture between the two rows.</summary>
    private IEnumerable<float> Launch()
    {
        for (; ; )
        {
            var rocket = Spawn(BulletVisual.RocketEffect, new Vector2(-30, -5));
            // The picture is turned by 45 degrees, so 135 points straight across it to the right.
            rocket.Rotation = Quaternion.FromAngles(0, 135, 0);
            var start = rocket.Position + Vector3.UnitY * 2.5f;
            for (double launched = Game.Time; Game.Time < launched + Every;)
            {
                // Worked out from the time since launch and not added up by frame, so the frame
                // rate doesn't change the path: about 90 units in two seconds.
                rocket.Position = start + rocket.Forward * RocketSpeed * (float)(Game.Time - launched);
                // Waits for the next frame only.
                yield return 0;
            }
            rocket.Destroy();
        }
    }

    private IEnumerable<float> Burst()
    {
        foreach (var effect in sEffects.Where(effect => effect.Lasts)) Spawn(effect.Name, effect.Position);
        for (; ; )
        {
            // They live as long as the pause below, so one set goes as the next comes and they
            // don't pile up.
            foreach (var effect in sEffects.Where(effect => !effect.Lasts)) Spawn(effect.Name, effect.Position).DestroyAfter(Every);
            yield return Every;
        }
    }

    private Node Spawn(string name, Vector2 position)
    {
        var effect = Effects.Get<Node>(name).Copy(null);
        // The second coordinate becomes depth, and the turn by 45 degrees lines the rows up with
        // the battle's camera. The place is set before the effect joins the world.
        effect.Position = Vector3.Transform(new Vector3(position.X, 0, position.Y), Quaternion.FromAngles(0, 45, 0));
        effect.Parent = Scene.World;
        return effect;
    }
}

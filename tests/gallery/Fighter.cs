/*
 * Places one person with a weapon in the world and moves him along his circle at each Update; a
 * radius of 0 means that he stands still.
 */
namespace Vorrelund.Gallery;

/// One of a crowd: every third stands and shoots, the others run in circles.
internal sealed class Fighter
{
    private static readonly string[] sPeople = ["Ranger", "Scout", "Mechanic"], sWeapons = ["Rifle", "Shotgun", "Sniper"];

    private readonly Node mNode;
    private readonly Vector3 mHome;
    private readonly float mCircle;
    private float mAngle;

    public Fighter(Bundle models, int number)
    {
        // Seeded with the number, so each run gives the same crowd. Another draw in between would
        // change the values after it.
        var random = new Random(number);
        mNode = models.Get<Node>(sPeople[number % 3]).Copy(Scene.World);
        float right = (random.NextSingle() - 0.5f) * 62, up = (random.NextSingle() - 0.5f) * 44;
        mHome = new Vector3(up + right, 0, up - right) * 0.7071f;
        mCircle = number % 3 == 0 ? 0 : 2 + random.NextSingle() * 2;
        mAngle = random.NextSingle() * 360;

        models.Get<Node>(sWeapons[number % 3]).Copy(mNode.Search("Dummy_ArmPoint_Right_0"));
        mNode.Get<Animator>().Play(mCircle > 0 ? "Run" : "Idle");
        Update(0);
    }

    public void Update(float dt)
    {
        // Running speed is 7 units a second whatever the radius: a circle of 3 turns about 134
        // degrees a second.
        if (mCircle > 0) mAngle += dt * 7 / mCircle * 180 / MathF.PI;
        var turn = Quaternion.FromAngles(0, mAngle, 0);
        mNode.Position = mHome + Vector3.Transform(new Vector3(-mCircle, 0, 0), turn);
        mNode.Rotation = turn;
    }
}

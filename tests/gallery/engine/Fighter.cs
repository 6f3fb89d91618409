/*
 * Builds an armed figure from a number and moves it from frame to frame. The constructor picks
 * place, model, weapon and sounds, and leaves mCircle at 0 for those who stand. Update turns the
 * runners around their home and counts down to the next shot of the others. Shoot starts
 * animation, sound and flash, then sends a copied bullet off with Fly, which needs no further help
 * from the fighter.
 */
namespace Vorrelund.Gallery;

/// <summary>One of a crowd: every third stands and shoots, the others run in circles.</summary>
public sealed class Fighter
{
    private static readonly string[] sPeople = ["Ranger", "Scout", "Mechanic"], sWeapons = ["Rifle", "Shotgun", "Sniper"];

    private readonly Node mNode, mMuzzle;
    private readonly Animator mAnimator;
    private readonly SoundPlayer mGun, mStep;
    private readonly Vector3 mHome;
    private readonly float mCircle;
    private readonly Random mRandom;
    private float mAngle, mUntilShot;

    public Fighter(Bundle people, Bundle things, Bundle sounds, int number, Node? crowd = null)
    {
        // Seeded with the number, so the same number gives the same place, circle and pauses. A
        // draw added in between shifts those after it.
        mRandom = new Random(number);
        float right = (mRandom.NextSingle() - 0.5f) * 62, up = (mRandom.NextSingle() - 0.5f) * 44;
        // Turns the field by 45 degrees: right 31 and up 0 become about (21.9, 0, -21.9).
        mHome = new Vector3(up + right, 0, up - right) * 0.7071f;
        mCircle = number % 3 == 0 ? 0 : 2 + mRandom.NextSingle() * 2;
        mAngle = mRandom.NextSingle() * 360;
        mUntilShot = mRandom.NextSingle() * 2;

        // The model changes after three numbers, the weapon with each: number 4 is a Scout with a
        // Shotgun.
        mNode = people.Get<Node>(sPeople[number / 3 % 3]).Copy(crowd ?? Scene.World);
        var weapon = things.Get<Node>(sWeapons[number % 3]).Copy(mNode.Search("Dummy_ArmPoint_Right_0"));
        if (number % 4 == 0) things.Get<Node>("Backpack").Copy(mNode.Search("Dummy_EquipPoint_Back_Middle"));
        mMuzzle = things.Get<Node>("shot").Copy(weapon.Search("Dummy_Muzzle"));

        mAnimator = mNode.Get<Animator>();
        mAnimator.Graph = people.Get<AnimationGraph>("unit");
        mAnimator.Set("Weapon", 2);
        mAnimator.Set("Combat", true);
        mAnimator.Set("Run", mCircle > 0);

        mGun = mMuzzle.Add(new SoundPlayer { Clip = sounds.Get<SoundClip>(number % 2 == 0 ? "VL_Sound_Gun_Rifle" : "VL_Sound_Gun_Pistol"),
            Positioned = true });
        mStep = mNode.Add(new SoundPlayer { Clip = sounds.Get<SoundClip>("VL_Sound_Footstep_" + number % 3), Positioned = true });
        mAnimator.MarkReached += _ => mStep.Playing = true;
        Update(0);
    }

    public void Update(float dt)
    {
        // Speed over radius gives radians, here made degrees: at radius 2, 7 units a second are
        // about 200 degrees.
        if (mCircle > 0) mAngle += dt * 7 / mCircle * 180 / MathF.PI;
        var rotation = Quaternion.FromAngles(0, mAngle, 0);
        mNode.LocalPosition = mHome + Vector3.Transform(new Vector3(-mCircle, 0, 0), rotation);
        mNode.Rotation = rotation;

        mUntilShot -= dt;
        if (mCircle > 0 || mUntilShot > 0) return;
        mUntilShot = 0.5f + mRandom.NextSingle();
        Shoot();
    }

    private void Shoot()
    {
        mAnimator.Trigger("Fire");
        mGun.Playing = true;
        var flash = mMuzzle.Get<Particles>("Flash");
        flash.Playing = false;
        flash.Playing = true;

        // Copied into the world, not under the muzzle, so the bullet does not follow the shooter's
        // later turns.
        var bullet = mMuzzle.Get("Bullet").Copy(Scene.World);
        (bullet.Position, bullet.Rotation, bullet.Active) = (mMuzzle.Position, mNode.Rotation, true);
        bullet.Run(Fly(bullet));
    }

    private static IEnumerable<float> Fly(Node bullet)
    {
        // Lives 0.3 seconds at 90 units a second, so it gets about 27 units far before it is
        // destroyed.
        for (float left = 0.3f; left > 0; left -= Game.FrameTime)
        {
            bullet.Position += bullet.Forward * 90 * Game.FrameTime;
            yield return 0;
        }
        bullet.Destroy();
    }
}

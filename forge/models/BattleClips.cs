/*
 * Registers the battle animations on a model, each as a function from time to pose. AddTo makes
 * one instance, which holds the model and the bones, and runs the groups in turn; they pass
 * lambdas to Add, which hands them to PersonPose.AddClip. Time inside a lambda is a share of the
 * clip, from 0 to 1. A pose is built from the trunk outwards: body and spine, then legs, then
 * arms, whose targets are measured from the chest or a grip as already posed. Loops give Wave
 * whole multiples of the time, so that their end meets their start.
 */
using System.Numerics;
using Vorrelund.Engine;
using static Vorrelund.Forge.Curve;

namespace Vorrelund.Forge;

/// <summary>How people move in battle.</summary>
internal sealed class BattleClips(Model model, Skeleton bones)
{
    /// <summary>
    /// The mark set on the three running clips, twice in a cycle, once for each foot.
    /// </summary>
    private const string Step = "OnStep";

    /// <summary>
    /// The instance is not returned. It only carries the model and the bones to the lambdas, so the
    /// two must belong together.
    /// </summary>
    public static void AddTo(Model model, Skeleton bones)
    {
        var clips = new BattleClips(model, bones);
        clips.Stand();
        clips.Move();
        clips.Shoot();
        clips.Fight();
        clips.Suffer();
    }

    /// <summary>
    /// The pose function gets a share and not a duration: 0.28 into a run of length 0.56 it sees
    /// 0.5. Marks are in the unit of the length instead, so a mark at 0.30 lies just past the
    /// middle of that run.
    /// </summary>
    private void Add(string name, float length, bool loops, Action<PersonPose, float> pose, params (float, string)[] marks)
        => PersonPose.AddClip(model, bones, name, length, loops, pose, marks);

    private void Stand()
    {
        Add("Idle", 3.2f, true, (pose, time) =>
        {
            float breath = Wave(time);
            // The head takes back what the spine leans: at full breath the spine is at 2.5 degrees
            // and the head at -2.5, so the face stays level while the chest moves.
            pose.Shift(0.02f, -0.025f + 0.006f * breath, 0).Turn(bones.Body, 0, 6, -1.5f).Turn(bones.Spine, 1 + 1.5f * breath, -3, 2)
                .Turn(bones.Head, -1 - 1.5f * breath, -4);
            // The 3.2 given to Blink repeats the clip's length, as in the other clips that blink.
            // Change both together.
            pose.Stand().Blink(time, 3.2f, 1.4f).Fingers(15, 15);
            // Comes last because it measures the hands from the chest, which the shift and the
            // turns above have moved.
            HangingArms(pose, 0.01f * breath);
        });
        Add("Rifle_Idle", 3, true, (pose, time) =>
        {
            float breath = Wave(time);
            pose.Shift(0, -0.06f + 0.008f * breath, -0.02f);
            pose.Sideways(4 + breath).Stand(0.04f).HoldRifle(0.06f, 26 + breath, -8).Blink(time, 3, 2.2f);
        });
        Add("Pistol_Idle", 3, true, (pose, time) =>
        {
            float breath = Wave(time);
            pose.Shift(0, -0.05f + 0.008f * breath, -0.02f).Turn(bones.Body, 2, 8).Turn(bones.Spine, 3 + breath, 4).Face(bones.Head, 0);
            pose.Stand(0.02f).HoldPistol(0.22f, 32 + breath).Blink(time, 3, 1.1f);
        });
    }

    private void Move()
    {
        // The length and the marks both come from Run, so the steps stay half a cycle apart if it
        // changes. Now they fall at 0.02 and 0.30.
        const float Run = 0.56f;
        (float, string)[] steps = [(0.02f, Step), (0.02f + Run / 2, Step)];
        Add("Run", Run, true, (pose, time) =>
        {
            // The quarter cycle puts the widest twist at time 0, when the right foot comes down,
            // and the opposite one at 0.5, when the left foot does.
            float swing = Wave(time + 0.25f);
            Legs(pose, time, 0);
            pose.Turn(bones.Spine, 5, 12 * swing).Face(bones.Head, 3);
            // The arms get opposite swings. At time 0 swing is 1, so the left fist is foremost and
            // the right one is back, against the right leg that is landing.
            RunningArm(pose, bones.RightArm, 1, -swing);
            RunningArm(pose, bones.LeftArm, -1, swing);
            pose.Fingers(55, 55);
        }, steps);
        Add("Rifle_Run", Run, true, (pose, time) =>
        {
            float swing = Wave(time + 0.25f);
            Legs(pose, time, 8);
            pose.Turn(bones.Spine, 6, 10 + 5 * swing).Face(bones.Head, 3);
            // The grip hangs on the chest and bobs with twice the time, once for each step. Both
            // hands follow it, so the arms do not pump here.
            var grip = pose.Chest + new Vector3(0.24f - 0.02f * swing, -0.06f + 0.025f * Wave(2 * time), 0.36f);
            pose.GripRifle(grip, new Vector3(-0.62f - 0.05f * swing, 0.28f + 0.03f * Wave(2 * time), 0.62f).Normalized, 0.50f);
        }, steps);
        Add("Pistol_Run", Run, true, (pose, time) =>
        {
            float swing = Wave(time + 0.25f);
            Legs(pose, time, 0);
            pose.Turn(bones.Spine, 5, 9 * swing).Face(bones.Head, 3);
            var chest = pose.Chest;
            // Only the left arm pumps. The right one keeps the pistol in front of the chest and
            // gives way by just 0.08 with the swing.
            pose.Hold(bones.RightArm, bones.RightGrip, chest + new Vector3(0.30f, 0.05f + 0.03f * Wave(2 * time), 0.50f - 0.08f * swing),
                new(-0.25f, -0.15f, 1), Vector3.UnitY, new(1, -0.8f, -0.3f));
            RunningArm(pose, bones.LeftArm, -1, swing);
            pose.Fingers(75, 55);
        }, steps);
    }

    /// <summary>
    /// The lower half of the three running clips. It must run before the chest is read, since it
    /// moves and turns the body. The twist turns the hips aside for good, 8 degrees with a rifle,
    /// and the swing is added to that.
    /// </summary>
    private void Legs(PersonPose pose, float time, float twist)
    {
        // Lowest in the middle of each step, highest in flight.
        float swing = Wave(time + 0.25f), flight = (1 + Wave(2 * (time - PersonPose.Grounded / 2) - 0.25f)) / 2;
        // Flight goes from 0 to 1 twice a cycle. At Grounded / 2 it is 0 and the body is at -0.17;
        // a quarter cycle later it is 1 and the body is at -0.04.
        pose.Shift(0, -0.17f + 0.13f * flight, 0).Turn(bones.Body, 12, twist - 10 * swing, 2 * swing).Turn(bones.Waist, 4, 5 * swing);
        // The left leg does the same as the right one, half a cycle later.
        pose.Step(bones.RightLeg, 0.15f, time, 0.72f, 0.32f).Step(bones.LeftLeg, -0.15f, time + 0.5f, 0.72f, 0.32f);
    }

    private void Shoot()
    {
        Add("Rifle_Fire", 0.3f, false, (pose, time) =>
        {
            // The kick is full at 0.12 of the clip, which is 0.036 after the shot, and takes the
            // rest of the clip to fade.
            float kick = Bump(time, 0, 0.12f, 0.15f, 1);
            pose.Shift(0, -0.08f, -0.03f * kick);
            pose.Sideways(6 - 7 * kick, 4 * kick).Stand(0.06f).HoldRifle(0.10f * kick, -3 * kick);
        });
        Add("Pistol_Fire", 0.3f, false, (pose, time) =>
        {
            float kick = Bump(time, 0, 0.12f, 0.15f, 1);
            // Without the kick, the body, spine and stance are those of Pistol_Aim, so that a shot
            // can start from aiming and end there with hardly a jump.
            pose.Shift(0, -0.06f, -0.02f * kick).Turn(bones.Body, 2, 8).Turn(bones.Spine, 5 - 4 * kick, 4).Face(bones.Head, 0);
            pose.Stand(0.04f).HoldPistol(0.08f * kick, -14 * kick);
        });
        Add("Rifle_Aim", 3, true, (pose, time) =>
        {
            float breath = Wave(time);
            // The same shift and stance as in Rifle_Fire before its kick. Change them together, or
            // the body hops at each shot.
            pose.Shift(0, -0.08f + 0.004f * breath, 0);
            pose.Sideways(6, 5).Stand(0.06f).HoldRifle(0.03f, 0.5f * breath, 0.4f * Wave(2 * time));
        });
        Add("Pistol_Aim", 3, true, (pose, time) =>
        {
            float breath = Wave(time);
            pose.Shift(0, -0.06f + 0.004f * breath, 0).Turn(bones.Body, 2, 8).Turn(bones.Spine, 5, 4).Face(bones.Head, 2);
            pose.Stand(0.04f).HoldPistol(0.03f, 0.5f * breath);
        });
        Add("Rifle_Draw", 0.5f, false, (pose, time) =>
        {
            // The gun comes off the back, over the shoulder, into both hands.
            float down = Rise(time, 0.1f, 0.8f);
            pose.Shift(0, -0.06f, -0.02f);
            pose.Sideways(2 + 4 * down).Stand(0.04f);
            // The angle is in radians. At down = 0 it is -1.9 about the X axis, which turns
            // forward into about (0, 0.95, -0.32): the muzzle points up and a little back. At down
            // = 1 the gun points straight ahead.
            var direction = Vector3.Transform(Vector3.UnitZ, Quaternion.CreateFromYawPitchRoll(0, -1.9f * (1 - down), 0));
            var shoulder = pose.Place(bones.RightArm.Upper);
            var grip = Vector3.Lerp(shoulder + new Vector3(0.10f, 0.42f, -0.05f), shoulder + new Vector3(-0.13f, -0.12f, 0.66f), down);
            pose.Hold(bones.RightArm, bones.RightGrip, grip, direction,
                Vector3.Transform(Vector3.UnitY, Quaternion.CreateFromYawPitchRoll(0, -1.9f * (1 - down), 0)), new(1, -0.5f, 0.1f));
            // The left hand waits before the chest and meets the gun 0.56 along the barrel from
            // the grip. As that point is worked out from the moving grip, the hand arrives just
            // when the gun is level.
            pose.Hold(bones.LeftArm, bones.LeftGrip,
                Vector3.Lerp(pose.Chest + new Vector3(-0.34f, -0.10f, 0.36f), grip + direction * 0.56f + new Vector3(0, 0.06f, 0), down),
                direction + new Vector3(0.45f, 0.1f, 0), new(-1, 0.35f, 0), new(-0.6f, -1, 0.1f));
            pose.Fingers(75, 50);
        });
        Add("Pistol_Draw", 0.4f, false, (pose, time) =>
        {
            // The pistol comes out of the holster at the right hip.
            float up = Rise(time, 0.1f, 0.85f);
            pose.Shift(0, -0.05f, -0.02f).Turn(bones.Body, 2, 8).Turn(bones.Spine, 6 - 2 * up, 4).Face(bones.Head, 6 * (1 - up));
            // Sets the finished hold first. The next lines read the right grip from it as the goal
            // and then move only the right arm, so the left hand waits in its final place.
            pose.Stand(0.03f).HoldPistol(0.20f, 20);
            var grip = Vector3.Lerp(pose.Place(bones.Body) + new Vector3(0.44f, 0.06f, 0.04f), pose.Place(bones.RightGrip), up);
            pose.Hold(bones.RightArm, bones.RightGrip, grip, new(0, -0.9f * (1 - up) - 0.3f * up, 0.3f + 0.7f * up),
                new(0, 0.3f + up, 0.9f * (1 - up)), new(1, -0.4f, -0.5f));
        });
        Add("Rifle_Reload", 1.8f, false, (pose, time) =>
        {
            // The gun tilts towards the chest; the left hand takes the magazine to the belt and brings a new one.
            float tilt = Bump(time, 0.03f, 0.2f, 0.82f, 0.97f), belt = Bump(time, 0.22f, 0.40f, 0.46f, 0.64f),
                slap = Bump(time, 0.64f, 0.68f, 0.68f, 0.74f);
            // The phases interlock: the gun stays tilted from 0.2 to 0.82, the left hand is away
            // at the belt and back between 0.22 and 0.64, and the slap starts at 0.64, when the
            // new magazine arrives.
            pose.Shift(0, -0.07f, -0.02f);
            pose.Sideways(4 + 3 * tilt, 20 * tilt).Stand(0.04f);
            // Repeats in radians the angles that HoldRifle gets in degrees below: -0.28 is about
            // -16 degrees and -0.25 about -14. If they drift apart, the hand misses the magazine.
            var direction = Vector3.Transform(Vector3.UnitZ, Quaternion.CreateFromYawPitchRoll(-0.25f * tilt, -0.28f * tilt, 0));
            pose.HoldRifle(0.08f * tilt - 0.02f * slap, -16 * tilt - 3 * slap, -14 * tilt);
            // Where HoldRifle has just put the left hand. It has to be read before Hold moves that
            // arm.
            var support = pose.Place(bones.LeftGrip);
            var magazine = pose.Place(bones.RightGrip) + direction * 0.36f + new Vector3(0, -0.16f, 0);
            // The inner blend goes from the magazine to the belt, the outer one from the support
            // to that point. With tilt at 0 the hand is on the gun whatever belt says, so the clip
            // starts and ends in the normal hold.
            var at = Vector3.Lerp(support, Vector3.Lerp(magazine, pose.Place(bones.Body) + new Vector3(-0.34f, 0.08f, 0.26f), belt), tilt);
            pose.Hold(bones.LeftArm, bones.LeftGrip, at, Vector3.Lerp(direction + new Vector3(0.45f, 0.1f, 0), new(0.3f, -0.7f * belt, 0.6f), tilt),
                new(-1, 0.35f, 0), new(-0.8f, -0.8f, -0.2f));
        });
        Add("Pistol_Reload", 1.4f, false, (pose, time) =>
        {
            // The same plan as for the rifle: near is full from 0.2 to 0.8 and so covers the whole
            // trip to the belt, from 0.2 to 0.62.
            float near = Bump(time, 0.03f, 0.2f, 0.8f, 0.97f), belt = Bump(time, 0.2f, 0.38f, 0.44f, 0.62f);
            pose.Shift(0, -0.05f, -0.02f).Turn(bones.Body, 2, 8).Turn(bones.Spine, 4, 4).Face(bones.Head, 22 * near);
            pose.Stand(0.03f).HoldPistol(0.30f * near, -8 * near);
            var grip = pose.Place(bones.RightGrip);
            var at = Vector3.Lerp(pose.Place(bones.LeftGrip),
                Vector3.Lerp(grip + new Vector3(-0.02f, -0.20f, -0.02f), pose.Place(bones.Body) + new Vector3(-0.34f, 0.08f, 0.24f), belt), near);
            pose.Hold(bones.LeftArm, bones.LeftGrip, at, Vector3.Lerp(new(0.7f, 0, 1), new(0.6f, 0.5f - belt, 0.4f), near), new(-0.3f, 1, 0.2f),
                new(-1, -0.8f, -0.2f));
        });
    }

    private void Fight()
    {
        // Side is 1 for a blow with the right fist and -1 for the left; it mirrors the turns and
        // the X offsets. Each round of the loop has its own variable, so the two lambdas do not
        // share one.
        foreach (int side in new[] { 1, -1 })
            Add(side > 0 ? "Melee_0" : "Melee_1", 0.45f, false, (pose, time) =>
            {
                // The hips turn first, then the chest, and the fist flies last.
                float back = Bump(time, 0, 0.18f, 0.2f, 0.42f), hips = Bump(time, 0.15f, 0.36f, 0.5f, 1), hit = Bump(time, 0.2f, 0.44f, 0.5f, 1);
                // The body first turns 14 degrees one way to wind up, then up to 22 the other way.
                // The hips peak at 0.36 of the clip and the fist at 0.44.
                pose.Shift(0, -0.08f - 0.03f * hips, 0.10f * hips - 0.04f * back).Turn(bones.Body, 4 + 5 * hips, side * (14 * back - 22 * hips))
                    .Turn(bones.Spine, 4 + 6 * hit, side * (16 * back - 24 * hit)).Face(bones.Head, 2, 0, 0);
                pose.Stand(0.06f, 0.16f * side).Fingers(85, 85);
                var chest = pose.Chest;
                Punch(side > 0 ? bones.RightArm : bones.LeftArm, side > 0 ? bones.RightGrip : bones.LeftGrip, side, back, hit);
                // The other arm gets neither draw nor strike, which leaves it in the guard.
                Punch(side > 0 ? bones.LeftArm : bones.RightArm, side > 0 ? bones.LeftGrip : bones.RightGrip, -side, 0, 0);

                // Blends guard and drawn back fist by draw, then that point and the target by
                // strike. At strike = 1 the draw no longer counts: the fist is 1.05 in front of
                // the chest and nearly in the middle.
                void Punch(Limb arm, Joint grip, int x, float draw, float strike)
                {
                    var guard = chest + new Vector3(0.22f * x, 0.22f, 0.42f);
                    var at = Vector3.Lerp(Vector3.Lerp(guard, chest + new Vector3(0.46f * x, 0.16f, 0.10f), draw),
                        chest + new Vector3(0.02f * x, 0.42f, 1.05f), strike);
                    pose.Hold(arm, grip, at, Vector3.Lerp(new(-0.2f * x, 0.5f, 0.8f), Vector3.UnitZ, strike),
                        Vector3.Lerp(Vector3.UnitY, new(-x, 0.3f, 0), strike), new(x, -0.9f + 0.6f * strike, -0.3f));
                }
            });
        Add("Throw_Ready", 1.6f, true, (pose, time) => Throw(pose, 1, 0, 0.01f * Wave(time)));
        // Starts with back at 1 and forward at 0, which is the pose of Throw_Ready, so the throw
        // can follow it without a jump. Both end at 0, with the hand at rest before the chest.
        Add("Throw", 0.6f, false, (pose, time) => Throw(pose, 1 - Rise(time, 0.05f, 0.35f), Bump(time, 0.02f, 0.36f, 0.5f, 1), 0));
    }

    /// <summary>
    /// Back is how far the arm is drawn, forward how far the throw has gone. They may overlap, as
    /// in the first third of the throw.
    /// </summary>
    private void Throw(PersonPose pose, float back, float forward, float breath)
    {
        pose.Shift(0, -0.06f + breath, -0.09f * back + 0.12f * forward).Turn(bones.Body, 10 * forward - 6 * back, 30 * back - 20 * forward)
            .Turn(bones.Spine, 14 * forward - 8 * back, 22 * back - 20 * forward, 6 * back).Face(bones.Head, 0);
        pose.Stand(0.06f, 0.20f).Fingers(70 - 60 * forward, 10);
        var chest = pose.Chest;
        var rest = chest + new Vector3(0.36f, 0.0f, 0.34f);
        // Forward counts only as far as the arm has left the drawn position. At back = 1 the
        // factor is 0, at back = 0 it is forward itself.
        var at = Vector3.Lerp(Vector3.Lerp(rest, chest + new Vector3(0.46f, 0.86f, -0.42f), back), chest + new Vector3(0.02f, 0.40f, 0.98f),
            forward * (1 - back));
        // The hand goes through a high point, not straight past the ear.
        at.Y += 0.5f * back * (1 - back) + 0.35f * forward * (1 - forward);
        pose.Hold(bones.RightArm, bones.RightGrip, at, new(0, 1 - forward, 0.3f + forward), new(0, forward, -1 + forward),
            new(1, 0.2f - 0.6f * (1 - back), -0.3f));
        // The left arm depends on back alone: it points ahead while the right one is drawn and
        // sinks to the side during the throw.
        var balance = Vector3.Lerp(chest + new Vector3(-0.46f, -0.30f, 0.20f), chest + new Vector3(-0.22f, 0.44f, 0.80f), back);
        pose.Hold(bones.LeftArm, bones.LeftGrip, balance, Vector3.Lerp(new(0, -0.6f, 0.6f), new(-0.1f, 0.2f, 1), back),
            Vector3.Lerp(Vector3.UnitZ, Vector3.UnitY, back), new(-1, -0.6f, -0.4f));
    }

    private void Suffer()
    {
        Add("Wound", 0.35f, false, (pose, time) =>
        {
            float hit = Bump(time, 0, 0.2f, 0.25f, 1);
            pose.Shift(0, -0.06f - 0.04f * hit, -0.07f * hit);
            pose.Sideways(4 - 22 * hit, 16 * hit).Stand(0.05f).HoldRifle(0.08f + 0.05f * hit, 24 - 8 * hit, -8);
        });
        // Time is held at 0, so that hands and knees stay where they are. Only the effort moves,
        // which makes the body heave a little.
        Add("Down", 1.6f, true, (pose, time) => Crawl(pose, 0, 0.5f * Wave(time), 0.2f));
        Add("Crawl", 0.9f, true, (pose, time) => Crawl(pose, time, 1, 0.4f));
        Add("Revive", 1.8f, true, (pose, time) => Kneel(pose, time));
        Add("Heal", 1.4f, true, (pose, time) =>
        {
            // Winds a bandage around the left forearm.
            float breath = Wave(time);
            pose.Shift(0, -0.05f, 0).Turn(bones.Body, 0, 6).Turn(bones.Spine, 8 + breath, 4).Turn(bones.Head, 18, -10);
            pose.Stand(0.03f).Fingers(60, 25).Blink(time, 1.4f, 0.8f);
            var chest = pose.Chest;
            var forearm = chest + new Vector3(-0.10f, -0.04f, 0.46f);
            pose.Hold(bones.LeftArm, bones.LeftGrip, forearm, new(0.9f, 0.05f, 0.35f), new(0, 1, -0.2f), new(-1, -0.8f, -0.2f));
            // Height and depth are a quarter turn apart, so the right hand runs in a circle of
            // radius 0.11 around the forearm, twice in a loop.
            pose.Hold(bones.RightArm, bones.RightGrip, forearm + new Vector3(-0.14f, 0.11f * Wave(2 * time), 0.02f + 0.11f * Wave(2 * time + 0.25f)),
                new(-0.9f, 0, 0.3f), Vector3.UnitY, new(1, -0.7f, -0.2f));
        });
        Add("Dead", 0.95f, false, (pose, time) =>
        {
            // The knees give way, then the body falls flat on its back, arms out.
            float fall = Rise(time, 0.12f, 0.78f) + 0.02f * Bump(time, 0.74f, 0.84f, 0.84f, 1), sag = Bump(time, 0, 0.3f, 0.38f, 0.8f);
            // The sag leads and is gone by 0.8. The small bump lifts fall to about 1.02 at 0.84,
            // so the body lands slightly too deep and settles back to exactly 1 at the end.
            pose.Shift(0, -1.42f * fall - 0.14f * sag, -0.35f * fall).Turn(bones.Body, -88 * fall, -6 * fall).Turn(bones.Waist, 6 * sag)
                .Turn(bones.Spine, 12 * sag, -5 * fall).Turn(bones.Head, 12 * sag - 6 * fall, -26 * fall);
            pose.Turn(bones.Eyelids, PersonHead.LidsOpen * fall);
            // Read after the body has turned. The goals of the lying legs take only Z from the
            // hips; side and height are fixed, so the feet come to rest just above the ground
            // however the trunk lies.
            var hips = pose.Place(bones.Body);
            pose.Reach(bones.RightLeg, Vector3.Lerp(new(0.25f, 0.18f, -0.1f), new(0.36f, 0.16f, hips.Z + 1.40f), fall), new(0.5f, 1, 0.4f))
                .Face(bones.RightLeg.End, -66 * fall, 24 * fall);
            pose.Reach(bones.LeftLeg, Vector3.Lerp(new(-0.25f, 0.18f, 0.1f), new(-0.30f, 0.16f, hips.Z + 1.15f), fall), new(-0.4f, 1, 0.4f))
                .Face(bones.LeftLeg.End, -56 * fall, -24 * fall);
            var chest = pose.Chest;
            // The thing in the right hand comes to lie flat beside the body.
            pose.Hold(bones.RightArm, bones.RightGrip, Vector3.Lerp(chest + new Vector3(0.4f, 0.1f, 0.6f), new(1.15f, 0.10f, chest.Z - 0.45f), fall),
                Vector3.Lerp(Vector3.UnitZ, new(1, 0, -0.4f), fall), Vector3.Lerp(Vector3.UnitY, new(-0.4f, 0.1f, -1), fall), new(0.3f, 0.4f, 1));
            pose.Reach(bones.LeftArm, Vector3.Lerp(chest + new Vector3(-0.3f, 0.1f, 0.6f), new(-1.10f, 0.12f, chest.Z + 0.05f), fall),
                new(-0.3f, 0.4f, 1)).Face(bones.LeftArm.End, 0, 0, -90 * fall);
        });
    }

    private void Crawl(PersonPose pose, float time, float effort, float stride)
    {
        // The body drags itself forward on hands and knees.
        float sway = Wave(time);
        // Body, waist and spine bend forward by 82 degrees together. The head takes back 62, so
        // that the face looks ahead and not into the ground.
        pose.Shift(0, -0.86f + 0.02f * effort * Wave(2 * time), -0.25f).Turn(bones.Body, 70 + effort, -5 * sway).Turn(bones.Waist, 8, -5 * sway)
            .Turn(bones.Spine, 4 + effort).Turn(bones.Head, -62, 4 * sway);
        // The left side runs half a cycle after the right one.
        foreach (var (arm, leg, side, phase) in new[] { (bones.RightArm, bones.RightLeg, 1, 0f), (bones.LeftArm, bones.LeftLeg, -1, 0.5f) })
        {
            // Hands and knees are off the ground while they move forward. A gun lies flat in the right hand.
            float reach = stride * Wave(time + phase + 0.25f), lift = Wave(time + phase);
            var hand = new Vector3(side * 0.42f, 0.16f + 0.16f * MathF.Max(0, -lift), 0.98f + reach);
            if (side < 0) pose.Reach(arm, hand, new(side, 0.3f, -0.5f)).Face(arm.End, -78);
            else pose.Hold(arm, bones.RightGrip, hand with { Z = hand.Z + 0.1f }, Vector3.UnitZ, new(1, 0.3f, 0), new(side, 0.3f, -0.5f));
            // Reach enters with the opposite sign, so a knee goes back while the hand on its side
            // goes forward. The lifts alternate too: the hand is up while lift is negative, the
            // knee while it is positive.
            pose.Reach(leg, new(side * 0.28f, 0.20f + 0.08f * MathF.Max(0, lift), -1.18f - 0.85f * reach), new(side * 0.15f, -1, 0.5f))
                .Face(leg.End, 75);
        }
    }

    /// <summary>Kneels on the left knee, both hands busy in front.</summary>
    private void Kneel(PersonPose pose, float time)
    {
        float work = Wave(time);
        // Sinks the body by 0.80 first, since the right foot, the left knee and both hands below
        // are placed to suit that height.
        pose.Shift(0, -0.80f, -0.10f).Turn(bones.Body, 10, 4).Turn(bones.Waist, 8).Turn(bones.Spine, 13 + work, 2 * work)
            .Turn(bones.Head, 14);
        pose.Foot(bones.RightLeg, 0.24f, 0.42f, 8);
        pose.Reach(bones.LeftLeg, new Vector3(-0.22f, 0.20f, -0.72f), new Vector3(-0.1f, -0.6f, 1)).Face(bones.LeftLeg.End, 66);
        pose.Fingers(20, 20);
        var chest = pose.Chest;
        // The hands work against each other: the signs of work differ and the phases 0.25 and 0.75
        // are half a cycle apart.
        pose.Reach(bones.RightArm, chest + new Vector3(0.12f, 0.05f * work - 0.52f, 0.62f + 0.05f * Wave(time + 0.25f)), new(1, -0.3f, -0.4f));
        pose.Reach(bones.LeftArm, chest + new Vector3(-0.14f, -0.05f * work - 0.52f, 0.62f + 0.05f * Wave(time + 0.75f)), new(-1, -0.3f, -0.4f));
    }

    private static void HangingArms(PersonPose pose, float lift)
    {
        var chest = pose.Chest;
        pose.Hold(pose.Bones.RightArm, pose.Bones.RightGrip, chest + new Vector3(0.56f, -0.60f + lift, 0.12f), new(0, -1, 0.18f),
            new(-0.35f, 0.1f, 1), new(0.4f, 0, -1));
        pose.Hold(pose.Bones.LeftArm, pose.Bones.LeftGrip, chest + new Vector3(-0.56f, -0.60f + lift, 0.08f), new(0, -1, 0.18f), new(0.35f, 0.1f, 1),
            new(-0.4f, 0, -1));
    }

    /// <summary>The fist swings from beside the hip to in front of the chest.</summary>
    private static void RunningArm(PersonPose pose, Limb arm, int side, float swing)
    {
        var chest = pose.Chest;
        // Maps a swing of -1 to 1 onto 0 to 1. Squaring it below keeps the fist low until late:
        // halfway the height is -0.30 + 0.085, and only at the end 0.04.
        float forward = (swing + 1) / 2;
        pose.Reach(arm, chest + new Vector3(side * (0.50f - 0.20f * forward), -0.30f + 0.34f * forward * forward, -0.20f + 0.66f * forward),
            new(side * 0.4f, -0.5f - 0.4f * forward, -1));
    }
}

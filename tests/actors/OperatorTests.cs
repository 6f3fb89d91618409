/*
 * Drives the gun, rocket and grenade operators of one unit through packets and frames. A test arms
 * the unit with Draw or Hold, which also wait until the item is ready, then sends the trigger's
 * messages and lets time pass with Wait. Some things happen by themselves between messages, such
 * as a gun's shots or a grenade's preparation; others, such as a rocket's shot, happen only when
 * the server's packet comes. Both kinds are checked through the operator's state and the bullets
 * and throwables in the battle.
 */
using static Vorrelund.Tests.BattleWire;
using static Vorrelund.Tests.FightWire;
using static Vorrelund.Tests.Wire;

namespace Vorrelund.Tests;

/// <summary>What a unit does with the item in its hand, between the server's messages.</summary>
public sealed class OperatorTests : IDisposable
{
    private readonly SmallBattle mSmall = new([1, 1]);

    private Battle Battle => mSmall.Battle;
    private Unit Me => mSmall.Units[0];
    private OperatorThrowable.ThrowState ThrowState => ((OperatorThrowable)Me.GetOperator()!).GetThrowState();

    public void Dispose() => mSmall.Dispose();

    private void Hear(params byte[][] packets) => mSmall.HearWhole(packets);
    /// <summary>
    /// Rounded up to whole frames, so at least the time asked for passes, and up to one frame more.
    /// </summary>
    private void Wait(float seconds, int rate = 60) => mSmall.Frames((int)MathF.Ceiling(seconds * rate), 1f / rate);

    private OperatorGun Draw(uint kind, uint ammo = 100)
    {
        Hear(Spawn(1, Gun(11, kind, ammo)), Pick(Mine, 1, 0, Weapon, 0, 0, false));
        Wait(1.5f);
        return (OperatorGun)Me.GetOperator()!;
    }

    private ThrowableData Hold(uint kind)
    {
        Hear(Spawn(1, Grenade(21, kind)), Pick(Mine, 1, 0, Storage, 0, 0), Packet(NetMessage.MSG_SWITCH_WEAPON, Mine, 21u));
        Wait(1);
        return ThrowableDataManager.Instance.GetData(kind)!;
    }

    /// <summary>
    /// The shots fired, less those that fit into three seconds, may differ by about one, since the
    /// first shot comes at once. With a recovery of 0.1 seconds 30 would fit, and 30 or 31 shots
    /// would pass.
    /// </summary>
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    public void AHeldTriggerFiresAsFastAtEveryFrameRate(int rate)
    {
        var gunner = Draw(Gadfly);
        Hear(Pull(Mine));
        Wait(3, rate);
        Assert.InRange(100 - gunner.GetGun().GetAmmo() - 3 / gunner.GetGun().GetData().mFireRecoveryTime, -0.5f, 1.1f);
        Assert.True(Battle.GetBullets().Count > 1, "bullets without an id fly side by side");

        Hear(Release(Mine));
        Wait(5);
        Assert.Empty(Battle.GetBullets());
        // With the trigger released, the spread has shrunk back to its smallest.
        Assert.Equal(gunner.GetDriftMin(), gunner.GetDrift());
    }

    [Fact]
    public void AShotgunFiresOnceForEachPullAndScattersWithinItsSpread()
    {
        var gunner = Draw(Ploughman, ammo: 2);
        var stats = gunner.GetGun().GetStats();
        Hear(Pull(Mine));
        mSmall.Frames(1);
        // The unit aims along X, so the arc cosine of X is the angle by which a pellet strays.
        float[] angles = [.. Battle.GetBullets().Select(bullet => float.RadiansToDegrees(MathF.Acos(bullet.GetDirection().X)))];
        Assert.Equal((int)stats.mShotSize, angles.Length);
        Assert.InRange(angles.Max(), 0.1f, stats.mDriftMin + 0.1f);
        Assert.Equal(stats.mDriftMin + stats.mFireDrift, gunner.GetDrift());
        Wait(2);
        // The trigger has been held for two seconds, and still only one of the two shells is gone.
        Assert.Equal(1u, gunner.GetGun().GetAmmo());

        // Not while reloading, and not when empty.
        Hear(Release(Mine), Packet(NetMessage.MSG_RELOAD, Mine), Pull(Mine));
        Wait(1);
        Assert.Equal(1u, gunner.GetGun().GetAmmo());
        // This sets the magazine to 0 while the trigger is still held, so the next frame could
        // fire if it were not empty.
        Hear(Packet(NetMessage.MSG_RELOADED, Mine, 0u, 0u));
        mSmall.Frames(1);
        Assert.Empty(Battle.GetBullets());
    }

    [Fact]
    public void ARocketWaitsForTheServerButNotForEver()
    {
        var gun = Draw(Haymaker).GetGun();
        // Pulling the trigger makes no rocket here; it appears with the server's shot.
        Hear(Pull(Mine));
        Wait(1);
        Assert.Empty(Battle.GetBullets());

        Hear(Shot(Mine, 31, 0), Shot(Mine, 32, 0));
        // Time to fly the whole range and a second more. The rocket stops at its range and waits
        // there for its explosion.
        Wait(gun.GetStats().mRange / gun.GetStats().mBulletSpeed + 1);
        Assert.InRange(Battle.GetBullet(31)!.GetPosition().X, gun.GetStats().mRange - 1, gun.GetStats().mRange);
        Hear(Packet(NetMessage.MSG_BULLET_EXPLODE, 31u, 9f, 0f, 0f));
        // The explosion is shown for about a second: still there after 0.9, gone after 1.1. Both
        // shots of the server have taken a round, which leaves 98.
        Wait(0.9f);
        Assert.Equal((Bullet.State.EXPLODE, 98u), (Battle.GetBullet(31)!.GetState(), gun.GetAmmo()));
        Wait(0.2f);
        Assert.Equal(32u, Assert.Single(Battle.GetBullets()).GetID());
        // Rocket 32 never hears of an explosion and is removed after a while all the same.
        Wait(4);
        Assert.Empty(Battle.GetBullets());
    }

    [Fact]
    public void AGrenadeLetGoEarlyIsThrownWhenItIsReady()
    {
        var grenade = Hold(Frag);
        // The release comes before the preparation is over. It is remembered, and the toss follows
        // when the time is up.
        Hear(Pull(Mine), Release(Mine));
        Wait(grenade.mThrowPrepareTime - 0.05f);
        Assert.Equal(OperatorThrowable.ThrowState.PREPARE, ThrowState);
        Wait(0.1f);
        Assert.Equal(OperatorThrowable.ThrowState.TOSS, ThrowState);

        // The server's throw uses up the grenade, so the hand is empty at once, but the fists take
        // over only when the throwing motion has ended.
        Hear(Throw(Mine, 41, 0));
        Assert.Equal((null, null), (Me.GetWeapon(), Battle.GetItem(21)));
        Wait(grenade.mThrowCompleteTime + 0.1f);
        Assert.IsType<OperatorMelee>(Me.GetOperator());
    }

    [Fact]
    public void AThrowThatIsBrokenOffCanBeginAgain()
    {
        Hold(Frag);
        Hear(Pull(Mine));
        // Without a release, the grenade stays prepared however long this wait is.
        Wait(2);
        Assert.Equal(OperatorThrowable.ThrowState.PREPARE, ThrowState);
        Hear(Release(Mine, interrupted: true));
        Assert.Equal(OperatorThrowable.ThrowState.HOLD, ThrowState);

        // Knocked down between his release and the server's throw.
        Hear(Pull(Mine), Release(Mine), Packet(NetMessage.MSG_UNIT_FALL, Mine, 1f, 5f));
        Assert.Equal((true, OperatorThrowable.ThrowState.HOLD), (Me.IsDown(), ThrowState));
    }

    /// <summary>
    /// Kept is how many seconds the grenade remains after its effect, which for the lasting kinds
    /// runs for the duration in its stats.
    /// </summary>
    [Theory]
    [InlineData(Frag, false, 1)]
    [InlineData(Flash, false, 1)]
    [InlineData(Incendiary, true, 1)]
    [InlineData(Smoke, true, 0)]
    public void EveryGrenadeEnds(uint kind, bool lasts, float kept)
    {
        float duration = Hold(kind).mStats[1];
        Hear(Throw(Mine, 41, 0), Packet(NetMessage.MSG_THROWABLE_EXPLODE, 41u, 30f, 0f, 0f));
        Wait((lasts ? duration : 0) + kept - 0.1f);
        // A second explosion must change nothing. The smoke still covers a point 3 from the first
        // place, and the end comes no later.
        Hear(Packet(NetMessage.MSG_THROWABLE_EXPLODE, 41u, 90f, 0f, 0f));
        Assert.Equal(kind == Smoke, (Battle.GetThrowable(41)! as SmokeGrenade)?.IsCovered(new Vector3(33, 0, 0)) == true);
        Assert.True(Battle.GetThrowable(41)!.IsAlive());
        Wait(0.2f);
        Assert.Empty(Battle.GetThrowables());
    }
}

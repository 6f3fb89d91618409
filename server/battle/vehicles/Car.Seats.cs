namespace Vorrelund.Server;

/// Who sits in a vehicle, and how he gets in and out.
internal sealed partial class Car
{
    private readonly Fighter?[] mSeats;

    public IReadOnlyList<Fighter?> Seats => mSeats;
    public Fighter? Driver => mSeats[Defines.VEHICLE_SEAT_DRIVER];
    private Fighter? FirstSeated => Array.Find(mSeats, fighter => fighter != null);

    /// A driver who has a skin for it brings that along, and it stays when he leaves.
    public void Mount(Fighter fighter, int seat)
    {
        if (IsWreck || seat >= mSeats.Length || mSeats[seat] != null || FirstSeated?.IsEnemyOf(fighter) == true) return;
        if (fighter.Hands.IsBlocked || !IsAtDoor(fighter, seat)) return;

        var skin = seat == Defines.VEHICLE_SEAT_DRIVER ? fighter.Kit.FindSkin(SkinApplicableType.SAT_VEHICLE, Data.mKind) : null;
        var news = new Frame(NetMessage.MSG_MOUNT_VEHICLE).U32(fighter.Unit).U32(Id).U16(seat).Flag(skin != null);
        if (skin != null) Skins.WriteStats(news, skin);
        mBattle.Tell(news);

        (mSeats[seat], fighter.Car, mSkin) = (fighter, this, skin ?? mSkin);
        fighter.Hands.Block();
        CalcMaxDurability();
        Carry(0);
    }

    /// A driver may get in through any door.
    private bool IsAtDoor(Fighter fighter, int seat) => (seat == Defines.VEHICLE_SEAT_DRIVER ? mShape.mMountPoints : [mShape.mMountPoints[seat]])
        .Any(door => fighter.CanReach(mStand.ToWorld(door.Ground), Defines.MOUNT_RANGE));

    /// Lets a fighter out who wants to leave. The faster the vehicle goes, the more that hurts.
    public void Leave(Fighter fighter)
    {
        float damage = ExcessSpeed * FightData.Rules.mJumping;
        mBattle.Tell(new Frame(NetMessage.MSG_UNMOUNT_VEHICLE).U32(fighter.Unit));
        Unseat(fighter);
        if (damage > 0) mBattle.Harm.Jump(fighter, damage);
    }

    /// Takes a fighter out without a message, where the games do the same by themselves. They put him at his door, whatever is there: that may
    /// need correcting.
    public void Unseat(Fighter fighter)
    {
        int seat = Array.IndexOf(mSeats, fighter);
        (mSeats[seat], fighter.Car, mSpared[fighter]) = (null, null, mBattle.Time + SpareTime);
        if (seat == Defines.VEHICLE_SEAT_DRIVER) mControls = Vehicle.Controls.None;
        CalcMaxDurability();

        var door = mShape.mUnmountPoints[seat].Ground;
        var exit = FindExit(door, fighter.Radius);
        fighter.Place(mStand.ToWorld(exit));
        if (exit != door) mBattle.Tell(fighter.WriteStatus(new Frame(NetMessage.MSG_UNIT_CHEAT_FIX).U32(fighter.Unit)));
    }

    /// Where somebody gets out, as seen from the vehicle: the free place around it that is nearest to the door, and not behind a wall or a shore.
    /// If it is walled in, its own middle: from there his body finds the way out.
    private Vector2 FindExit(Vector2 door, float radius)
    {
        var around = new Vector2(Math.Abs(door.X), mHalf.Y + Math.Abs(door.X) - mHalf.X);
        float[] steps = [-1, -0.5f, 0, 0.5f, 1];
        var ring = steps.SelectMany(x => steps.Select(y => new Vector2(x, y))).Where(point => Math.Abs(point.X) == 1 || Math.Abs(point.Y) == 1);
        return ring.Select(point => point * around).Prepend(door).OrderBy(point => point.To(door)).FirstOrDefault(IsFree);

        bool IsFree(Vector2 point)
        {
            var inside = mStand.ToWorld(Vector2.Clamp(point, -mHalf, mHalf) * 0.9f);
            var position = mStand.ToWorld(point);
            return Feel(inside, position) == null
                && Enumerable.Range(0, 8).All(i => Feel(position, position + Flat.Direction(i * 45) * radius) == null);
        }
    }

    /// Moves those who sit in it along with it.
    private void Carry(float way)
    {
        for (int seat = 0; seat < mSeats.Length; seat++)
        {
            mSeats[seat]?.Place(mStand.ToWorld(mShape.mSeats[seat].Ground));
            if (mBattle.IsRunning) mSeats[seat]?.Score.Travelled += way;
        }
    }
}

namespace Vorrelund.Server;

// Who sits in a vehicle, and how he gets in and out.
internal sealed partial class ServerVehicle
{
    private readonly ServerUnit?[] mSeats;

    public IReadOnlyList<ServerUnit?> Seats => mSeats;
    public ServerUnit? Driver => mSeats[Defines.VEHICLE_SEAT_DRIVER];
    private ServerUnit? FirstSeated => Array.Find(mSeats, unit => unit != null);

    /// <summary>
    /// Lets a unit in who wants this seat. If a comrade was faster, he gets the free one whose door is nearest: he could not see that yet.
    /// A driver who has a skin for the vehicle brings that along, and it stays when he leaves.
    /// </summary>
    public void Mount(ServerUnit unit, int seat)
    {
        if (IsWreck || seat >= mSeats.Length || FirstSeated?.IsEnemyOf(unit) == true || unit.Operators.IsBlocked) return;
        if (mSeats[seat] != null) seat = FindFreeSeat(unit.Ground);
        if (seat < 0 || !IsAtDoor(unit, seat)) return;

        var skin = seat == Defines.VEHICLE_SEAT_DRIVER ? unit.Inventory.FindSkin(SkinApplicableType.SAT_VEHICLE, Data.mKind) : null;
        var packet = new ServerPacket(NetMessage.MSG_MOUNT_VEHICLE).U32(unit.UnitId).U32(Id).U16(seat).Flag(skin != null);
        if (skin != null) Skins.WriteStats(packet, skin);
        mBattle.Broadcast(packet);

        (mSeats[seat], unit.Vehicle, mSkin) = (unit, this, skin ?? mSkin);
        unit.Operators.Block();
        CalcMaxDurability();
        Carry(0);
    }

    /// <summary>-1 if all are taken.</summary>
    private int FindFreeSeat(Vector2 position) => Enumerable.Range(0, mSeats.Length).Where(seat => mSeats[seat] == null)
        .OrderBy(seat => mPlacement.ToWorld(mShape.mMountPoints[seat].Ground).To(position)).FirstOrDefault(-1);

    /// <summary>A driver may get in through any door.</summary>
    private bool IsAtDoor(ServerUnit unit, int seat) => (seat == Defines.VEHICLE_SEAT_DRIVER ? mShape.mMountPoints : [mShape.mMountPoints[seat]])
        .Any(door => unit.CanReach(mPlacement.ToWorld(door.Ground), Defines.MOUNT_RANGE));

    /// <summary>Lets a unit out who wants to leave. The faster the vehicle goes, the more that hurts.</summary>
    public void Leave(ServerUnit unit)
    {
        float damage = ExcessSpeed * FightData.Rules.mJumping;
        mBattle.Broadcast(new ServerPacket(NetMessage.MSG_UNMOUNT_VEHICLE).U32(unit.UnitId));
        Unseat(unit);
        if (damage > 0) mBattle.DamageSystem.Jump(unit, damage);
    }

    /// <summary>
    /// Takes a unit out without a message, where the clients do the same by themselves. They put him at his door, whatever is there: that may
    /// need correcting.
    /// </summary>
    public void Unseat(ServerUnit unit)
    {
        int seat = Array.IndexOf(mSeats, unit);
        (mSeats[seat], unit.Vehicle, mSpared[unit]) = (null, null, mBattle.Time + SpareTime);
        if (seat == Defines.VEHICLE_SEAT_DRIVER) mControls = Vehicle.Controls.None;
        CalcMaxDurability();

        var door = mShape.mUnmountPoints[seat].Ground;
        var exit = FindExit(door, unit.Radius);
        unit.Teleport(mPlacement.ToWorld(exit));
        if (exit != door) mBattle.Broadcast(unit.WriteStatus(new ServerPacket(NetMessage.MSG_UNIT_CHEAT_FIX).U32(unit.UnitId)));
    }

    /// <summary>
    /// Where somebody gets out, as seen from the vehicle: the free place around it that is nearest to the door, and not behind a wall or a shore.
    /// If it is walled in, its own middle: from there his body finds the way out.
    /// </summary>
    private Vector2 FindExit(Vector2 door, float radius)
    {
        var around = new Vector2(Math.Abs(door.X), mHalf.Y + Math.Abs(door.X) - mHalf.X);
        float[] steps = [-1, -0.5f, 0, 0.5f, 1];
        var ring = steps.SelectMany(x => steps.Select(y => new Vector2(x, y))).Where(point => Math.Abs(point.X) == 1 || Math.Abs(point.Y) == 1);
        return ring.Select(point => point * around).Prepend(door).OrderBy(point => point.To(door)).FirstOrDefault(IsFree);

        bool IsFree(Vector2 point)
        {
            var inside = mPlacement.ToWorld(Vector2.Clamp(point, -mHalf, mHalf) * 0.9f);
            var position = mPlacement.ToWorld(point);
            return Feel(inside, position) == null
                && Enumerable.Range(0, 8).All(i => Feel(position, position + Flat.Direction(i * 45) * radius) == null);
        }
    }

    /// <summary>Moves those who sit in it along with it.</summary>
    private void Carry(float way)
    {
        for (int seat = 0; seat < mSeats.Length; seat++)
        {
            mSeats[seat]?.Teleport(mPlacement.ToWorld(mShape.mSeats[seat].Ground));
            if (mBattle.IsRunning) mSeats[seat]?.Score.Travelled += way;
        }
    }
}

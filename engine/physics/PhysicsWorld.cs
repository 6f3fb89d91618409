using System.Numerics;
using System.Runtime.InteropServices;

namespace Vorrelund.Engine;

/// <summary>A rectangle of cells, borders included.</summary>
internal readonly record struct Cells(int FromX, int FromZ, int ToX, int ToZ)
{
    // Neither holds a cell.
    public static readonly Cells None = new(0, 0, -1, -1), Everywhere = new(0, 0, -1, 0);
}

/// <summary>
/// The colliders of a game stand in a square grid over the ground. The grid wraps around, so the world has no border;
/// what is longer than the grid, such as the ground itself, stands in a list of its own.
/// </summary>
internal sealed class PhysicsWorld : IDisposable
{
    private const int Side = 128;
    private const float CellLength = 8, LongestRay = 4000;
    private const float LongestCharacterStep = 0.04f;         // in seconds; more at once and a crowd would push itself into walls

    private readonly List<Collider>?[] mCells = new List<Collider>?[Side * Side];
    private readonly List<Collider> mHuge = [], mFound = [];
    private readonly List<Hit> mHits = [];
    private readonly uint[] mStops = new uint[32];
    private readonly CharacterControllers mCharacterControllers;
    private RigidBodies? mRigidBodies;
    private int mQuery;

    public PhysicsWorld() => mCharacterControllers = new CharacterControllers(this);

    /// <summary>Colliders whose nodes have moved since the last query.</summary>
    public readonly List<Collider> Moved = [];

    public CharacterControllers CharacterControllers => mCharacterControllers;

    /// <summary>Made when the first rigid body appears.</summary>
    public RigidBodies RigidBodies => mRigidBodies ??= new RigidBodies(this);

    public void Dispose() => mRigidBodies?.Dispose();

    /// <summary>Drops the results of the last queries: one collider among them would keep its whole scene in memory.</summary>
    public void ForgetAnswers()
    {
        mFound.Clear();
        mHits.Clear();
    }

    /// <summary>Moves the rigid bodies. In fixed steps, or they would bounce differently on each machine.</summary>
    public void StepRigidBodies(float dt)
    {
        if (mRigidBodies == null) return;
        mRigidBodies.Sanitize();
        Refresh();
        mRigidBodies.Step(dt);
    }

    /// <summary>
    /// Moves the upright bodies by the time of the frame. In fixed steps they would jerk whenever a frame has one step more or less.
    /// </summary>
    public void StepCharacters(float dt)
    {
        int parts = (int)MathF.Ceiling(dt / LongestCharacterStep);
        for (int i = 0; i < parts; i++)
        {
            Refresh();
            mCharacterControllers.Step(dt / parts);
        }
    }

    // ---------- layers

    public void Blocks(uint layers, uint others)
    {
        for (int i = 0; i < mStops.Length; i++)
        {
            if ((layers >> i & 1) != 0) mStops[i] |= others;
            if ((others >> i & 1) != 0) mStops[i] |= layers;
        }
    }

    /// <summary>The layers that stop a body of this layer.</summary>
    public uint Stops(uint layer) => mStops[BitOperations.TrailingZeroCount(layer) & 31];

    // ---------- queries

    public ReadOnlySpan<Hit> Cast(Vector3 from, Vector3 direction, float length, uint layers)
    {
        Refresh();
        mHits.Clear();
        mQuery++;
        length = MathF.Min(length, LongestRay);
        if (direction == default || !float.IsFinite(from.LengthSquared() + direction.LengthSquared() + length)) return default;

        // From cell to cell along the ray.
        int x = CellOf(from.X), z = CellOf(from.Z), stepX = direction.X < 0 ? -1 : 1, stepZ = direction.Z < 0 ? -1 : 1;
        float perX = CellLength / MathF.Abs(direction.X), nextX = Border(x, stepX, from.X, direction.X);
        float perZ = CellLength / MathF.Abs(direction.Z), nextZ = Border(z, stepZ, from.Z, direction.Z);
        Test(mHuge);
        Test(At(x, z));
        for (int most = 2 + (int)(2 * length / CellLength); most > 0 && MathF.Min(nextX, nextZ) <= length; most--)
        {
            if (nextX < nextZ) { x += stepX; nextX += perX; }
            else { z += stepZ; nextZ += perZ; }
            Test(At(x, z));
        }
        if (mHits.Count > 1) mHits.Sort((a, b) => a.Distance.CompareTo(b.Distance));
        return CollectionsMarshal.AsSpan(mHits);

        static float Border(int cell, int step, float from, float direction)
            => direction == 0 ? float.PositiveInfinity : ((cell + (step > 0 ? 1 : 0)) * CellLength - from) / direction;

        void Test(List<Collider>? colliders)
        {
            if (colliders == null) return;
            foreach (var collider in colliders)
                if (IsNew(collider, layers) && collider.Cast(from, direction, length, out var hit)) mHits.Add(hit);
        }
    }

    public ReadOnlySpan<Collider> At(Vector3 point, uint layers)
    {
        Refresh();
        var found = Around(point, 0, layers);
        for (int i = found.Count - 1; i >= 0; i--)
            if (!found[i].Shape.Contains(point)) found.RemoveAt(i);
        return CollectionsMarshal.AsSpan(found);
    }

    /// <summary>Every collider whose cells lie within a distance over the ground. The list holds until the next query.</summary>
    public List<Collider> Around(Vector3 point, float distance, uint layers)
    {
        mFound.Clear();
        mQuery++;
        Take(mHuge);
        var cells = CellsOf(point, new Vector2(distance));
        // No more than once around the grid.
        for (int z = cells.FromZ; z <= cells.ToZ && z < cells.FromZ + Side; z++)
            for (int x = cells.FromX; x <= cells.ToX && x < cells.FromX + Side; x++) Take(At(x, z));
        return mFound;

        void Take(List<Collider>? colliders)
        {
            if (colliders == null) return;
            foreach (var collider in colliders)
                if (IsNew(collider, layers)) mFound.Add(collider);
        }
    }

    private bool IsNew(Collider collider, uint layers)
    {
        if ((collider.Layer & layers) == 0 || collider.LastQuery == mQuery) return false;
        collider.LastQuery = mQuery;
        return true;
    }

    // ---------- the grid

    public void Refresh()
    {
        if (Moved.Count == 0) return;
        for (int i = 0; i < Moved.Count; i++) Moved[i].Refresh();
        Moved.Clear();
    }

    public void Settle(Collider collider)
    {
        var cells = CellsOf(collider.Shape.Center, collider.Shape.GroundHalf);
        if (cells.ToX - cells.FromX >= Side || cells.ToZ - cells.FromZ >= Side) cells = Cells.Everywhere;
        if (cells == collider.Cells) return;
        Leave(collider);
        collider.Cells = cells;
        if (cells == Cells.Everywhere) mHuge.Add(collider);
        for (int z = cells.FromZ; z <= cells.ToZ; z++)
            for (int x = cells.FromX; x <= cells.ToX; x++) (mCells[Index(x, z)] ??= []).Add(collider);
    }

    public void Leave(Collider collider)
    {
        var cells = collider.Cells;
        collider.Cells = Cells.None;
        if (cells == Cells.Everywhere) mHuge.Remove(collider);
        for (int z = cells.FromZ; z <= cells.ToZ; z++)
            for (int x = cells.FromX; x <= cells.ToX; x++) At(x, z)!.Remove(collider);
    }

    private static int CellOf(float at) => (int)Math.Clamp(MathF.Floor(at / CellLength), -1e6f, 1e6f);
    private static int Index(int x, int z) => (x & Side - 1) + (z & Side - 1) * Side;
    private List<Collider>? At(int x, int z) => mCells[Index(x, z)];

    private static Cells CellsOf(Vector3 at, Vector2 half)
        => new(CellOf(at.X - half.X), CellOf(at.Z - half.Y), CellOf(at.X + half.X), CellOf(at.Z + half.Y));
}

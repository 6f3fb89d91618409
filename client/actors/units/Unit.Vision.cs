namespace Vorrelund;

// What a unit sees and who sees it.
public partial class Unit
{
    private readonly HashSet<Shelter> mShelters = [];
    private bool mVisible = true, mUnderScreen;
    private double mInViewUntil;

    private bool mOverseeing;
    private float mOverseeCheckDelta, mOverseeCoolDownDelta;

    /// <summary>True when it may oversee again.</summary>
    private bool mOverseeCoolDown = true;

    // ---------- for the local player

    public bool IsVisible() => mVisible;
    public bool IsHierarchyVisible() => mVisible && !IsMounted();

    public void SetVisible(bool visible)
    {
        if (visible == mVisible) return;
        mVisible = visible;
        mVisual.HandleVisibilityChanged();
    }

    /// <summary>
    /// Notes whether the player's team sees it now, and says whether to show it: at the border of their view it would blink, so it stays for a moment.
    /// </summary>
    public bool StaysInView(bool seen)
    {
        const double Moment = 0.2;
        if (seen) mInViewUntil = Game.Time + Moment;
        return Game.Time < mInViewUntil;
    }

    // ---------- roofs and smoke

    public IReadOnlySet<Shelter> GetShelters() => mShelters;
    public void HandleEnterShelter(Shelter shelter) => mShelters.Add(shelter);
    public void HandleLeaveShelter(Shelter shelter) => mShelters.Remove(shelter);

    /// <summary>True if the unit is under all of these roofs.</summary>
    public bool UnderSameShelters(IReadOnlySet<Shelter> shelters) => shelters.IsSubsetOf(mShelters);

    /// <summary>True if the unit is in smoke.</summary>
    public bool UnderScreens() => mUnderScreen;

    public void UpdateUnderScreen(List<SmokeGrenade> smokeGrenades)
    {
        mUnderScreen = false;
        foreach (var smoke in smokeGrenades) mUnderScreen |= smoke.IsCovered(mPosition);
    }

    // ---------- doors

    public List<Doorway> GetDoorwaysNearby(float range)
        => [.. mBattle.GetDoorways().Values.Where(doorway => doorway.IsAlive() && IsWithin(doorway.GetPosition(), range))];

    // ---------- looking around

    /// <summary>The direction in which the unit looks; in a vehicle that of the vehicle.</summary>
    public Vector3 GetVisionForward() => mMount?.GetVisual().GetForward() ?? mVisual.GetEntity().GetForward();

    /// <summary>True if the other unit sees this one.</summary>
    public bool IsInfrontOf(Unit other, bool ignoreRange)
    {
        var way = mVisual.GetPosition() - other.mVisual.GetPosition();
        if (!ignoreRange && way.LengthSquared() > Defines.EnemyVisibleRange * Defines.EnemyVisibleRange) return false;
        float halfAngle = Defines.EnemyVisibleAngle / 2 * MathF.PI / 180;
        return Vector3.Dot(Flat(way), Flat(other.GetVisionForward())) >= MathF.Cos(halfAngle);

        static Vector3 Flat(Vector3 direction) => (direction with { Y = 0 }).Normalized;
    }

    public bool IsEnemyInTeamVision(Unit enemy)
    {
        if (mOverseeing || enemy.IsInfrontOf(this, Defines.IgnoreVisibleRangeWhenCheckFromSelf)) return true;
        var units = mBattle.GetUnits();
        for (int i = 0; i < units.Count; i++)
            if (IsTeammate(units[i]) && units[i].IsAlive() && enemy.IsInfrontOf(units[i], false)) return true;
        return false;
    }

    // ---------- overseeing: for a short time it sees all enemies

    public bool IsOverseeing() => mOverseeing;
    public bool IsOverseeCoolDown() => mOverseeCoolDown;

    public bool IsOverseeBlocked()
        => !mOverseeCoolDown || mOverseeing || IsMounted() || IsDown() || IsDead() || IsSniping() || IsReviving() || mShelters.Count > 0;

    public bool Oversee()
    {
        if (IsOverseeBlocked()) return false;
        (mOverseeing, mOverseeCheckDelta) = (true, 0);
        LocalController?.HandleBeginOversee();
        return true;
    }

    public bool StopOversee()
    {
        if (!mOverseeing) return false;
        mOverseeing = false;
        (mOverseeCoolDown, mOverseeCoolDownDelta) = (false, 0);
        LocalController?.HandleStopOversee();
        return true;
    }

    private void UpdateOversee(float deltaTime)
    {
        if (mOverseeing)
        {
            mOverseeCheckDelta += deltaTime;
            if (mOverseeCheckDelta > Defines.OVERSEE_TIME) StopOversee();
        }
        if (mOverseeCoolDown) return;
        mOverseeCoolDownDelta += deltaTime;
        mOverseeCoolDown = mOverseeCoolDownDelta > Defines.OVERSEE_CD;
        if (mOverseeCoolDown) Gamepad?.HandleOverseerModeCoolDown();
    }
}

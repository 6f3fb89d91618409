namespace Vorrelund;

// Finds who is under which roof, and decides what the player sees.
public abstract partial class Battle
{
    /// <summary>Roofs are looked for this far above the ground, so that a unit at the lower edge of one counts as under it.</summary>
    private static readonly Vector3 sProbe = new(0, 0.1f, 0);

    private readonly List<Shelter> mSheltersHere = [], mSheltersBefore = [];
    private readonly List<SmokeGrenade> mSmokeGrenades = [];

    // ---------- roofs

    /// <summary>The shelters that cover a place.</summary>
    public HashSet<Shelter> GetShelters(Vector3 position)
    {
        FindShelters(position);
        return [.. mSheltersHere];
    }

    private void FindShelters(Vector3 position)
    {
        mSheltersHere.Clear();
        foreach (var collider in Physics.At(position + sProbe, CollideLayer.CL_SHELTER))
            if (collider.Owner is Shelter shelter && !mSheltersHere.Contains(shelter)) mSheltersHere.Add(shelter);
    }

    private void UpdateUnitTakeShelter(Unit unit)
    {
        FindShelters(unit.GetPosition());
        mSheltersBefore.Clear();
        mSheltersBefore.AddRange(unit.GetShelters());
        foreach (var shelter in mSheltersBefore)
            if (!mSheltersHere.Contains(shelter)) unit.HandleLeaveShelter(shelter);
        foreach (var shelter in mSheltersHere) unit.HandleEnterShelter(shelter);
    }

    // ---------- what the player sees: as much as the unit that he watches

    public Unit? GetWatchedUnit() => GetLocalPlayer()?.GetSpectate() ?? GetLocalUnit();

    private void UpdateVisibility()
    {
        mSmokeGrenades.Clear();
        foreach (var throwable in mThrowables)
            if (throwable is SmokeGrenade smoke) mSmokeGrenades.Add(smoke);
        foreach (var unit in mUnits) unit.UpdateUnderScreen(mSmokeGrenades);

        if (GetWatchedUnit() is not { } watched) return;
        foreach (var shelter in mShelters)
            if (shelter is Room room) room.SetEntered(watched.GetShelters().Contains(room));
        foreach (var unit in mUnits) unit.SetVisible(watched.IsFriendly(unit) || DecideEnemyVisibility(watched, unit));
        foreach (var loot in mLoots) loot.SetVisible(DecideLootVisibility(watched, loot));
    }

    private static bool DecideEnemyVisibility(Unit self, Unit enemy)
        => enemy.StaysInView(self.IsEnemyInTeamVision(enemy)) && !enemy.UnderScreens() && self.UnderSameShelters(enemy.GetShelters());

    private static bool DecideLootVisibility(Unit self, Loot loot)
        => Vector3.DistanceSquared(self.GetPosition(), loot.GetPosition()) <= Defines.LOOT_VISIBLE_RANGE * Defines.LOOT_VISIBLE_RANGE
            && self.UnderSameShelters(loot.GetShelters());
}

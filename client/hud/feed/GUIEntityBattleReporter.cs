namespace Vorrelund;

/// A window that puts the events of a battle into words. The feed and the centre notices use the same sentences, and differ in what they show.
public abstract class GUIEntityBattleReporter : GUIEntity
{
    private const uint ZoneSteady = 10005, ZoneShrinks = 10006, AirDropComes = 18005, Died = 10181;
    private const uint PoisonDown = 10174, PoisonKill = 10004, FallDown = 10175, FallKill = 10036, WeaponDown = 10176, WeaponKill = 10003;
    private const uint DriverDown = 10177, DriverKill = 10034, RunawayDown = 10178, RunawayKill = 10035;
    private const uint DestroyerDown = 10266, DestroyerKill = 10267, BlastDown = 10179, BlastKill = 10037;

    /// To the feed, then to the notices, as far as they are open.
    public static void Tell(Action<GUIEntityBattleReporter> report)
    {
        if (GUISystem.Instance.GetEntity<GUIEntityBattleMessage>() is { } feed) report(feed);
        if (GUISystem.Instance.GetEntity<GUIEntityBattleNotify>() is { } notices) report(notices);
    }

    /// Of a unit that has just been knocked down or killed: one of the two is reported.
    public static void Tell(Unit victim, Action<GUIEntityBattleReporter> down, Action<GUIEntityBattleReporter> kill)
        => Tell(victim.IsDead() ? kill : down);

    /// What concerns everybody.
    protected abstract void Announce(string text);

    /// Somebody was knocked down or killed. The attacker is null if nobody did it.
    protected abstract void Report(string text, Unit victim, Unit? attacker);

    /// For marked-up text.
    protected virtual string GetName(Unit unit) => Utility.GetEscapedName(unit);

    // ---------- the zone and supplies

    public void HandleSafeZoneSteady(float steadyTime) => Announce(Utility.GetText(ZoneSteady, MathF.Round(steadyTime)));
    public void HandleSafeZoneShrink() => Announce(Utility.GetText(ZoneShrinks));
    public void HandleAirDropBegin(float dropTime) => Announce(Utility.GetText(AirDropComes, MathF.Round(dropTime)));

    // ---------- by nobody's hand

    public void HandleUnitDie(Unit victim) => Mishap(Died, victim);
    public void HandlePoisonDownUnit(Unit victim) => Mishap(PoisonDown, victim);
    public void HandlePoisonKillUnit(Unit victim) => Mishap(PoisonKill, victim);
    public void HandleFallDownUnit(Unit victim) => Mishap(FallDown, victim);
    public void HandleFallKillUnit(Unit victim) => Mishap(FallKill, victim);

    private void Mishap(uint text, Unit victim, string cause = "") => Report(Utility.GetText(text, [.. Mention(victim), cause]), victim, null);

    // ---------- by weapons

    public void HandleMeleeDownUnit(Unit attacker, uint kind, uint skin, Unit victim) => Attack(WeaponDown, attacker, Melee(kind, skin), victim);
    public void HandleMeleeKillUnit(Unit attacker, uint kind, uint skin, Unit victim) => Attack(WeaponKill, attacker, Melee(kind, skin), victim);
    public void HandleBulletDownUnit(Unit attacker, uint kind, uint skin, Unit victim) => Attack(WeaponDown, attacker, Gun(kind, skin), victim);
    public void HandleBulletKillUnit(Unit attacker, uint kind, uint skin, Unit victim) => Attack(WeaponKill, attacker, Gun(kind, skin), victim);
    public void HandleThrowableExplosionDownUnit(Throwable throwable, Unit victim) => Attack(WeaponDown, throwable, victim);
    public void HandleThrowableExplosionKillUnit(Throwable throwable, Unit victim) => Attack(WeaponKill, throwable, victim);
    public void HandleThrowableIncendiaryDownUnit(Throwable throwable, Unit victim) => Attack(WeaponDown, throwable, victim);
    public void HandleThrowableIncendiaryKillUnit(Throwable throwable, Unit victim) => Attack(WeaponKill, throwable, victim);

    private void Attack(uint text, Throwable throwable, Unit victim)
        => Attack(text, throwable.GetThrower(), Named(SkinApplicableType.SAT_THROWABLE, throwable.GetData().mKind, throwable.GetSkin()), victim);

    private void Attack(uint text, Unit attacker, string weapon, Unit victim)
        => Report(Utility.GetText(text, [.. Mention(attacker), weapon, .. Mention(victim)]), victim, attacker);

    // ---------- by vehicles

    public void HandleVehicleDownUnit(Vehicle vehicle, Unit victim) => RunOver(DriverDown, RunawayDown, vehicle, victim);
    public void HandleVehicleKillUnit(Vehicle vehicle, Unit victim) => RunOver(DriverKill, RunawayKill, vehicle, victim);

    private void RunOver(uint driven, uint runaway, Vehicle vehicle, Unit victim)
    {
        if (vehicle.GetDriver() is { } driver) Attack(driven, driver, Named(vehicle), victim);
        else Mishap(runaway, victim, Named(vehicle));
    }

    // ---------- names

    /// The colour and the name.
    private string[] Mention(Unit unit) => [Utility.GetHexColor(Utility.GetFactionColor(unit)), GetName(unit)];

    private static string Melee(uint kind, uint skin) => Named(SkinApplicableType.SAT_MELEE, kind, SkinDataManager.Instance.GetData(skin));
    private static string Gun(uint kind, uint skin) => Named(SkinApplicableType.SAT_GUN, kind, SkinDataManager.Instance.GetData(skin));
    private static string Named(Vehicle vehicle) => Named(SkinApplicableType.SAT_VEHICLE, vehicle.GetData().mKind, vehicle.GetSkinData());

    private static string Named(SkinApplicableType type, uint kind, SkinData? skin)
        => Utility.GetSkinAppliedName(Utility.GetSkinAppliedName(type, kind, skin));
}

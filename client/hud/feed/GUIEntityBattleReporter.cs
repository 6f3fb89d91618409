namespace Vorrelund;

/// <summary>
/// A window that puts the events of a battle into words. The feed and the centre notices use the same sentences, and differ in what they show.
/// </summary>
public abstract class GUIEntityBattleReporter : GUIEntity
{
    private const uint TextZoneSteady = 10005, TextZoneShrinks = 10006, TextAirDropComes = 18005, TextDied = 10181, TextWentDown = 909106,
        Left = 19369;
    private const uint TextPoisonDown = 10174, TextPoisonKill = 10004, TextFallDown = 10175, TextFallKill = 10036, TextWeaponDown = 10176,
        TextWeaponKill = 10003;
    private const uint TextDriverDown = 10177, TextDriverKill = 10034, TextRunawayDown = 10178, TextRunawayKill = 10035;
    private const uint TextDestroyerDown = 10266, TextDestroyerKill = 10267, TextBlastDown = 10179, TextBlastKill = 10037;

    /// <summary>Reports an event to the feed and then to the notices, as far as they are open.</summary>
    public static void Show(Action<GUIEntityBattleReporter> report)
    {
        if (GUISystem.Instance.GetEntity<GUIEntityBattleMessage>() is { } feed) report(feed);
        if (GUISystem.Instance.GetEntity<GUIEntityBattleNotify>() is { } notices) report(notices);
    }

    /// <summary>Reports that a unit has just been knocked down or killed, whichever it is.</summary>
    public static void Show(Unit victim, Action<GUIEntityBattleReporter> down, Action<GUIEntityBattleReporter> kill)
        => Show(victim.IsDead() ? kill : down);

    /// <summary>Shows what concerns everybody.</summary>
    protected abstract void Announce(string text);

    /// <summary>Shows that somebody was knocked down or killed. The attacker is null if nobody did it.</summary>
    protected abstract void Report(string text, Unit victim, Unit? attacker);

    /// <summary>A unit's name for marked-up text. The subject is whom the sentence has named before; null at its beginning.</summary>
    protected virtual string GetName(Unit unit, Unit? subject) => Utility.GetEscapedName(unit);

    // ---------- the zone and supplies

    public void HandleSafeZoneSteady(float steadyTime) => Announce(Utility.GetText(TextZoneSteady, MathF.Round(steadyTime)));
    public void HandleSafeZoneShrink() => Announce(Utility.GetText(TextZoneShrinks));
    public void HandleAirDropBegin(float dropTime) => Announce(Utility.GetText(TextAirDropComes, MathF.Round(dropTime)));

    // ---------- by nobody's hand

    public void HandlePlayerLeave(Unit player) => Mishap(Left, player);
    public void HandleUnitDie(Unit victim) => Mishap(TextDied, victim);
    public void HandlePoisonDownUnit(Unit victim) => Mishap(TextPoisonDown, victim);
    public void HandlePoisonKillUnit(Unit victim) => Mishap(TextPoisonKill, victim);
    public void HandleFallDownUnit(Unit victim) => Mishap(TextFallDown, victim);
    public void HandleFallKillUnit(Unit victim) => Mishap(TextFallKill, victim);

    private void Mishap(uint text, Unit victim) => Report(Utility.GetText(text, Mention(victim)), victim, null);

    // ---------- by weapons and vehicles. Whether the victim is down or dead chooses the sentence

    /// <summary>A melee hit, a shot, a blast, a fire, or a vehicle that has run the victim over or has burst beside him.</summary>
    public void HandleAttack(Attack attack, Unit victim)
    {
        bool vehicle = attack.WeaponType == SkinApplicableType.SAT_VEHICLE, dead = victim.IsDead();
        if (attack.IsWreck) HandleVehicleExplosion(attack, victim);
        else if (attack.Attacker is { } attacker)
        {
            uint kill = vehicle ? TextDriverKill : TextWeaponKill, down = vehicle ? TextDriverDown : TextWeaponDown;
            uint text = dead ? kill : down;
            Report(Utility.GetText(text, [.. Mention(attacker), GetWeaponName(attack), .. Mention(victim, attacker)]), victim, attacker);
        }
        else if (vehicle)
            Report(Utility.GetText(dead ? TextRunawayKill : TextRunawayDown, [.. Mention(victim), GetWeaponName(attack)]), victim, null);
        else Mishap(dead ? TextDied : TextWentDown, victim);
    }

    /// <summary>The attack's weapon is the vehicle, its attacker whoever has destroyed it.</summary>
    private void HandleVehicleExplosion(Attack attack, Unit victim)
    {
        bool dead = victim.IsDead();
        object[] victimName = Mention(victim);
        string weapon = GetWeaponName(attack);
        string text;
        if (attack.Attacker is { } destroyer)
            text = Utility.GetText(dead ? TextDestroyerKill : TextDestroyerDown, [.. victimName, .. Mention(destroyer, victim), weapon]);
        else
            text = Utility.GetText(dead ? TextBlastKill : TextBlastDown, [.. victimName, weapon]);
        Report(text, victim, attack.Attacker);
    }

    /// <summary>A unit's colour and name, which the texts take together.</summary>
    private object[] Mention(Unit unit, Unit? subject = null) => [Utility.GetHexColor(Utility.GetFactionColor(unit)), GetName(unit, subject)];

    private static string GetWeaponName(Attack attack)
        => Utility.GetSkinAppliedName(Utility.GetSkinAppliedName(attack.WeaponType, attack.WeaponKind, attack.Skin));
}

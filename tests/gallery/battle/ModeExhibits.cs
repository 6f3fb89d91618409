/*
 * Shows three battle modes, each by overriding the mode, map and number of fighters and then
 * setting the scene in Begin. Deathmatch and wave speak to the battle through packets, while the
 * tutorial sets its step directly. WaveExhibit also runs an endless script on a node of its own,
 * which OnStopped destroys.
 */
namespace Vorrelund.Gallery;

/// <summary>Two teams, some of whom have died.</summary>
public class BattleDeathmatchExhibit : BattleExhibit
{
    protected override BattleMode Mode => BattleMode.BM_DEATHMATCH;
    protected override uint Map => Quarry;
    protected override uint Fighters => 12;

    protected override void Begin(Battle battle)
    {
        // The numbers are offsets from FirstUnit and must stay below Fighters.
        foreach (uint number in (uint[])[4, 7, 9, 10]) Say(new NetPacket(NetMessage.MSG_UNIT_DIE).Push(FirstUnit + number));
    }
}

/// <summary>Thirty creatures of all kinds close in on four units, strike, and are shot at.</summary>
public class WaveExhibit : BattleExhibit
{
    private const uint FirstCreature = 9000, Creatures = 30, Rifle = 7;

    private Node? mScript;

    public WaveExhibit() => At = new Vector3(2, 0, 56);

    protected override BattleMode Mode => BattleMode.BM_ZOMBIE;
    protected override uint Map => Millpond;
    protected override uint Fighters => 4;

    protected override void Begin(Battle battle)
    {
        Say(new NetPacket(NetMessage.MSG_ZOMBIE_WAVE_COUNTDOWN).Push((ushort)4));
        for (uint i = 0; i < Creatures; i++)
        {
            // The first match wins, so zero needs its own case ahead of the remainders. The thirty
            // split into one of number 4, three of 3 (9, 18, 27), seven of 2 and nineteen of 1.
            uint number = i switch
            {
                0 => 4,
                _ when i % 9 == 0 => 3,
                _ when i % 4 == 0 => 2,
                _ => 1,
            };
            var kind = CreatureDataManager.Instance.GetData(number)!;
            // Sets the creatures on a spiral, each 137.5 degrees on from the last and one step
            // further out, from 20 to 49.
            var position = At + MathHelper.Heading(i * 137.5f) * (20 + i);
            var spawn = new NetPacket(NetMessage.MSG_CREATURE_SPAWN).Push(FirstCreature + i).Push(kind.mKind).Push(kind.mMaxHealth);
            Say(spawn.Push(position.X).Push(position.Y).Push(position.Z).Push(1f).Push(0f).Push(0f).Push(0f).Push(FirstUnit + i % Fighters));
        }
        mScript = new Node("Script", Node);
        mScript.Run(Fight(battle));
    }

    protected override void OnStopped() => mScript?.Destroy();

    /// <summary>Only the first few shots hurt, so that the crowd stays.</summary>
    private static IEnumerable<float> Fight(Battle battle)
    {
        for (uint turn = 0; ; turn++)
        {
            // The wait comes before any continue. Behind them, a run of dead creatures would loop
            // without ever giving control back.
            yield return 0.2f;
            // Seven shares no factor with thirty, so thirty turns reach each creature once: 0, 7,
            // 14, 21, 28, 5 and so on.
            uint creature = FirstCreature + turn * 7 % Creatures;
            if (battle.GetCreature(creature)?.IsAlive() != true) continue;
            Say(new NetPacket(NetMessage.MSG_CREATURE_MELEE).Push(creature));
            // Turns 0 to 30 may still hit, so the first creature can be struck twice. Later turns
            // only let creatures strike.
            if (turn > Creatures) continue;
            var hit = new NetPacket(NetMessage.MSG_BULLET_HIT_CREATURE).Push(FirstUnit).Push(0L).Push(0u).Push(Rifle).Push(0L).Push(creature);
            Say(hit.Push(0f).Push(2.4f).Push(0.5f).Push(turn % 5 == 0 ? 1u : 0u).Push(turn % 10 == 9 ? 60f : 24f));
        }
    }
}

/// <summary>The first task of the tutorial, with the arrows to the door.</summary>
public class BattleTutorialExhibit : BattleExhibit
{
    public BattleTutorialExhibit() => At = BattleTutorial.DoorPosition - new Vector3(16, 0, 0);

    protected override BattleMode Mode => BattleMode.BM_TUTORIAL;
    protected override uint Map => TrainingGround;
    protected override uint Fighters => 1;

    /// <summary>
    /// The cast holds only because Mode asks for the tutorial.
    /// </summary>
    protected override void Begin(Battle battle) => ((BattleTutorial)battle).SetStep(BattleTutorial.Step.STEP_MOVE_TO_DOOR);
}

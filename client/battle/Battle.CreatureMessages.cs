namespace Vorrelund;

// Messages about creatures: where they go, and whom they strike. Hits on them are in Battle.HitMessages.cs.
public abstract partial class Battle
{
    private static GUIEntityCreatureNameBoard? CreatureBoards => GUISystem.Instance.GetEntity<GUIEntityCreatureNameBoard>();

    private void HandleCreatureSpawn(NetReader br)
    {
        uint id = br.U32();
        uint kind = br.U32();
        if (AddCreature(id, kind) is not { } creature)
        {
            br.Skip(sizeof(float) + Creature.PlacementSize + sizeof(uint));
            return;
        }
        creature.ReadStats(br);
        creature.ReadStatus(br, rotation: true);
        creature.Load();
        creature.GetVisual().Load();
        creature.SetTarget(GetUnit(br.U32()));
        CreatureBoards?.HandleCreatureSpawn(creature);
    }

    private void HandleCreatureExpire(NetReader br)
    {
        if (GetCreature(br.U32()) is not { } creature) return;
        RemoveCreature(creature.GetID());
        CreatureBoards?.HandleCreatureExpire(creature);
    }

    private void HandleCreaturesStatus(NetReader br)
    {
        for (int left = br.U16(); left > 0; left--)
        {
            var creature = ReadCreaturePosition(br);
            int corner = br.Int32();
            creature?.SetPathCorner(corner);
        }
    }

    private void HandleCreaturePath(NetReader br)
    {
        var creature = ReadCreaturePosition(br);
        var target = br.Vector3();
        creature?.SetPath(target);
    }

    private Creature? ReadCreaturePosition(NetReader br)
    {
        var creature = GetCreature(br.U32());
        if (creature == null) br.Skip(Creature.PositionSize);
        else creature.ReadStatus(br, rotation: false);
        return creature;
    }

    private void HandleCreatureTarget(NetReader br)
    {
        var creature = GetCreature(br.U32());
        var target = GetUnit(br.U32());
        creature?.SetTarget(target);
    }

    private void HandleCreatureMelee(NetReader br) => GetCreature(br.U32())?.Melee();

    /// <summary>Applies a creature's blow. The feed does not report it.</summary>
    private void HandleCreatureMeleeHitUnit(NetReader br)
    {
        var creature = GetCreature(br.U32());
        br.Skip(2 * sizeof(uint));
        var victim = GetUnit(br.U32());
        float health = br.Float();
        float damage = br.Float();
        float reduction = br.Float();
        if (victim == null) return;
        if (creature != null) victim.GetVisual().HandleHitByCreatureMelee(creature);
        victim.SetHealth(health);
        HandleUnitDamaged(null, victim, damage, victim.TakeDamage(damage, reduction, lockDeathState: false));
        NameBoard?.HandleCreatureMeleeHitUnit(victim, damage);
    }
}

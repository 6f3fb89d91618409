namespace Vorrelund;

/// <summary>The boards over creatures that are hurt: their health, and the numbers of what the player does to them.</summary>
public class GUIEntityCreatureNameBoard : GUIEntityBoards<GUIEntityCreatureNameBoard.Item>
{
    public void Setup(Battle battle)
    {
        foreach (var creature in battle.GetCreatures()) HandleCreatureSpawn(creature);
    }

    public void HandleCreatureSpawn(Creature creature) => Put(creature.GetID(), new Item(creature));
    public void HandleCreatureExpire(Creature creature) => Remove(creature.GetID());

    /// <summary>Shows the damage of a melee hit, an explosion, a fire or a vehicle.</summary>
    public void HandleHitCreature(Unit? attacker, Creature victim, float damage)
        => Pop(attacker, victim, damage, (Defines.ColorDamageNormal, CombatText.Style.Fall));

    public void HandleBulletHitCreature(Unit? attacker, uint gunKind, Creature victim, DamageFlags damageFlags, float damage)
        => Pop(attacker, victim, damage, CombatText.ForBullet(gunKind, damageFlags));

    private void Pop(Unit? attacker, Creature victim, float damage, (Color Color, CombatText.Style Style) look)
    {
        if (attacker != null && attacker == victim.GetBattle().GetLocalUnit())
            GetItem(victim.GetID())?.GetCombatText().Pop(damage.ToText("N0"), look.Color, look.Style);
    }

    public class Item : Board
    {
        private const float Offset = 100;

        private readonly Creature mCreature;
        private readonly Node mGroup;
        private readonly CombatTextManager mCombatText;

        public Item(Creature creature) : base("CreatureNameBoard")
        {
            mCreature = creature;
            mGroup = mWindow.Get("Group");
            mCombatText = new CombatTextManager(mWindow.Get("EffectGroup"));
            mHealthBar.Color = Defines.ColorHostile;
        }

        public CombatTextManager GetCombatText() => mCombatText;

        public override void Destroy()
        {
            mCombatText.Destroy();
            base.Destroy();
        }

        public override void Update(float deltaTime)
        {
            float health = mCreature.GetHealth();
            float maximum = mCreature.GetMaxHealth();
            Trail(health, maximum, deltaTime);
            Place(mCreature.GetVisual().GetPosition(), Offset);
            mGroup.Active = mCreature.IsAlive() && !MathHelper.Approximately(health, maximum);
            if (mGroup.Active) ShowHealth(health, maximum);
            mCombatText.Update(deltaTime);
        }
    }
}

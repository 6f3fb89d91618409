namespace Vorrelund.Server;

/// What differs between the kinds of battle: where and with what one starts, what happens meanwhile, what a death means, and who wins.
internal abstract class ServerMode(ServerBattle battle)
{
    public static ServerMode Make(ServerBattle battle) => battle.Rules.mMode switch
    {
        BattleMode.BM_STANDARD => new StandardMode(battle),
        BattleMode.BM_DEATHMATCH => new DeathmatchMode(battle),
        BattleMode.BM_ZOMBIE => new ZombieMode(battle),
        BattleMode.BM_TUTORIAL => new TutorialMode(battle),
        _ => new SurvivalMode(battle),
    };

    protected ServerBattle Battle => battle;

    // ---------- rules that the clients know, too

    public virtual bool KnocksDown => true;
    public virtual bool UsesAmmunition => true;
    public virtual bool LootExpires => false;
    public virtual bool AllowsDropping => true;

    /// Bots stand still and miss, poison does not kill, and nothing on the map breaks.
    public virtual bool IsHarmless => false;

    public virtual bool HasVehicles => true;

    /// Empty vehicles repair themselves, and wrecks are replaced.
    public virtual bool RenewsVehicles => true;

    /// The longest time that the battle takes, in seconds.
    public virtual float Duration => battle.Rules.mDuration / battle.Pace.mTempo;

    /// The kills or the waves that win; fewer at a faster pace.
    public int Goal => (int)MathF.Ceiling(battle.Rules.mGoal / battle.Pace.mTempo);

    /// Writes the end of MSG_PLAYERS_BATTLE_INFO.
    public virtual void WriteInfo(ServerPacket roster) { }

    // ---------- its course

    /// Puts everybody in one place, to wait while the clients load.
    public virtual void Welcome()
    {
        const float CampSize = 24;
        Place(battle.Units, battle.Random.Pick(battle.Map.Starts).mPosition.Ground, CampSize);
    }

    /// Called when everybody has loaded. Returns the seconds until they land.
    public virtual float Preload()
    {
        battle.Broadcast(new ServerPacket(NetMessage.MSG_BATTLE_PRELOADED));
        return 0;
    }

    /// Puts everybody at his start, with his kit.
    public abstract void Land();

    /// Lays out what is to be found.
    public virtual void Furnish() => battle.Loots.Scatter();

    /// A tick of the running battle.
    public virtual void Step(float seconds) { }

    /// A request that only this mode knows.
    public virtual void Answer(ServerPlayer player, Request request) => Log.Once($"{request.Message} has no answer in a battle of this mode");

    public abstract void HandleDeath(ServerUnit dead);
    public abstract bool IsDecided { get; }

    /// The rank that a unit would get if the battle ended now.
    public abstract int GetRank(ServerUnit unit);

    // These two are asked once his rank is known.
    public virtual bool HasWon(ServerUnit unit) => unit.Score.Rank == Defines.BATTLE_SCORE_WINNER_RANK;

    /// What his rewards are worked out from.
    public virtual (int Outlived, int Kills, float Damage) GetMerit(ServerUnit unit)
    {
        int outlived = battle.Units.Count(other => other.Score.Rank > unit.Score.Rank);
        return (outlived, unit.Score.Kills, unit.Score.Damage);
    }

    protected void Place(IEnumerable<ServerUnit> units, Vector2 middle, float distance)
    {
        foreach (var unit in units) unit.Teleport(battle.Field.FindPosition(middle, distance, battle.Random) ?? middle);
    }

    // ---------- what bots need to know

    /// Null in modes without poison.
    public virtual ServerSafeZone? Zone => null;

    /// Whether bots begin fights with one another, and look for them. They always answer fire.
    public virtual bool WantsFights => true;

    /// Whether bots follow the first of their team.
    public virtual bool KeepsTeamsTogether => true;

    /// Whether bots leave everybody alone who leaves them alone.
    public virtual bool IsCalm => false;
}

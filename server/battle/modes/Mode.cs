namespace Vorrelund.Server;

/// What differs between the kinds of battle: where and with what one starts, what happens meanwhile, what a death means, and who wins.
internal abstract class Mode(Battle battle)
{
    public static Mode Make(Battle battle) => battle.Rules.mMode switch
    {
        BattleMode.BM_STANDARD => new StandardMode(battle),
        BattleMode.BM_DEATHMATCH => new DeathmatchMode(battle),
        BattleMode.BM_ZOMBIE => new ZombieMode(battle),
        BattleMode.BM_TUTORIAL => new TutorialMode(battle),
        _ => new SurvivalMode(battle),
    };

    protected Battle Battle => battle;

    // ---------- rules that the games know, too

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
    public virtual void WriteInfo(Frame roster) { }

    // ---------- its course

    /// Puts everybody in one place, to wait while the games load.
    public virtual void Welcome()
    {
        const float CampSize = 24;
        Place(battle.Fighters, battle.Random.Pick(battle.Map.Starts).mPosition.Ground, CampSize);
    }

    /// Called when everybody has loaded. Returns the seconds until they land.
    public virtual float Preload()
    {
        battle.Tell(new Frame(NetMessage.MSG_BATTLE_PRELOADED));
        return 0;
    }

    /// Puts everybody at his start, with his kit.
    public abstract void Land();

    /// Lays out what is to be found.
    public virtual void Furnish() => battle.Loots.Scatter();

    /// A tick of the running battle.
    public virtual void Step(float seconds) { }

    /// A request that only this mode knows.
    public virtual void Answer(BattlePlayer player, Request request) => Log.Once($"{request.Message} has no answer in a battle of this mode");

    public abstract void HandleDeath(Fighter dead);
    public abstract bool IsDecided { get; }

    /// The rank that a fighter would get if the battle ended now.
    public abstract int GetRank(Fighter fighter);

    // These two are asked once his rank is known.
    public virtual bool HasWon(Fighter fighter) => fighter.Score.Rank == Defines.BATTLE_SCORE_WINNER_RANK;

    /// What his rewards are worked out from.
    public virtual (int Outlived, int Kills, float Damage) GetMerit(Fighter fighter)
    {
        int outlived = battle.Fighters.Count(other => other.Score.Rank > fighter.Score.Rank);
        return (outlived, fighter.Score.Kills, fighter.Score.Damage);
    }

    protected void Place(IEnumerable<Fighter> fighters, Vector2 middle, float distance)
    {
        foreach (var fighter in fighters) fighter.Place(battle.Field.FindPlace(middle, distance, battle.Random) ?? middle);
    }

    // ---------- what bots need to know

    /// Null in modes without poison.
    public virtual SafeZone? Zone => null;

    /// Whether bots begin fights with one another, and look for them. They always answer fire.
    public virtual bool WantsFights => true;

    /// Whether bots follow the first of their team.
    public virtual bool KeepsTeamsTogether => true;

    /// Whether bots leave everybody alone who leaves them alone.
    public virtual bool IsCalm => false;
}

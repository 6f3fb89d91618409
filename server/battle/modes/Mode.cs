namespace Vorrelund.Server;

/// What differs between the kinds of battle: where and with what one starts, what happens meanwhile, what a death means, and who wins.
internal abstract class Mode(Battle battle)
{
    public static Mode Make(Battle battle) => battle.Rules.mMode switch
    {
        BattleMode.BM_STANDARD => new StandardMode(battle),
        _ => new SurvivalMode(battle),
    };

    protected Battle Battle => battle;

    // ---------- rules that the games know, too

    public virtual bool KnocksDown => true;
    public virtual bool UsesAmmunition => true;
    public virtual bool LootExpires => false;
    public virtual bool AllowsDropping => true;

    public virtual bool HasVehicles => battle.Rules.mMode is not (BattleMode.BM_ZOMBIE or BattleMode.BM_TUTORIAL);

    /// Empty vehicles repair themselves, and wrecks are replaced.
    public virtual bool RenewsVehicles => true;

    /// In seconds, from the begin to the end at the latest.
    public virtual float Duration => battle.Rules.mDuration / battle.Pace.mTempo;

    /// The end of MSG_PLAYERS_BATTLE_INFO.
    public virtual void WriteInfo(Frame roster) { }

    // ---------- its course

    /// All wait together while the games load.
    public virtual void Welcome()
    {
        const float CampSize = 24;
        Place(battle.Fighters, battle.Random.Pick(battle.Map.Starts).mPosition.Ground, CampSize);
    }

    /// Everybody has loaded. Answers the seconds until they land.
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

    /// If it ended now.
    public abstract int GetRank(Fighter fighter);

    protected void Place(IEnumerable<Fighter> fighters, Vector2 middle, float distance)
    {
        foreach (var fighter in fighters) fighter.Place(battle.Field.FindPlace(middle, distance, battle.Random) ?? middle);
    }

    // ---------- what bots need to know

    /// Null in modes without poison.
    public virtual SafeZone? Zone => null;

    /// Whether bots begin fights with one another, and look for them. They always answer fire.
    public virtual bool WantsFights => true;

    /// Whether they leave everybody alone who leaves them alone.
    public virtual bool IsCalm => false;
}

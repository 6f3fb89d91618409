namespace Vorrelund;

/// One match as this client sees it: who and what is in it, where it stands, and what goes on. Its server's messages change it, the stage runs it.
public abstract partial class Battle(uint id, BattleInfo info)
{
    /// The phases of a battle, in their order. The server announces each.
    public enum State { PREPARING, PREPARED, PRELOADED, LOADED, RUNNING, ENDED, CLOSED }

    /// Seconds that the players have to load.
    public const float LoadingTime = 60;

    protected BattleVisual mVisual = new();

    private readonly MapData mMap = MapDataManager.Instance.GetData(info.mMap)!;      // nobody is let into a battle on an unknown map
    private State mState;
    private double mStateTimeStamp, mPreparedTimeStamp;
    private float mTime;

    public uint GetID() => id;
    public BattleInfo GetInfo() => info;
    public MapData GetMap() => mMap;

    // ---------- the rules of its mode

    /// Reloading takes ammunition out of the bag.
    public virtual bool IsAmmoConsumable() => true;

    /// Lethal damage knocks a unit down first.
    public virtual bool IsKnockdownEnabled() => true;

    /// The player is let in as soon as he has loaded, before the others are.
    public virtual bool NeedPreload() => false;

    // ---------- where it stands

    public State GetState() => mState;

    /// Seconds since the present state began.
    public float GetStateDelta() => (float)(Game.RealTime - mStateTimeStamp);

    /// Seconds that are left to load, since the players were made known to one another.
    public float GetLoadingTimeLeft() => LoadingTime - (mState == State.PREPARING ? 0 : (float)(Game.RealTime - mPreparedTimeStamp));

    /// Seconds since the match began.
    public float GetTime() => mTime;

    // ---------- called by the stage

    /// Called once, before anything else.
    public virtual void Setup() { }

    /// Starts to load the bundles of items, units, vehicles and creatures.
    public static void PrepareEntities()
    {
        AssetBundleManager.Instance.Load(AssetBundleNames.Item);
        AssetBundleManager.Instance.Load(AssetBundleNames.Unit);
        AssetBundleManager.Instance.Load(AssetBundleNames.Vehicle);
        AssetBundleManager.Instance.Load(AssetBundleNames.Creature);
    }

    public virtual void Destroy()
    {
        DestroyEntities();
        mEffects.Destroy();
        mVisual.Destroy();
    }

    public virtual void Update(float deltaTime)
    {
        if (mState == State.RUNNING) mTime += deltaTime;
        mVisual.Update(deltaTime);
        mEffects.Update();
        UpdateEntities(deltaTime);
    }

    protected virtual void HandleBegin() { }

    /// Called just before the scores become final.
    protected virtual void HandlePreEnd() { }

    /// Enters a state, in which the server has been for `stateDelta` seconds already.
    protected void SetState(State state, float stateDelta = 0)
    {
        mState = state;
        mStateTimeStamp = Game.RealTime - stateDelta;
    }
}

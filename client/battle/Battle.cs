namespace Vorrelund;

/// <summary>
/// One match as this client sees it: who and what is in it, where it stands, and what goes on. Its server's messages change it, the stage runs it.
/// </summary>
public abstract partial class Battle(uint id, BattleInfo info)
{
    /// <summary>The phases of a battle, in their order. The server announces each.</summary>
    public enum State { PREPARING, PREPARED, PRELOADED, LOADED, RUNNING, ENDED, CLOSED }

    /// <summary>Seconds that the players have to load.</summary>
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

    /// <summary>Reloading takes ammunition out of the bag.</summary>
    public virtual bool IsAmmoConsumable() => true;

    /// <summary>Lethal damage knocks a unit down first.</summary>
    public virtual bool IsKnockdownEnabled() => true;

    /// <summary>The player is let in as soon as he has loaded, before the others are.</summary>
    public virtual bool NeedPreload() => false;

    // ---------- where it stands

    public State GetState() => mState;

    /// <summary>Seconds since the present state began.</summary>
    public float GetStateDelta() => (float)(Game.RealTime - mStateTimeStamp);

    /// <summary>Seconds that are left to load, since the players were made known to one another.</summary>
    public float GetLoadingTimeLeft() => LoadingTime - (mState == State.PREPARING ? 0 : (float)(Game.RealTime - mPreparedTimeStamp));

    /// <summary>Seconds since the match began.</summary>
    public float GetTime() => mTime;

    // ---------- called by the stage

    /// <summary>Called once, before anything else.</summary>
    public virtual void Setup() { }

    /// <summary>Starts to load the bundles of items, units, vehicles and creatures.</summary>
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

    /// <summary>Called just before the scores become final.</summary>
    protected virtual void HandlePreEnd() { }

    /// <summary>Enters a state, in which the server has been for `stateDelta` seconds already.</summary>
    protected void SetState(State state, float stateDelta = 0)
    {
        mState = state;
        mStateTimeStamp = Game.RealTime - stateDelta;
    }
}

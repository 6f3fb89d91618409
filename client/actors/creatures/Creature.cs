namespace Vorrelund;

/// A monster, where its server says that it is.
public class Creature
{
    public enum DeathState { NONE, ALIVE, DEAD, EXPIRE }

    private readonly Battle mBattle;
    private readonly uint mID;
    private readonly CreatureData mData;
    private readonly CreatureVisual mVisual;
    private DeathState mDeathState = DeathState.ALIVE;
    private float mMaxHealth, mHealth;
    private Vector3 mPosition;
    private Quaternion mRotation = Quaternion.Identity;

    public Creature(Battle battle, uint id, CreatureData data)
    {
        (mBattle, mID, mData) = (battle, id, data);
        mVisual = new CreatureVisual(this);
    }

    public Battle GetBattle() => mBattle;
    public uint GetID() => mID;
    public CreatureData GetData() => mData;
    public CreatureVisual GetVisual() => mVisual;

    public DeathState GetDeathState() => mDeathState;
    public void SetDeathState(DeathState state) => mDeathState = state;
    public bool IsAlive() => mDeathState == DeathState.ALIVE;
    public float GetMaxHealth() => mMaxHealth;
    public float GetHealth() => mHealth;
    public void SetHealth(float health) => mHealth = health;
    public bool IsHostile(Unit unit) => true;
    public bool IsFriendly(Unit unit) => false;

    public Vector3 GetPosition() => mPosition;
    public Quaternion GetRotation() => mRotation;

    public void ReadStats(NetReader br) => mMaxHealth = mHealth = br.Float();

    public void ReadStatus(NetReader br, bool rotation)
    {
        if (br.Numbers(rotation ? 7u : 3) is not [var x, var y, var z, .. var turn]) return;
        mPosition = new Vector3(x, y, z);
        if (turn is [var w, var i, var j, var k]) mRotation = MathHelper.Turn(w, i, j, k);
    }

    public void Update(float deltaTime) => mVisual.Update(deltaTime);
    public void Destroy() => mVisual.Destroy();
}

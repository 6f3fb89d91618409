namespace Vorrelund;

/// <summary>Locks the aim on an enemy. A thumb gets the one whom the weapon's mode finds best; the mouse only one whom it points at.</summary>
public class AimAssist(OperatorPanel panel, AimAssist.Rating rate)
{
    /// <summary>AimHolding: the target is lost, and for a moment the stick does not turn the unit.</summary>
    public enum AimState { Aiming, AimHolding, Normal }

    /// <summary>Rates an enemy. The lowest rating becomes the target; null means that the enemy cannot be one.</summary>
    public delegate float? Rating(Unit enemy);

    private const float mAutoAimingFrequency = 0.1f, mAimEndMinTime = 0.5f;

    private readonly Unit mUnit = panel.GetUnit();
    private AimState mAimState = AimState.Normal;
    private float mAutoAimingDeltaTime, mAimStateDeltaTime;

    public AimState GetState() => mAimState;

    /// <summary>Where the target is; null without one.</summary>
    public Vector3? Target { get; private set; }

    public void Update(float deltaTime)
    {
        mAutoAimingDeltaTime += deltaTime;
        if (mAutoAimingDeltaTime <= mAutoAimingFrequency) return;
        FindTarget();
        if (Target != null) mAimState = AimState.Aiming;
        else if (mAimState == AimState.Aiming) (mAimState, mAimStateDeltaTime) = (AimState.AimHolding, 0);
        if (mAimState != AimState.AimHolding) return;
        mAimStateDeltaTime += deltaTime;
        if (mAimStateDeltaTime > mAimEndMinTime) mAimState = AimState.Normal;
    }

    public void FindTarget() => Target = !PlayerSettingManager.IsSettingEnabled(PlayerSettingManager.AutoAim) ? null : mUnit.GetBattle() switch
    {
        BattleZombie battle => FindCreature(battle),
        BattleSurvival battle => FindEnemy(battle),
        _ => null,
    };

    /// <summary>The yaw towards the target; without one the unit's own.</summary>
    public float GetTargetDirection() => Target is { } target ? MathHelper.Yaw(target - mUnit.GetPosition()) : mUnit.GetFaceDirection();

    private Vector3? FindCreature(Battle battle)
    {
        (Vector3? best, float nearest) = (null, Defines.AUTO_AIM_DISTANCE);
        foreach (var creature in battle.GetCreatures())
        {
            float distance = Vector3.Distance(creature.GetPosition(), mUnit.GetPosition());
            if (distance < nearest && creature.IsHostile(mUnit) && creature.IsAlive() && IsPointedAt(creature))
            {
                best = creature.GetPosition();
                nearest = distance;
            }
        }
        return best;
    }

    private Vector3? FindEnemy(Battle battle)
    {
        (Vector3? best, float lowest) = (null, float.MaxValue);
        foreach (var enemy in battle.GetUnits())
        {
            if (!enemy.IsHostile(mUnit) || enemy.IsDead() || enemy.UnderScreens()) continue;
            if (rate(enemy) is { } rating && rating < lowest && mUnit.UnderSameShelters(enemy.GetShelters()) && IsPointedAt(enemy))
            {
                best = enemy.GetPosition();
                lowest = rating;
            }
        }
        return best;
    }

    // A thumb need not point at its target.
    private bool IsPointedAt(Unit enemy) => !panel.IsMouseInUse() || PointedTarget.IsOn(enemy, Camera);
    private bool IsPointedAt(Creature creature) => !panel.IsMouseInUse() || PointedTarget.IsOn(creature, Camera);
    private Camera Camera => panel.GetController().GetCameraController()!.GetCamera();
}

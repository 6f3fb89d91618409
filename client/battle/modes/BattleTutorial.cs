using Panel = Vorrelund.GUIEntityBattleTutorial.Panel;

namespace Vorrelund;

/// <summary>
/// The first steps of a new player: through a door, to a gun, into the safe zone, and at an enemy. The game decides when a step is done.
/// </summary>
public class BattleTutorial(uint id, BattleInfo info) : BattleWithZone(id, info)
{
    public enum Step
    {
        STEP_WELCOME, STEP_MOVE_TO_DOOR, STEP_OPEN_DOOR, STEP_MOVE_TO_LOOT, STEP_LOOT, STEP_LOOT_END, STEP_SAFE_ZONE, STEP_SAFE_ZONE_END,
        STEP_ENEMY, STEP_CONGRATULATION, STEP_END,
    }

    public const uint DoorID = 39;
    public static readonly Vector3 DoorPosition = new(185.8f, 15, 212), LootPosition = new(198.8f, 15, 215.4f), SafePosition = new(202, 15, 250);

    private const float ReachDistance = 0.8f, WallHeight = 6;

    /// <summary>What the steps between the first and the last show, and where they lead.</summary>
    private static readonly Dictionary<Step, (Panel Panel, Vector3? Target)> sLessons = new()
    {
        [Step.STEP_MOVE_TO_DOOR] = (Panel.Move, DoorPosition),
        [Step.STEP_OPEN_DOOR] = (Panel.OpenDoor, null),
        [Step.STEP_MOVE_TO_LOOT] = (Panel.Move, LootPosition),
        [Step.STEP_LOOT] = (Panel.Loot, null),
        [Step.STEP_LOOT_END] = (Panel.LootEnd, null),
        [Step.STEP_SAFE_ZONE] = (Panel.SafeZone, SafePosition),
        [Step.STEP_SAFE_ZONE_END] = (Panel.SafeZoneEnd, null),
        [Step.STEP_ENEMY] = (Panel.Enemy, null),
        [Step.STEP_CONGRATULATION] = (Panel.Congratulation, null),
    };

    /// <summary>Invisible walls around the tutorial's ground.</summary>
    private static readonly (float X, float Z, float Width, float Depth)[] sWalls =
    [
        (169.2f, 223, 10.8f, 1), (170.3f, 200.8f, 31.5f, 1), (207.15f, 200.3f, 2.6f, 1), (183, 243.3f, 1, 40), (241.3f, 246, 1, 46.5f),
        (225.1f, 269, 31.5f, 1), (226.4f, 223, 28.5f, 1),
    ];

    private BattleVisualTutorial mVisualTutorial = null!;
    private Step mStep;

    public override bool IsAmmoConsumable() => false;
    protected override float LimitPoison(float damage, float health) => damage < health ? damage : Math.Max(0, health - 1);

    public override void Setup() => mVisual = mVisualTutorial = new BattleVisualTutorial(this);

    public override void SceneLoaded()
    {
        base.SceneLoaded();
        foreach (var (x, z, width, depth) in sWalls)
            new Node("TutorialBlock", Scene.World) { Position = new Vector3(x, GetMap().mHeight, z), Layer = CollideLayer.CL_BLOCK }
                .Add(Collider.Box(new Vector3(width, WallHeight, depth)));
    }

    public override void StageLoaded()
    {
        base.StageLoaded();
        mVisualTutorial.SetTarget(DoorPosition);
    }

    // ---------- the steps

    public Step GetStep() => mStep;

    /// <summary>Where the player is to go now, if anywhere.</summary>
    public Vector3? GetTarget() => sLessons.GetValueOrDefault(mStep).Target;

    public void SetStep(Step step)
    {
        mStep = step;
        if (GUISystem.Instance.GetEntity<GUIEntityBattleTutorial>() is not { } overlay) return;
        if (sLessons.TryGetValue(step, out var lesson))
        {
            if (lesson.Target is { } target) mVisualTutorial.SetTarget(target);
            else mVisualTutorial.HideTarget();
            overlay.SetPanel(lesson.Panel);
        }
        if (!LocalPlayer.Instance.GetPlayerInfo().mTutored) GUIEntityBattleTutorial.RequestTutorialMark(step);
    }

    private bool HasReached(Vector3 position) => GetLocalUnit() is { } unit && Vector3.Distance(unit.GetPosition(), position) < ReachDistance;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        AdvanceIf(mStep switch
        {
            Step.STEP_OPEN_DOOR => GetDoorway(DoorID)?.IsOpen() == true,
            Step.STEP_MOVE_TO_LOOT => HasReached(LootPosition),
            Step.STEP_LOOT => GetLoots().Count == 0,
            _ => false,
        });
    }

    public override void HandleUnitMoved(Unit unit)
    {
        base.HandleUnitMoved(unit);
        AdvanceIf(unit == GetLocalUnit() && mStep switch
        {
            Step.STEP_MOVE_TO_DOOR => GUISystem.Instance.GetEntity<GUIEntityGamepad>()?.GetDoorPanel().GetFocusedDoorway()?.GetID() == DoorID,
            Step.STEP_MOVE_TO_LOOT => HasReached(LootPosition),
            Step.STEP_SAFE_ZONE => HasReached(SafePosition),
            _ => false,
        });
    }

    protected override void HandleUnitKilled(Unit unit)
    {
        base.HandleUnitKilled(unit);
        AdvanceIf(mStep == Step.STEP_ENEMY && unit != GetLocalUnit());
    }

    private void AdvanceIf(bool done)
    {
        if (done) SetStep(mStep + 1);
    }
}

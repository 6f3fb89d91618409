namespace Vorrelund;

/// <summary>Shows the zone, a marker where the player is to go, and a row of arrows to it.</summary>
public class BattleVisualTutorial(BattleTutorial battle) : BattleVisualZone(battle)
{
    private const float ArrowSpacing = 2;

    private readonly BattleTutorial mBattleTutorial = battle;
    private readonly List<Node> mArrows = [];
    private Node? mTarget;

    public override void Load()
    {
        base.Load();
        mTarget = Utility.GetTemplate(AssetBundleNames.Effect, "VL_Effect_Tutorial_Target", Scene.World);
        HideTarget();
    }

    public void SetTarget(Vector3 position)
    {
        mTarget?.Position = position;
        mTarget?.Active = true;
    }

    public void HideTarget() => mTarget?.Active = false;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        var unit = mBattleTutorial.GetLocalUnit();
        var way = mTarget is { Active: true } && unit != null ? (mTarget.Position - unit.GetPosition()) with { Y = 0 } : default;
        int count = (int)(way.Length() / ArrowSpacing);
        while (mArrows.Count < count) mArrows.Add(Utility.GetTemplate(AssetBundleNames.Effect, "VL_Effect_Tutorial_Arrow", Scene.World));
        for (int i = 0; i < mArrows.Count; i++)
        {
            var arrow = mArrows[i];
            arrow.Active = i < count;
            if (!arrow.Active) continue;
            arrow.Position = mTarget!.Position - way.Normalized * (i + 1) * ArrowSpacing;
            arrow.Rotation = Quaternion.Towards(way.Normalized);
        }
    }

    public override void Destroy()
    {
        mTarget?.Destroy();
        mArrows.ForEach(arrow => arrow.Destroy());
        base.Destroy();
    }
}

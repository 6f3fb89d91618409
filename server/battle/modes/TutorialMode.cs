namespace Vorrelund.Server;

/// <summary>A new player's first steps. His client leads him, and tells when it needs the zone, the enemy and the end.</summary>
internal sealed class TutorialMode : ServerMode
{
    private const int EnemyTeam = 2;

    private readonly Sequence mCourse;
    private BattleTutorial.Step mStep;
    private ServerSafeZone? mZone;

    public TutorialMode(ServerBattle battle) : base(battle) => mCourse = new Sequence(Run());

    public override bool UsesAmmunition => false;
    public override bool HasVehicles => false;
    public override bool IsHarmless => true;

    /// <summary>Not before the lesson about loot is over: in that his client waits until nothing lies on the ground.</summary>
    public override bool AllowsDropping => mStep >= BattleTutorial.Step.STEP_LOOT_END;

    /// <summary>The tutorial's length does not follow the pace of battles.</summary>
    public override float Duration => Battle.Rules.mDuration;
    public override ServerSafeZone? Zone => mZone;

    private ServerUnit Pupil => Battle.Units[0];
    private Vector2 GetStart(int index) => Battle.Map.Starts[index].mPosition.Ground;

    public override void Welcome() => Land();

    public override void Land()
    {
        Pupil.Teleport(GetStart(0));
        Pupil.Face(BattleTutorial.DoorPosition.Ground);
    }

    public override void Furnish() => Battle.Loots.Lay(BattleTutorial.LootPosition.Ground, Battle.Items.MakeKit());

    public override void Answer(ServerPlayer player, Request request)
    {
        if (request.Message == NetMessage.MSG_TUTORIAL_STEP) mStep = (BattleTutorial.Step)Math.Max((int)mStep, request.U16());
        else base.Answer(player, request);
    }

    public override void Step(float seconds)
    {
        mCourse.Advance(seconds);
        mZone?.Step(seconds);
    }

    private IEnumerable<float> Run()
    {
        while (mStep < BattleTutorial.Step.STEP_SAFE_ZONE) yield return 0;
        var middle = BattleTutorial.SafePosition.Ground;
        mZone = new ServerSafeZone(
            Battle, new Circle(middle, 55), [new ServerSafeZone.Phase(SteadyTime: 3, ShrinkTime: 12, Radius: 20, Damage: 2, middle)]);

        while (mStep < BattleTutorial.Step.STEP_ENEMY) yield return 0;
        var enemy = Battle.AddBot(EnemyTeam, BotDataManager.Instance.GetDataList().Values.First());
        enemy.Teleport(FindPositionAhead() ?? GetStart(1));
        enemy.Inventory.Issue(Battle.Items.MakeKit());
        enemy.Appear();

        // The enemy always knows where the player is, so that the player never has to search for him.
        while (enemy.IsAlive)
        {
            enemy.Notice(Pupil);
            yield return 1;
        }
    }

    /// <summary>The player sees only who is in front of him.</summary>
    private Vector2? FindPositionAhead()
    {
        const float Distance = 12;
        foreach (float angle in (float[])[0, 25, -25, 45, -45])
        {
            var position = Battle.Field.FindPosition(Pupil.Ground + Flat.Direction(Pupil.Yaw + angle) * Distance, 1, Battle.Random);
            if (position is { } found && mZone!.Next.Contains(found) && Battle.Field.IsFree(Pupil.Ground, found)) return found;
        }
        return null;
    }

    public override void HandleDeath(ServerUnit dead) { }

    /// <summary>The player only dies by leaving.</summary>
    public override bool IsDecided => mStep >= BattleTutorial.Step.STEP_END || Pupil.IsDead || Battle.RunningTime >= Duration;
    public override int GetRank(ServerUnit unit) => unit == Pupil ? 1 : 2;

    /// <summary>Leaving it at once must not earn anything.</summary>
    public override (int Outlived, int Kills, float Damage) GetMerit(ServerUnit unit) => (0, unit.Score.Kills, unit.Score.Damage);
}

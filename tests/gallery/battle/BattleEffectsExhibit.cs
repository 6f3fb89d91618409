/*
 * Gives each effect a person of his own to play on, in two rows of four. The index ties them
 * together: person i in mPeople carries entry i of sEffects. Effects that last are spawned once in
 * OpenStage, while Update spawns the others every 0.3 seconds and has them destroyed after a set
 * time.
 */
namespace Vorrelund.Gallery;

/// <summary>What flies around people in battle: hits and shots again and again, auras all the time.</summary>
public class BattleEffectsExhibit : PeopleExhibit
{
    private const float Every = 0.3f;

    /// <summary>The effects, with the place and the direction of each as seen from the person.</summary>
    private static readonly (string Name, Vector3 Position, float Yaw, bool Lasts)[] sEffects =
    [
        ("VL_Effect_Bullet_Hit_Unit_Pistol_White", new(0.4f, 2.4f, 0.3f), 60, false),
        ("VL_Effect_Fire", new(0.3f, 2.4f, 1.7f), 0, false),
        ("VL_Effect_FireStorm", default, 0, false),
        ("VL_Effect_Incendiary_Grenade_Fuse", new(0.5f, 2.2f, 0.6f), 0, true),
        ("VL_Effect_SpeedUp", default, 0, true),
        ("VL_Effect_SpeedDown", default, 0, true),
        ("VL_Effect_Invincible", default, 0, true),
        ("VL_Effect_Recover", default, 0, true),
    ];

    private readonly List<UnitEntity> mPeople = [];
    private float mTime;

    protected override void OpenStage(Node stage)
    {
        Backdrop.AddEvening(stage);
        var rotation = Quaternion.FromAngles(35, 0, 0);
        new Node("Camera", stage) { Position = new Vector3(0, 1.5f, 0) - Vector3.Transform(Vector3.UnitZ, rotation) * 60, Rotation = rotation }
            .Add(new Camera { FieldOfView = 12 });
        for (int i = 0; i < sEffects.Length; i++)
        {
            var person = new UnitEntity();
            person.SetUnit(UnitDataManager.Instance.GetData(1), CharacterSkinDataManager.Instance.GetData(1), reset: true);
            // Columns lie at -7.5, -2.5, 2.5 and 7.5; the first four people stand in the back row.
            person.SetPosition(new Vector3(5 * (i % 4) - 7.5f, 0, i < 4 ? 2.5f : -3));
            person.SetRotation(Quaternion.FromAngles(0, 130, 0));
            person.Load();
            mPeople.Add(person);
            // Must follow the adding of the person, because Spawn looks him up by the same index.
            if (sEffects[i].Lasts) Spawn(i);
        }
    }

    private Node Spawn(int number)
    {
        var (name, position, yaw, _) = sEffects[number];
        var effect = Utility.GetTemplate(AssetBundleNames.Effect, name, null);
        // Place and yaw are relative to the person's entity, which becomes the parent below, so
        // they turn with him.
        effect.LocalPosition = position;
        effect.LocalRotation = Quaternion.FromAngles(0, yaw, 0);
        effect.Parent = mPeople[number].GetEntity();
        return effect;
    }

    protected override void Update(float dt)
    {
        // True when this frame crosses a multiple of 0.3, as from 0.28 to 0.31, where the quotient
        // goes from 0 to 1. A long frame that crosses several still spawns once.
        bool again = (int)(mTime / Every) != (int)((mTime + dt) / Every);
        mTime += dt;
        for (int i = 0; again && i < mPeople.Count; i++)
            if (!sEffects[i].Lasts) Spawn(i).DestroyAfter(Defines.BattleEffectDuration);
    }

    protected override void OnStopped() => mPeople.ForEach(person => person.Destroy());
}

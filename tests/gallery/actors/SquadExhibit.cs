/*
 * Shows a battle's poses by pairing each person with an action that is given him and the running
 * time. OpenStage fills the list through Add, and Update runs a person's action before his own
 * update, so that the pose and place of this frame are set by then. The actions keep no state of
 * their own: Run, Stand, Shoot and Crawl work out everything from the time. Subclasses change only
 * the camera.
 */
namespace Vorrelund.Gallery;

/// <summary>Twelve people as they are in battle: they run as fast as their tables say, aim, shoot, reload, crawl and lie.</summary>
public class SquadExhibit : PeopleExhibit
{
    private const string Rifle = "VL_Weapon_Rifle_Wayfarer", Shotgun = "VL_Weapon_Shotgun_Ploughman", Sniper = "VL_Weapon_SniperRifle_Heron",
        Pistol = "VL_Weapon_Pistol_Wren";

    private readonly List<(UnitEntity Person, Action<UnitEntity, float> Act)> mPeople = [];
    private float mTime;

    protected virtual float FieldOfView => 24;

    protected virtual void AddCamera(Node stage)
    {
        var rotation = Quaternion.FromAngles(24, 0, 0);
        // Moves with At while the people stay where they are, which is how another part of the
        // squad comes into the picture.
        new Node("Camera", stage) { Position = At + new Vector3(0, 1.4f, 0) - Vector3.Transform(Vector3.UnitZ, rotation) * 40, Rotation = rotation }
            .Add(new Camera { FieldOfView = FieldOfView });
    }

    protected override void OpenStage(Node stage)
    {
        Backdrop.AddEvening(stage);
        AddCamera(stage);

        // The four start a quarter of the circle apart and keep that distance as long as their
        // speeds are equal.
        Add(1, Rifle, Run(0), Shotgun, Pistol);
        Add(2, Pistol, Run(90), Rifle);
        Add(3, null, Run(180), Rifle, Shotgun, Pistol);
        Add(4, Sniper, Run(270), Shotgun);

        Add(5, Rifle, Stand(-7, 180));
        Add(6, Rifle, Stand(-4, 90, (person, _) => person.SetAnimatorBool(UnitAnimatorParam.Snipe, true)), Sniper, Pistol);
        Add(1, Pistol, Stand(-1.3f, 200, Shoot), Rifle);
        // Reloads during the last three of every four seconds, and lets go in the first so that it
        // can start again.
        Add(2, Shotgun, Stand(1.3f, 0, (person, time) => person.SetAnimatorBool(UnitAnimatorParam.Reloading, time % 4 > 1)), Rifle, Sniper);
        Add(3, null, Stand(4, 90, (person, _) => person.SetAnimatorBool(UnitAnimatorParam.Revive, true)), Rifle);
        Add(4, Rifle, Stand(6.5f, 200, (person, _) => person.SetAnimatorBool(UnitAnimatorParam.Down, true)), Shotgun);
        Add(5, Rifle, Crawl, Shotgun, Pistol);
        Add(6, Rifle, Stand(10, 160, (person, _) => person.SetAnimatorBool(UnitAnimatorParam.Dead, true)), Sniper, Pistol);
    }

    private void Add(uint character, string? weapon, Action<UnitEntity, float> act, params string[] carried)
    {
        var person = new UnitEntity();
        var unit = UnitDataManager.Instance.GetData(character)!;
        person.SetUnit(unit, CharacterSkinDataManager.Instance.GetData(unit.mDefaultSkin), reset: true);
        // Without a weapon in hand the person still gets the carried ones below.
        if (weapon != null) person.ArmWeapon(Skin(weapon));
        foreach (var gun in carried)
        {
            // Rifles and sniper rifles both fall to slot 0.
            int slot = gun switch { Pistol => 2, Shotgun => 1, _ => 0 };
            person.EquipWeapon(slot, Skin(gun));
        }
        // Spreads the equipment over the characters: 1 gets a backpack and a helmet of quality 2,
        // 2 gets none of the three, and 6 gets a helmet and a vest of quality 1 but no backpack.
        uint quality = character % 3 + 1;
        if (character % 2 == 1) person.EquipEquipment(EquipmentSlot.ES_BAG, Skin($"VL_Item_Backpack_{quality}"));
        if (character != 2) person.EquipEquipment(EquipmentSlot.ES_HELMET, Skin($"VL_Item_Helmet_{quality}"));
        if (character > 2) person.EquipEquipment(EquipmentSlot.ES_VEST, Skin($"VL_Item_Vest_{quality}"));
        person.Load();
        mPeople.Add((person, act));
    }

    /// <summary>Runs around in a circle.</summary>
    private static Action<UnitEntity, float> Run(float start) => (person, time) =>
    {
        const float Radius = 6;
        float speed = person.GetUnit()!.mSpeed * Defines.UNIT_SPEED_FACTOR;
        // Speed over radius is the angle in radians per second, so the feet cover the ground at
        // the table's speed: 6 units per second would turn by about 57 degrees per second.
        var rotation = Quaternion.FromAngles(0, start + time * speed / Radius * 180 / MathF.PI, 0);
        // Starting from -X, the same rotation gives both the place on the circle and the direction
        // along it, so the runner faces where he goes.
        person.SetPosition(Vector3.Transform(new Vector3(-Radius, 0, 0), rotation) + new Vector3(0, 0, 7));
        person.SetRotation(rotation);
        person.SetAnimatorBool(UnitAnimatorParam.Run, true);
    };

    private static Action<UnitEntity, float> Stand(float x, float yaw, Action<UnitEntity, float>? act = null) => (person, time) =>
    {
        person.SetPosition(new Vector3(x, 0, -5));
        person.SetRotation(Quaternion.FromAngles(0, yaw, 0));
        // Runs after the placing, so an action could still move or turn the person.
        act?.Invoke(person, time);
    };

    private static void Shoot(UnitEntity person, float time)
    {
        // Fires three times a second, in the frame in which the time passes a third: from 0.32 to
        // 0.34 the product goes from 0.96 to 1.02, and the whole number from 0 to 1.
        if ((int)(time * 3) != (int)((time - Game.FrameTime) * 3)) person.SetAnimatorTrigger(UnitAnimatorParam.Fire);
    }

    private static void Crawl(UnitEntity person, float time)
    {
        float speed = person.GetUnit()!.mDownSpeed * Defines.UNIT_SPEED_FACTOR;
        // The product is taken before the remainder, so he crawls from -8 to 8 and begins again at
        // -8, in front of those who stand at -5.
        person.SetPosition(new Vector3(-8 + time * speed % 16, 0, -9));
        person.SetRotation(Quaternion.FromAngles(0, 90, 0));
        person.SetAnimatorBool(UnitAnimatorParam.Down, true);
        person.SetAnimatorBool(UnitAnimatorParam.Run, true);
    }

    protected override void Update(float dt)
    {
        mTime += dt;
        foreach (var (person, act) in mPeople)
        {
            act(person, mTime);
            person.Update(dt);
        }
    }

    protected override void OnStopped() => mPeople.ForEach(entry => entry.Person.Destroy());
}

/// <summary>The twelve as the battle's camera sees them.</summary>
public class SquadInBattleExhibit : SquadExhibit
{
    protected override void AddCamera(Node stage) => Backdrop.AddBattleCamera(stage, At, Defines.BATTLE_SIGHT_DEFAULT);
}

/// <summary>Two or three of them. --at -4,-5 chooses whom.</summary>
public class SquadNearExhibit : SquadExhibit
{
    protected override float FieldOfView => 8;
}

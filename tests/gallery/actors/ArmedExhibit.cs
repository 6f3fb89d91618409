/*
 * Lines up one person per gun, melee weapon and throwable, each armed with the default skin of the
 * weapon, in rows of ten. OpenStage creates them once PeopleExhibit has filled the tables, and
 * mPeople keeps them until OnStopped destroys them.
 */
namespace Vorrelund.Gallery;

/// <summary>Every weapon in somebody's hands, as he stands with it in battle.</summary>
public class ArmedExhibit : PeopleExhibit
{
    private const int Columns = 10;
    private const float Distance = 2.7f;

    private readonly List<UnitEntity> mPeople = [];

    protected override void OpenStage(Node stage)
    {
        Backdrop.AddEvening(stage);
        var rotation = Quaternion.FromAngles(28, 0, 0);
        new Node("Camera", stage) { Position = new Vector3(0, 1, 0) - Vector3.Transform(Vector3.UnitZ, rotation) * 70, Rotation = rotation }
            .Add(new Camera { FieldOfView = 12.5f });

        // OfType drops the nulls that GetData gives for unknown skins.
        var weapons = GunDataManager.Instance.GetDataList().Values.Select(gun => gun.mDefaultSkin)
            .Concat(MeleeDataManager.Instance.GetDataList().Values.Select(melee => melee.mDefaultSkin))
            .Concat(ThrowableDataManager.Instance.GetDataList().Values.Select(throwable => throwable.mDefaultSkin))
            .Select(SkinDataManager.Instance.GetData).OfType<SkinData>().ToArray();
        for (int i = 0; i < weapons.Length; i++)
        {
            var person = new UnitEntity();
            // Goes through units 1 to 6 in turn: i = 5 gives 6, i = 6 gives 1 again.
            var unit = UnitDataManager.Instance.GetData((uint)i % 6 + 1)!;
            person.SetUnit(unit, CharacterSkinDataManager.Instance.GetData(unit.mDefaultSkin), reset: true);
            person.ArmWeapon(weapons[i]);
            // Person 0 stands at (-12.15, 0, 6), person 23 at (-4.05, 0, -6); later rows come
            // nearer to the camera.
            person.SetPosition(new Vector3((i % Columns - (Columns - 1) / 2f) * Distance, 0, (1 - i / Columns) * 6));
            person.SetRotation(Quaternion.FromAngles(0, 125, 0));
            person.Load();
            mPeople.Add(person);
        }
    }

    protected override void OnStopped() => mPeople.ForEach(person => person.Destroy());
}

/*
 * Shows each character skin in a DressingRoom of its own, in one centred row. OpenStage calls Add
 * per skin, which poses the person, sets his look and, for every fourth, adds gear. The rooms are
 * kept in mRooms because this exhibit has to update and destroy them.
 */
namespace Vorrelund.Gallery;

/// <summary>All characters in all their looks, side by side.</summary>
public class CharactersExhibit : PeopleExhibit
{
    /// <summary>The ways to idle in which people stand: nobody here has a chair.</summary>
    private static readonly int[] sIdles = [0, 1, 3, 0];

    private readonly List<DressingRoom> mRooms = [];

    protected override void OpenStage(Node stage)
    {
        stage.Add(Sky.Studio());
        new Node("Sun", stage) { Rotation = Quaternion.FromAngles(42, 20, 0) }.Add(new Light { Brightness = 2, Shadow = 1 });
        new Node("Camera", stage) { Position = new Vector3(0, 4.6f, -24),
            Rotation = Quaternion.FromAngles(6, 0, 0) }.Add(new Camera { FieldOfView = 24 });

        var looks = CharacterSkinDataManager.Instance.GetDataList().Values.ToArray();
        // Centres the row on zero: three looks would stand at -1.65, 0 and 1.65.
        for (int i = 0; i < looks.Length; i++) Add(looks[i], (i - (looks.Length - 1) / 2f) * 1.65f, i);
    }

    protected override void Update(float dt) => mRooms.ForEach(room => room.Update(dt));
    protected override void OnStopped() => mRooms.ForEach(room => room.Destroy());

    /// <summary>Every fourth shows his back.</summary>
    private void Add(CharacterSkinData look, float x, int number)
    {
        var room = new DressingRoom();
        var person = room.GetUnitEntity();
        person.SetPosition(new Vector3(x, 0, 0));
        person.SetCombat(false);
        // The remainder, 0 to 3, picks the idle, so sIdles needs four entries.
        person.SetIdle(sIdles[number % 4]);
        room.SetUnit(look.mApplicable, look.mKind);
        mRooms.Add(room);
        // Numbers 0, 1 and 2 turn to the camera and are done; number 3 goes on to be shown from
        // behind.
        if (number % 4 != 3)
        {
            person.SetRotation(Quaternion.FromAngles(0, 180, 0));
            return;
        }
        person.SetRotation(Quaternion.FromAngles(0, 20, 0));
        // Bag, helmet and three weapons go only to those seen from behind. Skin throws if a model
        // is not in the tables.
        person.EquipEquipment(EquipmentSlot.ES_BAG, Skin("VL_Item_Backpack_1"));
        person.EquipEquipment(EquipmentSlot.ES_HELMET, Skin("VL_Item_Helmet_1"));
        person.EquipWeapon(0, Skin("VL_Weapon_Rifle_Wayfarer"));
        person.EquipWeapon(1, Skin("VL_Weapon_Shotgun_Ploughman"));
        person.EquipWeapon(2, Skin("VL_Weapon_Pistol_Wren"));
    }
}

/*
 * Dresses people in a grid of two rows, men behind and women in front, with a column for each
 * outfit and a last one for a character in what he comes with. OpenStage creates the camera and,
 * through Add, the people. Update then derives their places and the camera's from the same running
 * time, so that people who run stay in the picture. The virtual properties hold all that a
 * subclass changes to show them from elsewhere or in motion.
 */
namespace Vorrelund.Gallery;

/// <summary>
/// Every outfit on a man and on a woman, with what people come with and the grandest characters at the end.
/// --at 1,0 mixes the outfits, --at 2,0 and further begins with another character.
/// </summary>
public class OutfitsExhibit : PeopleExhibit
{
    /// <summary>
    /// Runs parallel to sPieces: the same index must mean the same piece in both, since Add takes
    /// the slot from here and the asset's name from there.
    /// </summary>
    private static readonly EquipmentSlot[] sSlots =
        [EquipmentSlot.ES_HAT, EquipmentSlot.ES_COAT, EquipmentSlot.ES_PANTS, EquipmentSlot.ES_SHOE, EquipmentSlot.ES_GLOVE];
    private static readonly string[] sPieces = ["Hat", "Coat", "Pants", "Shoe", "Glove"],
        sOutfits = ["Ferryman", "Beekeeper", "Harvester", "Stormcoat", "Postrider", "Foxfire"];

    protected virtual float Speed => 0;
    protected virtual Quaternion View => Quaternion.FromAngles(22, 0, 0);
    protected virtual float Yaw => 170;
    protected virtual Vector2 Apart => new(1.9f, 6.4f);
    protected virtual float FieldOfView => 5.6f;

    private readonly List<(UnitEntity Person, Vector3 Position)> mPeople = [];
    private Node mCamera = null!;
    private float mTime;

    protected override void OpenStage(Node stage)
    {
        Backdrop.AddEvening(stage);
        mCamera = new Node("Camera", stage) { Rotation = View };
        mCamera.Add(new Camera { FieldOfView = FieldOfView, Near = 20, Far = 420 });

        var looks = CharacterSkinDataManager.Instance.GetDataList().Values.ToArray();
        foreach (var body in new[] { BodyType.BT_MALE, BodyType.BT_FEMALE })
        {
            var own = looks.Where(look => look.mBodyType == (int)body && look.mVersion == (int)CharacterSkinVersion.CSV_0).ToArray();
            // At.X of 0 and 1 both begin with the first character, 2 with the second, and the
            // remainder wraps around the list. There must be at least one such character for the
            // body, or the remainder divides by zero.
            for (int i = 0; i < sOutfits.Length; i++) Add(own[(i + Math.Max(0, (int)At.X - 1)) % own.Length], body, i);
            Add(looks.First(look => look.mBodyType == (int)body && look.mVersion == (int)CharacterSkinVersion.CSV_1), body, sOutfits.Length);
        }
    }

    private void Add(CharacterSkinData look, BodyType body, int column)
    {
        var person = new UnitEntity();
        person.SetCombat(Speed > 0);
        person.SetUnit(UnitDataManager.Instance.GetData(look.mApplicable), look, reset: true);
        // The column after the last outfit skips this loop, so its character keeps his own
        // clothes.
        for (int piece = 0; column < sOutfits.Length && piece < sPieces.Length; piece++)
        {
            // When mixed, the outfit moves on by one with each piece: column 5 takes the hat of
            // outfit 5, the coat of outfit 0, the pants of outfit 1 and so on.
            var outfit = sOutfits[At.X == 1 ? (column + piece) % sOutfits.Length : column];
            person.EquipEquipment(sSlots[piece], Skin($"VL_Cloth_{sPieces[piece]}_{outfit}_Male"));
        }
        person.Load();
        // Seven columns, 0 to 6, lie at -3 to 3 times the spacing, so the middle one stands at
        // zero.
        mPeople.Add((person, new Vector3((column - sOutfits.Length / 2f) * Apart.X, 0, (body == BodyType.BT_MALE ? 0.5f : -0.5f) * Apart.Y)));
    }

    protected override void Update(float dt)
    {
        // The camera is set before the first person is added, so a list with people in it also
        // means that mCamera is not null below.
        if (mPeople.Count == 0) return;
        mTime += dt;
        var rotation = Quaternion.FromAngles(0, Yaw, 0);
        var way = Vector3.Transform(Vector3.UnitZ, rotation) * (Speed * mTime);
        foreach (var (person, position) in mPeople)
        {
            // Only the view's yaw turns the grid, which keeps the rows level and across the
            // picture whatever the camera's pitch.
            person.SetPosition(Vector3.Transform(position, Quaternion.FromAngles(0, View.Angles.Y, 0)) + way);
            person.SetRotation(rotation);
            person.SetAnimatorBool(UnitAnimatorParam.Run, Speed > 0);
            person.Update(dt);
        }
        mCamera.Position = way + new Vector3(0, 1.7f, 0) - Vector3.Transform(Vector3.UnitZ, View) * Defines.BATTLE_SIGHT_DEFAULT * 0.45f;
    }

    protected override void OnStopped() => mPeople.ForEach(entry => entry.Person.Destroy());
}

/// <summary>The outfits as the battle's camera sees people run in them.</summary>
public class OutfitsInBattleExhibit : OutfitsExhibit
{
    /// <summary>
    /// A speed above zero also puts people in combat and sets their Run bool, both in the base
    /// class.
    /// </summary>
    protected override float Speed => 9;
    protected override Quaternion View => Quaternion.FromAngles(45, 45, 0);
    protected override float Yaw => 190;
    protected override Vector2 Apart => new(2.6f, 4.4f);
    protected override float FieldOfView => 7;
}

/*
 * Keeps four characters in dressing rooms and restarts their show in rounds of 4.5 seconds. Update
 * begins a round by removing the old effects and telling the rooms to show and load, and adds new
 * effects once no room is loading any more. An empty mEffects is thus the sign that the round
 * still waits for its effects.
 */
namespace Vorrelund.Gallery;

/// <summary>How the grandest characters show off when they are looked at, again and again; and the effects that others bring with them.</summary>
public class ShowingOffExhibit : PeopleExhibit
{
    private const float Every = 4.5f;
    /// <summary>
    /// The first list belongs to the room at index 2 and the second to the one at index 3.
    /// </summary>
    private static readonly string[][] sEffects =
        [["VL_Effect_Charater_Glenn_Show_10"],
            ["VL_Effect_Charater_Shirley_Show_10_1", "VL_Effect_Charater_Shirley_Show_10_2", "VL_Effect_Charater_Shirley_Show_10_3"]];

    private readonly List<DressingRoom> mRooms = [];
    private readonly List<Node> mEffects = [];
    /// <summary>
    /// Starts full, so that the first round begins with the first update instead of 4.5 seconds
    /// later.
    /// </summary>
    private float mTime = Every;

    protected override void OpenStage(Node stage)
    {
        Backdrop.AddEvening(stage);
        new Node("Camera", stage) { Position = new Vector3(0, 5.6f, -26),
            Rotation = Quaternion.FromAngles(8, 0, 0) }.Add(new Camera { FieldOfView = 15 });
        // Takes the highest versions first, 2 + 2 = 4 characters. The effects need all four,
        // because they index the rooms up to 3.
        var looks = CharacterSkinDataManager.Instance.GetDataList().Values.OrderByDescending(look => look.mVersion)
            .Take(2 + sEffects.Length).ToArray();
        for (int i = 0; i < looks.Length; i++)
        {
            var room = new DressingRoom();
            var person = room.GetUnitEntity();
            person.SetPosition(new Vector3(3 * (i - 1.5f), 0, 0));
            person.SetRotation(Quaternion.FromAngles(0, 165, 0));
            person.SetCombat(false);
            room.SetUnit(looks[i].mApplicable, looks[i].mKind);
            mRooms.Add(room);
        }
    }

    protected override void Update(float dt)
    {
        mTime += dt;
        if (mTime > Every && mRooms.Count > 0)
        {
            // Counts from the start of the round, so the time spent loading is part of the 4.5
            // seconds.
            mTime = 0;
            mEffects.ForEach(effect => effect.Destroy());
            mEffects.Clear();
            foreach (var room in mRooms)
            {
                room.Show();
                room.StartLoading();
            }
        }
        mRooms.ForEach(room => room.Update(dt));
        // Leaves early when this round's effects exist already; without that they would be added
        // again in each frame.
        if (mEffects.Count > 0 || mRooms.Count == 0 || mRooms.Exists(room => room.GetState() == DressingRoom.State.Loading)) return;
        for (int i = 0; i < sEffects.Length; i++)
            foreach (var effect in sEffects[i])
                mEffects.Add(Utility.GetTemplate(AssetBundleNames.Effect, effect, mRooms[2 + i].GetUnitEntity().GetEntity()));
    }

    protected override void OnStopped() => mRooms.ForEach(room => room.Destroy());
}

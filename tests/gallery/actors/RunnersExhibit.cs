/*
 * Puts eight copies of one character in a line along X and moves them and the camera by the same
 * speed, so that they stay put in the picture while they run. OpenStage creates them, and Update
 * works out all positions from mTime. Speed, Delay and Down are what a subclass changes to turn
 * the run into a crawl.
 */
namespace Vorrelund.Gallery;

/// <summary>Eight people run beside one another, each a little later in his step, so that one sees the whole step at once.</summary>
public class RunnersExhibit : PeopleExhibit
{
    private const float Distance = 2.3f;

    protected virtual float Speed => 9;
    protected virtual float Delay => 0.07f;
    protected virtual bool Down => false;

    private readonly List<UnitEntity> mPeople = [];
    private Node mCamera = null!;
    private float mTime;

    protected override void OpenStage(Node stage)
    {
        stage.Add(Sky.Studio());
        new Node("Sun", stage) { Rotation = Quaternion.FromAngles(42, 20, 0) }.Add(new Light { Brightness = 2, Shadow = 1 });
        mCamera = new Node("Camera", stage);
        mCamera.Add(new Camera { FieldOfView = 5 });
        for (uint i = 0; i < 8; i++)
        {
            var person = new UnitEntity();
            person.SetUnit(UnitDataManager.Instance.GetData(1), CharacterSkinDataManager.Instance.GetData(1), reset: true);
            // The first four run with empty hands and the last four with a rifle, so both steps
            // can be compared.
            if (i >= 4) person.ArmWeapon(Skin("VL_Weapon_Rifle_Wayfarer"));
            person.Load();
            mPeople.Add(person);
        }
    }

    protected override void Update(float dt)
    {
        if (mPeople.Count == 0) return;
        mTime += dt;
        for (int i = 0; i < mPeople.Count; i++)
        {
            // Subtracting 3.5 centres the eight on the point that the camera follows, from -8.05
            // to 8.05.
            mPeople[i].SetPosition(new Vector3(mTime * Speed + (i - 3.5f) * Distance, 0, 0));
            mPeople[i].SetRotation(Quaternion.FromAngles(0, 90, 0));
            mPeople[i].SetAnimatorBool(UnitAnimatorParam.Down, Down);
            // The positions advance together from the start; only the animation is held back. The
            // last person starts it after 7 * 0.07 = 0.49 seconds, and that shift lasts.
            mPeople[i].SetAnimatorBool(UnitAnimatorParam.Run, mTime > i * Delay);
        }
        mCamera.Position = new Vector3(mTime * Speed, 1.8f, -70);
    }

    protected override void OnStopped() => mPeople.ForEach(person => person.Destroy());
}

/// <summary>The same people when they are hurt, and crawl.</summary>
public class CrawlersExhibit : RunnersExhibit
{
    protected override float Speed => 2.2f;
    protected override float Delay => 0.09f;
    /// <summary>
    /// Down and Run together make the crawl, as Run is still set by the base class.
    /// </summary>
    protected override bool Down => true;
}

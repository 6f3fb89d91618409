/*
 * Plays short looping scenes with figures driven by an animation graph. Open adds each figure
 * together with a function that gets the figure and the total time. Update calls these functions
 * in each frame, and they set place, direction and graph values from the time alone, mostly with a
 * remainder that makes the scene repeat. Every turns the running time into single shots. Add sets
 * Weapon and Combat once, and the functions leave these two alone.
 */
namespace Vorrelund.Gallery;

/// <summary>People who move by their graph: they run, walk around one another while they shoot, reload, throw, crawl and fall.</summary>
public class SoldiersExhibit : Exhibit
{
    private readonly List<(Animator Figure, Action<Animator, float> Act)> mPeople = [];
    private Bundle mUnit = null!, mItems = null!;
    private float mTime;

    public override void Open()
    {
        mUnit = new Bundle("Data/unit");
        mItems = new Bundle("Data/gallery");
        Backdrop.AddEvening(Scene.World);
        new Node("Camera", Scene.World) { Position = new Vector3(0, 62, -62), Rotation = Quaternion.FromAngles(45, 0, 0) }
            .Add(new Camera { FieldOfView = 16, Near = 40, Far = 200 });

        // Around the middle, eyes and gun on it: forwards, sideways and backwards in turn.
        for (int i = 0; i < 3; i++)
        {
            float start = i * 120;
            Add("Ranger", "Rifle", 2, (figure, time) =>
            {
                figure.Set("Run", true);
                Every(figure, time, 0.14f, pause: 2);
                // A full circle in 8 seconds. The negative position is the direction from the
                // figure to the middle.
                var position = Around(start + time * 45, 6);
                figure.Node.Position = position;
                figure.Node.Rotation = Quaternion.Towards(-position);
            });
        }
        Add("Scout", "Rifle", 2, (figure, time) =>
        {
            figure.Set("Run", true);
            // A quarter circle ahead of the place on the circle is the direction of running.
            figure.Node.Rotation = Quaternion.Towards(Around(time * 30 + 90, 1));
            figure.Node.Position = Around(time * 30, 12);
        });
        Add("Scout", "Pistol", 1, (figure, time) =>
        {
            figure.Node.Position = new Vector3(-10, 0, 0);
            // Reloads from second 3 to 5 of each round, while the shots end at 2.5, so the two do
            // not overlap.
            figure.Set("Reloading", time % 5 > 3);
            if (time % 5 < 2.5f) Every(figure, time, 0.5f);
        });
        Add("Mechanic", "Rifle", 2, (figure, time) =>
        {
            figure.Node.Position = new Vector3(10, 0, 0);
            figure.Node.Rotation = Quaternion.FromAngles(0, 180, 0);
            figure.Set("Reloading", time % 4 > 2);
        });
        Add("Scout", null, 201, (figure, time) =>
        {
            figure.Node.Position = new Vector3(-6, 0, -9);
            figure.Set("Prepare", time % 3 > 1);
            // With an interval as long as the round, this triggers once, in the frame where a new
            // round begins and Prepare has just ended.
            if (time % 3 < 1) Every(figure, time, 3);
        });
        Add("Ranger", null, 0, (figure, time) =>
        {
            figure.Node.Position = new Vector3(0, 0, -9);
            // Switches at the same interval as the trigger below, so throws alternate between the
            // two values. It is set first, so that it is up to date when Fire comes.
            figure.Set("Fire_Odd", time % 1.4f > 0.7f);
            Every(figure, time, 0.7f);
        });
        Add("Mechanic", null, 0, (figure, time) =>
        {
            // Down from second 2, but moving only from second 4: by second 9 the figure has gone
            // from X 5 to 11, and then starts again.
            figure.Set("Down", time % 9 > 2);
            figure.Set("Run", time % 9 > 4);
            figure.Node.Position = new Vector3(5 + MathF.Max(0, time % 9 - 4) * 1.2f, 0, -9);
            figure.Node.Rotation = Quaternion.FromAngles(0, 90, 0);
        });
        Add("Ranger", "Rifle", 2, (figure, time) =>
        {
            figure.Node.Position = new Vector3(0, 0, 9);
            figure.Node.Rotation = Quaternion.FromAngles(0, 200, 0);
            figure.Set("Dead", time % 5 > 2);
        });
    }

    private void Add(string model, string? weapon, int code, Action<Animator, float> act)
    {
        var figure = mUnit.Get<Node>(model).Copy(Scene.World).Get<Animator>();
        if (weapon != null) mItems.Get<Node>(weapon).Copy(figure.Node.Search("Dummy_ArmPoint_Right_1"));
        figure.Graph = mUnit.Get<AnimationGraph>("unit");
        figure.Set("Combat", true);
        figure.Set("Weapon", code);
        mPeople.Add((figure, act));
    }

    /// <summary>
    /// Degree 0 is along positive Z.
    /// </summary>
    private static Vector3 Around(float degrees, float distance) => Vector3.Transform(Vector3.UnitZ * distance, Quaternion.FromAngles(0, degrees, 0));

    private static void Every(Animator figure, float time, float seconds, float pause = 0)
    {
        // With a pause of 2, two seconds of shooting and two of rest take turns.
        bool rests = pause > 0 && time % (2 * pause) > pause;
        // Fires when a new interval has begun since the last frame: with 0.14 seconds and a frame
        // of 0.02, time 0.15 gives 1 against 0 before. This makes at most one shot a frame, and
        // relies on time growing by Game.FrameTime.
        if (!rests && (int)(time / seconds) != (int)((time - Game.FrameTime) / seconds)) figure.Trigger("Fire");
    }

    protected override void Update(float dt)
    {
        mTime += dt;
        foreach (var (figure, act) in mPeople) act(figure, mTime);
    }
}

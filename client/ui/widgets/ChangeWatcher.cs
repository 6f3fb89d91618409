namespace Vorrelund;

/// <summary>Reads a value in every frame and reports when it has changed: for what no message announces, such as the end of a day.</summary>
public class ChangeWatcher : Component
{
    private Action mCheck = null!;

    public static void Add<T>(Node node, Func<T> read, Action changed)
    {
        var known = read();
        node.Add(new ChangeWatcher { mCheck = Check });

        void Check()
        {
            var now = read();
            if (EqualityComparer<T>.Default.Equals(now, known)) return;
            known = now;
            changed();
        }
    }

    protected override void Update(float dt) => mCheck();
}

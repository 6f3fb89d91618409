namespace Vorrelund;

/// <summary>
/// With VORRELUND_TRACE set, prints a line whenever the screen changes, for scripts that play with a real mouse (.ci/playthrough).
/// Its facts are separated by tabs: "stage StageHall", "mouse down", "over PATH", "button X Y PATH" in canvas units from the top left, ...
/// </summary>
public class ScreenTrace
{
    public static ScreenTrace Instance => Game.Current.Single<ScreenTrace>();

    private string mLast = "";

    public void Update()
    {
        if (!Settings.Instance.Trace) return;
        var line = $"screen\t{string.Join('\t', GetFacts())}\tend";
        if (line == mLast) return;
        Console.WriteLine(line);
        mLast = line;
    }

    private static IEnumerable<string> GetFacts()
    {
        var stage = StageManager.Instance.GetCurrentStage();
        bool loading = GUISystem.Instance.GetEntity<GUIEntityLoading>() != null;
        yield return loading ? "loading" : $"stage {stage?.GetType().Name}";
        if (!loading && stage is StageBattle fight)
        {
            yield return $"battle {fight.GetBattle().GetState()}";
            if (fight.GetBattle().GetLocalUnit()?.GetWeapon() is ItemGun gun) yield return $"ammo {gun.GetAmmo()}";
        }

        if (Array.Find(Scene.Canvas.All<TextField>(), field => field.Focused) is { } typing) yield return $"letters {typing.Content.Length}";
        yield return $"mouse at {GetPlace(Input.Mouse.Position)}";
        yield return Input.IsDown(Key.MouseLeft) ? "mouse down" : "mouse up";
        yield return Input.Mouse.Over?.Above<Button>() is { } hovered ? $"over {GetPath(hovered.Node)}" : "over nothing";
        foreach (var node in Scene.Canvas.All<Button>().Where(button => button is { Usable: true, Node.ActiveInScene: true })
            .Select(button => button.Node))
            yield return $"button {GetPlace(new Vector2(node.Bounds.Center.X, node.Bounds.Center.Y))} {GetPath(node)}";
    }

    private static string GetPlace(Vector2 position) => $"{(int)MathF.Round(position.X)} {(int)MathF.Round(Scene.Canvas.Height - position.Y)}";
    private static string GetPath(Node node) => node.Parent is { } parent && parent != Scene.Canvas ? $"{GetPath(parent)}/{node.Name}" : node.Name;
}

using Vorrelund.Server;

namespace Vorrelund.Tests;

/// <summary>The keys and the mouse before a game.</summary>
internal class Desk(Game game)
{
    private readonly InputState mInput = game.Single<InputState>();

    public void Hold(Key key, bool isDown)
    {
        if (isDown != mInput.Down.Contains(key)) mInput.Later(0, () => (isDown ? mInput.Push : (Action<Key>)mInput.Release)(key));
    }

    public void Strike(Key key)
    {
        using (game.Enter()) Input.Press(key);
    }

    public void PointAt(Vector3 point)
    {
        using (game.Enter()) mInput.Mouse.Position = Scene.Camera.ToScreen(point);
    }

    /// <summary>Holds those of the keys W, A, S and D that lead there best; none for no direction.</summary>
    public void Walk(Vector2 direction)
    {
        using var inside = game.Enter();
        foreach (var (key, onScreen) in (ReadOnlySpan<(Key, Vector2)>)[(Key.W, new(0, 1)), (Key.A, new(-1, 0)),
            (Key.S, new(0, -1)), (Key.D, new(1, 0))])
            Hold(key, Vector2.Dot(Flat.Direction(CameraController.ConvertScreenDirectionToWorld(onScreen)), direction.Normalized) > 0.38f);
    }
}

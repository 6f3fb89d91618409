namespace Vorrelund.Engine;

/// Something in the world that is drawn with flat, soft pictures: smoke, sparks, streaks, lines.
public abstract class SpriteSource : Drawable
{
    /// It has shown all that it had, and need not be asked again.
    internal virtual bool IsSpent => false;

    internal abstract void AddTo(Sprites sprites);

    internal override void OnStarted() => JoinScenery();
    protected override void OnStopped() => Game.Current.Single<Scenery>().Sprites.Remove(this);

    private protected void JoinScenery() => Game.Current.Single<Scenery>().Sprites.Add(this);
}

namespace Vorrelund.Engine;

/// <summary>Something in the world that is drawn with sprites: smoke, sparks, streaks, lines.</summary>
public abstract class SpriteSource : Drawable
{
    /// <summary>True once it has nothing more to show: the scenery then drops it.</summary>
    internal virtual bool IsSpent => false;

    internal abstract void AddTo(Sprites sprites);

    internal override void OnStarted() => JoinScenery();
    protected override void OnStopped() => Game.Current.Single<Scenery>().Sprites.Remove(this);

    private protected void JoinScenery() => Game.Current.Single<Scenery>().Sprites.Add(this);
}

namespace Vorrelund.Tests;

public class TemplatePoolTests
{
    [Fact]
    public void CopiesComeBackAndAreUsedAgain()
    {
        using var game = Game.Start();
        var pool = ResourceManager.Instance.mPool;
        pool.AddTemplate("Bullet", new Node("Bullet", null) { Scale = new Vector3(2) }, 2);
        pool.AddTemplate("Bullet", new Node("Other", null), 5);
        Node Take() => pool.GetTemplate("Bullet", Scene.World)!;

        Node first = Take(), second = Take(), third = Take();
        Assert.Equal(3, Scene.World.Children.Length);
        first.Scale = Vector3.One;
        first.Offset = new Vector2(0, 40);
        first.Active = false;
        pool.ReturnTemplate("Bullet", first);
        pool.ReturnTemplate("Bullet", second);
        second.Destroy();
        Assert.False(first.ActiveInScene);

        Assert.Same(first, Take());
        Assert.Equal((new Vector3(2), Vector2.Zero, true), (first.Scale, first.Offset, first.ActiveInScene));
        Assert.Equal("Bullet", Take().Name);

        pool.RemoveResource("Bullet");
        Assert.Null(pool.GetTemplate("Bullet", Scene.World));
        Assert.False(third.Destroyed);
        pool.ReturnTemplate("Bullet", third);
        Assert.True(third.Destroyed);
    }
}

/*
 * Passes the engine's callbacks on to the one Application, from Setup when the component is added
 * to Shutdown when it stops, and holds no state itself.
 */
namespace Vorrelund;

/// <summary>The component through which the engine drives the game.</summary>
public class Main : Component
{
    protected override void OnAdded() => Application.Instance.Setup();
    protected override void Update(float dt) => Application.Instance.Update(dt);
    protected override void LateUpdate(float dt) => Application.Instance.LateUpdate(dt);
    protected override void FixedUpdate(float dt) => Application.Instance.FixedUpdate(dt);
    protected override void OnStopped() => Application.Instance.Shutdown();
}

namespace Vorrelund;

public class GUIEntityReloadingBar() : GUIEntityProgressBar<OperatorGun>("ReloadingBar")
{
    protected override (float, float) Measure(OperatorGun gunner) => (gunner.GetReloadDelta(), gunner.GetReloadTime());
}

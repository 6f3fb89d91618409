namespace Vorrelund;

/// <summary>Gives its node's button a click sound.</summary>
public class ButtonSoundHandler : Component
{
    protected override void OnAdded() => Node.Get<Button>().Clicked += HandleClick;

    private static void HandleClick() => Utility.PlaySound("VL_Sound_Button_Click");
}

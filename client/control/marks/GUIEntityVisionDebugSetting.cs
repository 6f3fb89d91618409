namespace Vorrelund;

/// <summary>For developers: tunes what the player sees of his enemies while a battle runs. Nothing in the game opens it.</summary>
public class GUIEntityVisionDebugSetting : GUIEntity
{
    public override void Initialise()
    {
        Open("VisionDebugSettingUI");
        var detail = mWindow.Get("Detail");
        AddButton("Button", () => detail.Active = !detail.Active);
        AddSlider(detail.Get("Angle"), 360, Defines.EnemyVisibleAngle, value => Defines.EnemyVisibleAngle = value);
        AddSlider(detail.Get("Range"), 200, Defines.EnemyVisibleRange, value => Defines.EnemyVisibleRange = value);
        AddSlider(detail.Get("Alpha"), 255, Defines.VisionShadowAlpha, value => Defines.VisionShadowAlpha = value);

        var check = detail.Get("Toggle/Check");
        check.Active = Defines.IgnoreVisibleRangeWhenCheckFromSelf;
        AddButton("Detail/Toggle", () => Defines.IgnoreVisibleRangeWhenCheckFromSelf = check.Active = !check.Active);
    }

    private static void AddSlider(Node row, float most, float start, Action<float> changed)
    {
        var slider = row.Get("Slider");
        slider.Pressed += Slide;
        slider.Dragged += Slide;
        Set(start);

        void Slide(Pointer pointer) => Set(most * Math.Clamp((pointer.Position.X - slider.Bounds.Min.X) / slider.Bounds.Size.X, 0, 1));

        void Set(float value)
        {
            slider.Get<Image>("Bar/Fill").Amount = value / most;
            row.Get<Text>("Value").Content = value.ToText("N0");
            changed(value);
        }
    }
}

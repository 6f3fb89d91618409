namespace Vorrelund;

/// <summary>Which cameras and lights a model is for.</summary>
public static class RenderLayer
{
    public const uint Entity = 1 << 12;
    public const uint UnitBox = 1 << 15;
    public const uint ChestOpen = 1 << 16;
    public const uint ProfileSkinModel = ChestOpen;
}

namespace Vorrelund;

/// <summary>Marks a part of clothes that follows a single bone of the wearer: the one named like the part's parent.</summary>
public class SkinnedSubMeshMarker : Component;

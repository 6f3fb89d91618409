namespace Vorrelund;

/// Stands in clothes on a part that follows a single bone of the wearer: the one named like the part's parent.
public class SkinnedSubMeshMarker : Component;

namespace Vorrelund;

/// Carries the graphs of a map's walkable ground. A scene has one.
public class NavigationInfoKeeper : Component
{
    /// A NavigationInfo as JSON.
    public string mGraphText = "";
}

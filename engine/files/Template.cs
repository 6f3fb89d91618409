namespace Vorrelund.Engine;

/// Reads windows, effects and scenes from XML.
internal static class Template
{
    public static Node Read(string name, string xml, Bundle bundle) => new(name, null);
}

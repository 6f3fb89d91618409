/*
 * Gives Ember the name of the scene to show.
 */
namespace Vorrelund.Gallery;

public class Millpond : Ember
{
    protected override string SceneName => "VL_Scene_Millpond";
}

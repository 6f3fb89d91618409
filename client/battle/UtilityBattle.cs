/*
 * Reaches the player's controller and unit through the current stage, if that is a StageBattle.
 */
namespace Vorrelund;

public static partial class Utility
{
    /// Null outside of battles.
    public static LocalController? GetLocalController() => (StageManager.Instance.GetCurrentStage() as StageBattle)?.GetLocalController();
    /// <summary>
    /// On another stage the `?.` skips the whole rest of the chain.
    /// </summary>
    public static Unit? GetLocalUnit() => (StageManager.Instance.GetCurrentStage() as StageBattle)?.GetBattle().GetLocalUnit();
}

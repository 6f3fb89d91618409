/*
 * Finds the running battle through the current stage; any stage but a StageBattle casts to null,
 * which passes down the chain.
 */
namespace Vorrelund;

public static partial class Utility
{
    // All three are null outside battles.
    public static Battle? GetBattle() => (StageManager.Instance.GetCurrentStage() as StageBattle)?.GetBattle();
    public static Unit? GetLocalUnit() => GetBattle()?.GetLocalUnit();
    public static LocalController? GetLocalController() => (StageManager.Instance.GetCurrentStage() as StageBattle)?.GetLocalController();
}

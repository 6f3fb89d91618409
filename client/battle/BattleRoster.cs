namespace Vorrelund;

/// Who and what is in the battle when it is made known.
public abstract partial class Battle
{
    /// A mode reads its own fields after these.
    protected virtual void ReadInfo(NetReader br)
    {
    }
}

namespace Vorrelund;

public enum ChipType { CPT_NONE, CPT_CHARACTER, CPT_BADGE }

/// <summary>A shard of a character or a badge; mExchangeRequires of them make a whole one.</summary>
public class ChipData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly ushort mType = row.U16();
    public readonly uint mPrototypeKind = row.U32();
    public readonly uint mExchangeRequires = row.U32();
}

public class ChipDataManager() : DataTable<ChipDataManager, uint, ChipData>("A chip data with the same kind ", row => new(row), chip => chip.mKind);

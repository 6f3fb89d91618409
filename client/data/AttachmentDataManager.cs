namespace Vorrelund;

public enum AttachmentType { AT_MUZZLE_MOD, AT_LOWER_RAIL, AT_UPPER_RAIL, AT_MAGAZINE, AT_STOCK, AT_COUNT }

public class AttachmentData(Row row) : ItemData(row)
{
    public readonly ushort mQuality = row.From(Own).U16();

    /// <summary>The guns that take it.</summary>
    public readonly uint[] mCompatibles = row.Many<uint>(row.U16(), row => row.U16());
    public readonly StatData[] mStats = row.SkipEmpty().Many(Defines.ATTACHMENT_STATS, row => new StatData(row));
    public readonly string mModel = row.Name();
    public readonly string mIcon = row.Name();
}

public class AttachmentDataManager()
    : DataTable<AttachmentDataManager, uint, AttachmentData>("An attachment data with the same kind ", row => new(row), item => item.mKind);

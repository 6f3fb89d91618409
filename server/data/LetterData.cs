namespace Vorrelund.Server;

/// <summary>A mail that the world sends, in the language of its servers.</summary>
internal class LetterData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly string mName = row.Text();
    public readonly string mDescription = row.Text();
    public readonly Reward[] mRewards = row.Many(Defines.MAIL_MAX_ATTACHMENTS, row => new Reward(row));
}

internal class LetterDataManager()
    : DataTable<LetterDataManager, uint, LetterData>("A letter data with the same kind ", row => new(row), mail => mail.mKind);

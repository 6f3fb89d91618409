namespace Vorrelund;

/// <summary>How the face of the model is built: with an eye of its own, or with a texture that changes.</summary>
public enum CharacterSkinVersion { CSV_0, CSV_1 }

public class CharacterSkinData(Row row)
{
    public readonly uint mKind = row.U32();
    public readonly string mName = row.Text();

    /// <summary>The character who can wear it.</summary>
    public readonly uint mApplicable = row.U32();
    public readonly ushort mUnlockType = row.U16();
    public readonly long mUnlockData = row.Int64();
    public readonly StatData[] mStats = row.Many(Defines.CHARACTER_SKIN_STATS, row => new StatData(row));
    public readonly ushort mVersion = row.U16();
    public readonly ushort mGender = row.U16();
    public readonly ushort mBodyType = row.U16();
    public readonly string mModel = row.Name();
    public readonly string mEye = row.Name();
    public readonly string mAnimator = row.Name();

    /// <summary>The model and the animator for the camp.</summary>
    public readonly string mModelShow = row.Name();
    public readonly string mAnimatorShow = row.Name();
    public readonly string mIcon = row.Name();
    public readonly string mPortrait = row.Name();
}

public class CharacterSkinDataManager()
    : DataTable<CharacterSkinDataManager, uint, CharacterSkinData>("A character skin data with the same kind ", row => new(row), skin => skin.mKind);

namespace Vorrelund;

/// <summary>A line about a set of skins, as high as its text.</summary>
public class SkinSetText
{
    private const string Template = "SkinSetText";
    private static readonly Color sDark = new(106, 106, 106);

    private readonly Node mGroup;
    private readonly Text mText;

    public SkinSetText(Node parent, Vector2 location)
    {
        mGroup = Utility.GetTemplate(AssetBundleNames.GUI, Template, parent);
        mGroup.Offset = location;
        mText = mGroup.Get<Text>("Text");
    }

    public void SetText(string text)
    {
        mText.Content = text;
        mText.Node.Height = mText.PreferredHeight;
        mGroup.Height = 2 * Math.Abs(mText.Node.Y) + mText.Node.Height;
    }

    public void SetActive(bool active)
    {
        mGroup.Get<Image>().Enabled = active;
        mText.Color = active ? Color.White : sDark;
    }

    public float GetHeight() => mGroup.Height;

    // ---------- all lines of a set

    public static void Clear(Node parent)
    {
        foreach (var row in parent.Children.Where(child => child.Name == Template)) row.Destroy();
    }

    /// <summary>Adds the skins of the set, the line below them, and the set's effects below that. Returns the y at which they end.</summary>
    public static float AddSet(Node parent, SkinSetData set, Node line, float y)
    {
        uint character = LocalPlayer.Instance.GetPlayerInfo().mCharacter;
        foreach (var skin in set.mSkins) Add(skin.mName, LocalPlayer.Instance.IsSkinAvailableForSkinSet(character, skin.mKind));
        y -= 4;
        line.Y = y;
        y -= 5;
        int worn = LocalPlayer.Instance.GetSkinSetAvailableSkins(character, set.mKind);
        foreach (var effect in set.mEffects)
            Add(Utility.GetText(TextDefines.TEXT_SKIN_SET_EFFECT_PREFIX, effect.mCount) + effect.mDescription, worn >= effect.mCount);
        return y;

        void Add(string text, bool active)
        {
            var row = new SkinSetText(parent, new Vector2(0, y));
            row.SetText(text);
            row.SetActive(active);
            y -= row.GetHeight() + 1;
        }
    }
}

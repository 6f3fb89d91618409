namespace Vorrelund.Tests;

/// <summary>A game with its tables and the models of people and things.</summary>
internal sealed class Wardrobe : IDisposable
{
    private readonly Game mGame = Game.Start(new Entry());

    private class Entry : Component
    {
        protected override void Update(float dt) => AssetBundleManager.Instance.Update(dt);
    }

    public Wardrobe(string folder = "Data")
    {
        AssetBundleManager.Instance.Folder = folder;
        var tables = new Bundle("Data/database");
        foreach (var table in DesignTables.All.Prepend(TextDataManager.Instance)) table.Load(tables.Get<string>(table.Asset));
        var bundles = new AssetBundleLoadingListener();
        bundles.Listen(UnitEntity.Prepare);
        mGame.Until(bundles.IsCompleted);
    }

    /// <summary>The look of a thing, by its model.</summary>
    public static SkinData Skin(string model) => SkinDataManager.Instance.GetData(Kind(model))!;
    public static uint Kind(string model) => SkinDataManager.Instance.GetDataList().Values.First(skin => skin.mModel[0] == model).mKind;

    /// <summary>A character in his own clothes.</summary>
    public static UnitEntity Person(uint character)
    {
        var person = new UnitEntity();
        var unit = UnitDataManager.Instance.GetData(character)!;
        person.SetUnit(unit, CharacterSkinDataManager.Instance.GetData(unit.mDefaultSkin), reset: false);
        return person;
    }

    public void Dispose() => mGame.Dispose();
}

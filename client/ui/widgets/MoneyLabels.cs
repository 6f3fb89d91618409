namespace Vorrelund;

/// <summary>The places of a window that show what the player has to spend.</summary>
public class MoneyLabels(Node window, params (string Path, CurrencyType Currency)[] labels)
{
    /// <summary>The materials of the forge, alike in all windows.</summary>
    public static readonly (string, CurrencyType)[] Materials =
    [
        ("GroupMaterial/Money_1", CurrencyType.CRT_REFORGE_MATERIAL_0),
        ("GroupMaterial/Money_2", CurrencyType.CRT_REFORGE_MATERIAL_1),
        ("GroupMaterial/Money_3", CurrencyType.CRT_REFORGE_MATERIAL_2),
        ("GroupMaterial/Money_4", CurrencyType.CRT_REFORGE_MATERIAL_3),
    ];

    public void Refresh()
    {
        foreach (var (path, currency) in labels) window.Get<Text>(path + "/Text").Content = LocalPlayer.Instance.GetMoney(currency).ToText("N0");
    }
}

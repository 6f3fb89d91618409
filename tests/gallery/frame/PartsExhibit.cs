namespace Vorrelund.Gallery;

/// <summary>The theme on one page: every part in every state. Keep it open while you write a window.</summary>
public class PartsExhibit : WindowExhibit
{
    protected override void OpenWindows()
    {
        var bundle = new Bundle("Data/gallery");
        var page = bundle.Get<Node>("Parts").Copy(Scene.Canvas);
        if (Settings.Instance.Language.IsChinese()) Translate(page, bundle.Get<string>("Parts"));

        foreach (var button in page.All<Button>())
        {
            if (button.Node.Name == "Hovered") ShowAs(button.Node, Button.HoveredVeil);
            if (button.Node.Name == "Pressed") ShowAs(button.Node, Button.PressedVeil);
        }

        foreach (var (quality, cell) in page.Get("Items/Qualities").Children.Index())
        {
            cell.Get<Image>("Quality").Color = cell.Get<Text>("Under").Color = Utility.GetQualityColor((Quality)quality);
            Fill(cell, "Rifle", 300);
        }
        var cells = page.Get("Items/Cells");
        Fill(cells.Get("Chosen"), "Backpack", 180);
        Fill(cells.Get("Hovered"), "Pistol", 180);
        Fill(cells.Get("Locked"), "Helmet", 180);

        void Fill(Node cell, string model, int width) => cell.Get<Image>("Icon").Sprite = Studio.Photograph(bundle.Get<Node>(model), width, 180);
    }

    /// <summary>Shows a button as if the mouse were on it.</summary>
    private static void ShowAs(Node button, Color veil)
        => new Node("Veil", button) { Index = 0 }.Add(new Image { Sprite = button.Get<Image>().Sprite, Color = veil });

    /// <summary>Each line holds an English text and its two Chinese ones.</summary>
    private static void Translate(Node page, string lines)
    {
        int column = Settings.Instance.Language == Language.ChineseSimplified ? 1 : 2;
        var texts = lines.Split('\n').Select(line => line.Split('\t')).Where(columns => columns.Length == 3)
            .ToDictionary(columns => columns[0], columns => columns[column]);
        foreach (var text in page.All<Text>()) text.Content = texts.GetValueOrDefault(text.Content, text.Content);
    }
}

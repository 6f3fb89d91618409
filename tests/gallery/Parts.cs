namespace Vorrelund.Gallery;

/// The theme on one page: every part in every state. Keep it open while you write a window.
public class Parts : Exhibit
{
    public override void Open()
    {
        Studio.ShowWoods(blurred: true);
        var page = Studio.Window("Parts");
        foreach (var button in page.All<Button>())
        {
            if (button.Node.Name == "Hovered") ShowAs(button.Node, Button.HoveredVeil);
            if (button.Node.Name == "Pressed") ShowAs(button.Node, Button.PressedVeil);
        }
        foreach (var cell in page.Get("Items/Qualities").Children) cell.Get<Image>("Icon").Picture = Studio.Photograph("Rifle", 300, 180);
        var cells = page.Get("Items/Cells");
        cells.Get<Image>("Chosen/Icon").Picture = Studio.Photograph("Backpack", 180, 180);
        cells.Get<Image>("Hovered/Icon").Picture = Studio.Photograph("Pistol", 180, 180);
        cells.Get<Image>("Locked/Icon").Picture = Studio.Photograph("Helmet", 180, 180);
    }

    /// As if the mouse were there.
    private static void ShowAs(Node button, Color veil)
        => new Node("Veil", button) { Index = 0 }.Add(new Image { Picture = button.Get<Image>().Picture, Color = veil });
}

namespace Vorrelund;

/// <summary>A page of perks from the Pell platform: rows of silver, each received once or once a day.</summary>
public abstract class PellPage : GUIEntity
{
    private const uint TextNotEntitled = 10160;

    private readonly List<(Node Button, Node Received, Func<bool> IsReceived)> mRows = [];

    protected static PlayerInfo Player => LocalPlayer.Instance.GetPlayerInfo();

    /// <summary>Refreshes in every frame, since the daily perks come back at midnight.</summary>
    public override void Update(float deltaTime) => Refresh();

    public void Refresh()
    {
        foreach (var (button, received, isReceived) in mRows)
        {
            received.Active = isReceived();
            button.Active = !received.Active;
        }
    }

    protected void OpenPage(string template)
    {
        Open(template);
        AddButton("Panel/ButtonClose", Close);
    }

    /// <summary>Adds a perk. Everybody sees its button; players who are not entitled to the perk are told so.</summary>
    protected void AddRow(string path, long silver, NetMessage request, Func<bool> isReceived, Func<bool> isReceivable)
    {
        var row = mWindow.Get(path);
        RewardRow.Add(row, [new Reward(RewardType.RT_MOENY, (uint)CurrencyType.CRT_SILVER, (uint)silver)], new Vector2(265, 0));
        var button = row.AddButton("ButtonReceive", () =>
        {
            if (isReceivable()) Send(new NetPacket(request));
            else MessageboxManager.Instance.Show(Utility.GetText(TextNotEntitled), Messagebox.Buttons.OK);
        });
        mRows.Add((button.Node, row.Get("ReceivedBG"), isReceived));
    }
}

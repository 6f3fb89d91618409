namespace Vorrelund;

/// <summary>One square of the spawn map. A click on it asks for one of the places in it.</summary>
public class MapGrid
{
    public enum Status { Available, Possessed, Self, Invalid }

    private const float NaturalSize = 80;

    /// <summary>Which quarters of the mark take the colour of the first, second ... teammate: so each has a fair share of it.</summary>
    private static readonly int[][] sQuarters = [[0, 1, 2, 3], [1, 2], [2], [3]];

    private readonly List<ushort> mNodes = [];
    private readonly Image mStatusImg;
    private readonly Node mTeamStatusGroup;
    private Status mStatus;

    public MapGrid(Node map, Vector2 position, Vector2 size, Action<MapGrid> clicked)
    {
        var group = Utility.GetTemplate(AssetBundleNames.GUI, "SpawnMapGrid", map);
        (group.Offset, group.Size) = (position, size);
        mStatusImg = group.Get<Image>();
        mTeamStatusGroup = group.Get("TeamStatus");
        mTeamStatusGroup.Scale = new Vector3(size.X / NaturalSize, size.Y / NaturalSize, 1);
        group.Get<Button>().Clicked += () => clicked(this);
        SetStatus(Status.Invalid);
    }

    public Status GetStatus() => mStatus;
    public void AddNode(ushort node) => mNodes.Add(node);

    /// <summary>One of the square's places that no other team holds, at random; null if there is none.</summary>
    public ushort? PickNode(SpawnPointChooser chooser, Unit self)
    {
        ushort[] free = [.. mNodes.Where(node => IsOpenTo(self, chooser.GetNodeUnits(node)!))];
        return free.Length == 0 ? null : Utility.RandomPick(free);
    }

    /// <summary>Shows who holds its places now.</summary>
    public void RefreshStatus(SpawnPointChooser chooser, Unit? self)
    {
        if (mNodes.Count == 0 || self == null) return;
        var holders = mNodes.Select(node => chooser.GetNodeUnits(node)!).ToArray();
        Unit[] team = [.. holders.SelectMany(units => units).Where(self.IsFriendly)];
        if (team.Contains(self)) SetStatus(Status.Self);
        else SetStatus(Array.Exists(holders, units => IsOpenTo(self, units)) ? Status.Available : Status.Possessed);

        mTeamStatusGroup.Active = team.Length > 0;
        foreach (var (member, quarters) in team.Zip(sQuarters))
            foreach (int quarter in quarters)
                mTeamStatusGroup.Get<Image>(quarter.ToText()).Color = Utility.GetTeamMemberColor(self.GetBattle().GetTeamPosition(member));
    }

    public void SetOpacity(byte alpha) => mStatusImg.Color = Color.White with { A = alpha };

    private static bool IsOpenTo(Unit self, IReadOnlyList<Unit> holders) => holders.Count == 0 || holders[0].IsFriendly(self);

    private void SetStatus(Status status)
    {
        mStatus = status;
        mStatusImg.Sprite = Utility.GetAsset<Texture>(AssetBundleNames.GUI, status switch
        {
            Status.Possessed => "VL_UI_SpawnMap_GridPossessed",
            Status.Invalid => "VL_UI_SpawnMap_GridInvalid",
            _ => "VL_UI_SpawnMap_GridAvailable",
        });
    }
}

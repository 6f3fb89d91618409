namespace Vorrelund;

/// <summary>Which team starts where: every player may hold one place, and a place belongs to one team.</summary>
public class SpawnPointChooser
{
    public const ushort NODE_NOT_CHOOSE = 0xFFFF;

    private readonly List<List<Unit>> mNodeMap = [];
    private readonly Dictionary<uint, ushort> mUnitNodeMap = [];

    /// <summary>Sets up the places, and the players who may choose one. Bots do not choose.</summary>
    public void Init(int nodeCount, IEnumerable<Unit> units)
    {
        for (int i = 0; i < nodeCount; i++) mNodeMap.Add([]);
        foreach (var unit in units)
            if (unit.GetCombatant() is Player) mUnitNodeMap[unit.GetID()] = NODE_NOT_CHOOSE;
    }

    /// <summary>Who holds the place, in the order in which they chose it; null if there is no such place.</summary>
    public IReadOnlyList<Unit>? GetNodeUnits(ushort node) => node < mNodeMap.Count ? mNodeMap[node] : null;

    /// <summary>The unit's place; NODE_NOT_CHOOSE if it has none.</summary>
    public ushort QueryUnitNode(Unit unit) => mUnitNodeMap.GetValueOrDefault(unit.GetID(), NODE_NOT_CHOOSE);

    /// <summary>Gives the unit a place, and frees its old one. False if the unit may not have the place.</summary>
    public bool ChooseNode(Unit unit, ushort node, out ushort oldNode)
    {
        oldNode = NODE_NOT_CHOOSE;
        if (GetNodeUnits(node) is not { } holders || !mUnitNodeMap.TryGetValue(unit.GetID(), out ushort current)) return false;
        if (node == current || holders.Count > 0 && holders[0].IsHostile(unit)) return false;

        CancelChoice(unit, out oldNode);
        mNodeMap[node].Add(unit);
        mUnitNodeMap[unit.GetID()] = node;
        return true;
    }

    /// <summary>Frees the unit's place. False if it had none.</summary>
    public bool CancelChoice(Unit unit, out ushort oldNode)
    {
        oldNode = QueryUnitNode(unit);
        if (oldNode == NODE_NOT_CHOOSE) return false;
        mNodeMap[oldNode].Remove(unit);
        mUnitNodeMap[unit.GetID()] = NODE_NOT_CHOOSE;
        return true;
    }
}

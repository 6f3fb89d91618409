namespace Vorrelund.Gallery;

/// <summary>The player and his friend have chosen, and so have others.</summary>
public class SpawnMapExhibit : BattleExhibit
{
    protected override uint Map => Ember;
    protected override Battle.State Until => Battle.State.PRELOADED;

    protected override void Begin(Battle battle)
    {
        ushort[] nodes = [44, 44, 61, 61, 17, 72];
        for (uint i = 0; i < nodes.Length; i++) Say(new NetPacket(NetMessage.MSG_SPAWN_CHOICE).Push(FirstUnit + i).Push(nodes[i]));
    }
}

/// <summary>No battle stands behind it yet, and nobody has come.</summary>
public class SpawnMapAloneExhibit : LobbyExhibit
{
    protected override void OpenWindow()
    {
        var map = GUISystem.Instance.AddEntity<GUIEntitySpawnMap>();
        map.Setup(new SpawnPointChooser(), MapDataManager.Instance.GetData(1)!);
        map.Show();
        map.SetDuration(20);
        GUISystem.Instance.AddEntity<GUIEntityLag>();
    }
}

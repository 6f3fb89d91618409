/*
 * Opens the lobby's camp over the game with the player and three party members. Open closes the
 * login window and starts the loading, and Enter waits for it to complete. Only then does it read
 * the design tables, load the scene, fill the party and set up the camp, which Update and
 * OnStopped pass their calls to.
 */
namespace Vorrelund.Gallery;

/// The camp of the lobby with a full party.
public class Camp : Exhibit
{
    private readonly AssetBundleLoadingListener mLoadingListener = new();
    private readonly SceneLoader mSceneLoader = new(AssetBundleNames.SceneHall);
    private readonly Vorrelund.Camp mCamp = new();

    public override bool InTheGame => true;

    public override void Open()
    {
        GUISystem.Instance.RemoveEntity<GUIEntityLogin>();
        mLoadingListener.Listen(() =>
        {
            mSceneLoader.Prepare();
            AssetBundleManager.Instance.Load(AssetBundleNames.Database);
        });
        Node.Run(Enter());
    }

    protected override void Update(float dt) => mCamp.Update(dt);
    protected override void OnStopped() => mCamp.Destroy();

    private IEnumerable<float> Enter()
    {
        while (!mLoadingListener.IsCompleted()) yield return 0;
        foreach (var table in DesignTables.All) table.LoadFrom(AssetBundleNames.Database);
        mSceneLoader.Load();

        LocalPlayer.Instance.GetPlayerInfo().mCharacter = 1;
        LocalPlayer.Instance.GetParty().Clear();
        // The player is character 1, so the members take 2 to 4 and all four differ.
        for (uint character = 2; character <= 4; character++) LocalPlayer.Instance.GetParty().AddMember(Member(character));
        mCamp.Setup();
    }

    private static PartyMember Member(uint character)
    {
        // PartyMember reads itself from a packet, so the order and types here must match its
        // reader.
        var frame = new NetPacket(NetMessage.MSG_PARTY_JOIN).Push(character);
        for (int i = 0; i < 11; i++) frame.Push(0u);      // no name, no memberships
        frame.Push(character).Push(0u).Push(0u).Push((ushort)0);
        return new PartyMember(new NetReader(frame.Base.ToArray()));
    }
}

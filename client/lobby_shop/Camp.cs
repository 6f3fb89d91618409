namespace Vorrelund;

/// <summary>The people in the lobby's scene: the player, and beside him his party.</summary>
public class Camp
{
    public enum Mode
    {
        Idle,

        /// <summary>Only the player's own character is shown.</summary>
        Inspect,
    }

    private record Spot(Vector3 Position, float Yaw, int Idle);

    private static readonly Spot sLocalSpot = new(new Vector3(0.8f, 0.11f, -2.32f), 90, 0);
    private static readonly Spot[] sTeammateSpots =
    [
        new(new Vector3(-4.6f, 0.11f, 1.5f), 58.597f, 1),
        new(new Vector3(1.5f, 0.11f, -8.9f), 71.939f, 2),
        new(new Vector3(-4, 0.11f, -8.4f), 76.302f, 3),
    ];

    /// <summary>The idle animation on the chair, and the posture in it that turns the chair.</summary>
    private const int ChairIdle = 2, ChairPosture = 2;

    /// <summary>The seconds between two looks at what the player wears.</summary>
    private const float LookTime = 0.5f;

    private readonly DressingRoom mLocalDressingRoom = new();
    private readonly List<DressingRoom> mTeammateDressingRooms = [];
    private PartyMember[] mTeammates = [];
    private uint[] mLocalLook = [];
    private CampCameraController? mCameraController;
    private Animator? mChair;
    private Mode mMode;
    private float mLookAge;

    public CampCameraController? GetCameraController() => mCameraController;
    public DressingRoom GetLocalDressingRoom() => mLocalDressingRoom;
    public IReadOnlyList<DressingRoom> GetTeammateDressingRooms() => mTeammateDressingRooms;

    /// <summary>Called once, when the scene and the player's account are loaded.</summary>
    public void Setup()
    {
        mCameraController = new CampCameraController();
        mCameraController.Setup();
        mChair = Scene.World.Search("Lobby_Chair@Rotate")?.Find<Animator>();

        Place(mLocalDressingRoom, sLocalSpot);
        RestoreLocalDressingRoom(PlayersCharacter);
        RebuildTeammateDressingRooms();
    }

    /// <summary>Shows at once who joins or leaves the party, and soon who changes character or clothes.</summary>
    public void Update(float deltaTime)
    {
        if (!mTeammates.SequenceEqual(GetTeammates())) RebuildTeammateDressingRooms();
        mLookAge += deltaTime;
        if (mMode == Mode.Idle && mLookAge > LookTime)
        {
            mLookAge = 0;
            if (!mLocalLook.SequenceEqual(GetLocalLook(PlayersCharacter))) RestoreLocalDressingRoom(PlayersCharacter);
        }

        mCameraController?.Update(deltaTime);
        mLocalDressingRoom.Update(deltaTime);
        foreach (var room in mTeammateDressingRooms) room.Update(deltaTime);
    }

    public void Destroy()
    {
        Leave(mLocalDressingRoom);
        ClearTeammates();
    }

    public void SetMode(Mode mode)
    {
        mMode = mode;
        mCameraController?.SetMode(CampCameraController.Mode.Center);
        if (mode == Mode.Idle) RestoreLocalDressingRoom(PlayersCharacter);
        foreach (var room in mTeammateDressingRooms) room.GetUnitEntity().SetVisible(mode == Mode.Idle);
    }

    /// <summary>Shows one of the player's characters as he has dressed it.</summary>
    public void RestoreLocalDressingRoom(uint character)
    {
        mLocalLook = GetLocalLook(character);
        mLocalDressingRoom.UnEquip();
        if (UnitDataManager.Instance.GetData(character) == null) return;
        mLocalDressingRoom.SetUnit(character, LocalPlayer.Instance.GetCharacterManager().GetCharacterSkin(character));
        foreach (uint skin in GetLocalClothes(character)) mLocalDressingRoom.Equip(skin);
    }

    private static uint[] GetLocalLook(uint character)
        => [character, LocalPlayer.Instance.GetCharacterManager().GetCharacterSkin(character), .. GetLocalClothes(character)];

    private static IEnumerable<uint> GetLocalClothes(uint character)
        => GetClothes(kind => LocalPlayer.Instance.GetSkinKindApplying(character, SkinApplicableType.SAT_EQUIPMENT, kind));

    private static uint PlayersCharacter => LocalPlayer.Instance.GetPlayerInfo().mCharacter;

    private static IEnumerable<PartyMember> GetTeammates()
        => LocalPlayer.Instance.GetParty().GetMembers().Where(member => member.mGUID != LocalPlayer.Instance.GetDUID().mSub);

    /// <summary>When somebody leaves, the others move up.</summary>
    public void RebuildTeammateDressingRooms()
    {
        ClearTeammates();
        mTeammates = [.. GetTeammates()];
        foreach (var (member, spot) in mTeammates.Zip(sTeammateSpots))
        {
            var room = new DressingRoom();
            Place(room, spot);
            room.SetUnit(member.mCharacter, member.GetCharacterSkin());
            foreach (uint skin in GetClothes(kind => member.GetSkinKindApplying(SkinApplicableType.SAT_EQUIPMENT, kind))) room.Equip(skin);
            room.GetUnitEntity().SetVisible(mMode == Mode.Idle);
            mTeammateDressingRooms.Add(room);
        }
    }

    private void ClearTeammates()
    {
        mTeammateDressingRooms.ForEach(Leave);
        mTeammateDressingRooms.Clear();
    }

    private void Place(DressingRoom room, Spot spot)
    {
        var person = room.GetUnitEntity();
        person.SetPosition(spot.Position);
        person.SetRotation(Quaternion.FromAngles(0, spot.Yaw, 0));
        person.SetCombat(false);
        person.SetIdle(spot.Idle);
        room.IdlePosture += HandleIdlePosture;
    }

    private void Leave(DressingRoom room)
    {
        room.IdlePosture -= HandleIdlePosture;
        room.Destroy();
    }

    /// <summary>The skin that is worn of each kind of clothes.</summary>
    private static IEnumerable<uint> GetClothes(Func<uint, uint> getSkin)
    {
        for (var slot = EquipmentSlot.ES_HAT; slot <= EquipmentSlot.ES_GLOVE; slot++)
            if (EquipmentDataManager.Instance.GetDataByEquipmentSlot(slot) is { } equipment
                && getSkin(equipment.mKind) is not Defines.INVALID_KIND and var skin) yield return skin;
    }

    private void HandleIdlePosture(DressingRoom dressingRoom, int posture)
    {
        if (posture == ChairPosture && dressingRoom.GetUnitEntity().GetIdle() == ChairIdle) mChair?.Play("Rotate");
    }
}

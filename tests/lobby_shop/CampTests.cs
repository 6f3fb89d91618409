namespace Vorrelund.Tests;

public class CampTests
{
    [Fact]
    public void ThePartyStandsInItsOrderAndMovesUp()
    {
        using var game = new Wardrobe();
        LocalPlayer.Instance.SetDUID(new DUID(3, AccountLink.Me));
        LocalPlayer.Instance.GetPlayerInfo().mCharacter = 1;
        var chair = new Node("Lobby_Chair@Rotate", Scene.World);
        var party = LocalPlayer.Instance.GetParty();
        foreach (uint guid in new[] { 7u, AccountLink.Me, 8u, 9u }) party.AddMember(Member(guid, character: guid % 3 + 1));
        var camp = new Camp();

        camp.Setup();
        camp.Update(0);
        Assert.Equal([2, 3, 1], camp.GetTeammateDressingRooms().Select(room => room.GetUnitEntity().GetUnit()!.mKind));
        var second = camp.GetTeammateDressingRooms()[1].GetUnitEntity();
        Assert.Equal((new Vector3(1.5f, 0.11f, -8.9f), 2), (second.GetEntity()!.Position, second.GetIdle()));

        party.RemoveMember(7);
        camp.SetMode(Camp.Mode.Inspect);
        camp.RebuildTeammateDressingRooms();
        camp.Update(0);
        var people = camp.GetTeammateDressingRooms().Select(room => room.GetUnitEntity()).ToArray();
        Assert.Equal([3, 1], people.Select(person => person.GetUnit()!.mKind));
        Assert.Equal(new Vector3(-4.6f, 0.11f, 1.5f), people[0].GetEntity()!.Position);
        Assert.All(people, person => Assert.Equal(0, person.GetEntity()!.Opacity));

        // What was only tried on is gone when the player comes home.
        var local = camp.GetLocalDressingRoom().GetUnitEntity();
        camp.GetLocalDressingRoom().SetUnit(3, 6);
        camp.GetLocalDressingRoom().Equip(Wardrobe.Kind("VL_Weapon_Pistol_Wren"));
        camp.Update(0);
        camp.SetMode(Camp.Mode.Idle);
        camp.Update(0);
        Assert.Equal((1u, 1u, null), (local.GetUnit()!.mKind, local.GetSkin()!.mKind, local.GetArmedWeaponEntity()));
        Assert.All(people, person => Assert.Equal(1, person.GetEntity()!.Opacity));

        camp.Destroy();
        Assert.Equal([chair], Scene.World.Children);
        Assert.Empty(Log.Problems);
    }

    private static PartyMember Member(uint guid, uint character)
        => new(new NetReader(Wire.Packet(NetMessage.MSG_PARTY_JOIN, guid, AccountLink.Card("Wren"), character, 0u, 0u, (ushort)0)));

    [Fact]
    public void TheCameraKeepsItsPlaceAndTheWindowsFitIt()
    {
        using var game = new Wardrobe();
        var camera = new Node("Camera", Scene.World).Add(new Camera());
        var controller = new CampCameraController();
        controller.Setup();
        controller.SetBlurEnabled(true);
        foreach (var size in new[] { new Vector2(1920, 1080), new Vector2(1920, 1440), new Vector2(2520, 1080) })
        {
            Scene.Canvas.Size = size;
            camera.Node.Position = Vector3.Zero;
            controller.Update(0);
            Assert.Equal((new Vector3(10.5f, 4, 1.6f), true), (camera.Node.Position, camera.Blurred));

            // The head of who stands by the car is below his row, which is anchored to the middle of the window.
            var head = camera.ToScreen(new Vector3(-4.6f, 0.11f + 3.6f, 1.5f)) - size / 2;
            Assert.Equal(1267 + 160 - 960, head.X, 12f);
            Assert.InRange(head.Y, 540 - 149 - 300, 540 - 149 - 100);
        }
    }
}

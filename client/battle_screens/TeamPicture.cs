namespace Vorrelund;

/// <summary>The player and his teammates side by side, as they looked in the battle, drawn into an image.</summary>
public class TeamPicture
{
    /// <summary>Where the people stand, from the middle outwards: to the side, and back. Each turns a little towards the middle.</summary>
    private static readonly Vector3[] sPositions = [new(0, 0, 0), new(1.75f, 0, -0.6f), new(-1.75f, 0, -0.6f), new(3.5f, 0, -1.2f)];
    private const float TurnPerUnit = -8;

    /// <summary>The poses that the people take in turn; the values of the animation graph.</summary>
    private static readonly int[] sCheering = [4, 5], sBeaten = [6];

    private readonly List<DressingRoom> mPeople = [];
    private readonly Node mScene = Utility.GetTemplate(AssetBundleNames.GUI, "TeamPicture", Scene.World);
    private readonly Image mImage;

    public TeamPicture(Image image, Unit local, bool won)
    {
        Scene.Camera.Layers &= ~RenderLayer.UnitBox;
        mImage = image;
        image.Sprite = mScene.Get<Camera>("Camera").Target = new Texture((int)image.Node.Width, (int)image.Node.Height);

        var team = local.GetBattle().GetTeamMembers(local.GetTeam()).OrderBy(member => member != local).Zip(sPositions).ToList();
        var middle = Vector3.UnitX * team.Average(member => member.Second.X);
        foreach (var (member, position) in team)
        {
            var person = new DressingRoom { ChangesPosture = false };      // the beaten must not cheer
            person.SetLayer(RenderLayer.UnitBox);
            person.GetUnitEntity().SetCombat(false);
            person.GetUnitEntity().SetPosition(mScene.Position + position - middle);
            person.GetUnitEntity().SetRotation(Quaternion.FromAngles(0, (position - middle).X * TurnPerUnit, 0));
            var moods = won ? sCheering : sBeaten;
            person.GetUnitEntity().SetIdle(moods[mPeople.Count % moods.Length]);
            UnitBox.Dress(person, member);
            mPeople.Add(person);
        }
        var own = image.Node.Get("Own");
        own.Active = team.Count > 1;
        own.X = mScene.Get<Camera>("Camera").ToScreen(mScene.Position - middle).X;
    }

    public void Update(float deltaTime)
    {
        foreach (var person in mPeople) person.Update(deltaTime);
    }

    public void Destroy()
    {
        mImage.Node.Active = false;
        mImage.Sprite = null;
        foreach (var person in mPeople) person.Destroy();
        mScene.Destroy();
    }
}

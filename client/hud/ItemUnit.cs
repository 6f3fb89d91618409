namespace Vorrelund;

/// <summary>The mark of one unit on a map: it points where the unit looks, and what is written on it stays upright.</summary>
public class ItemUnit
{
    private const float UprightAngle = -45;

    private readonly Unit mUnit;
    private readonly Node mGroup, mDead, mDirection, mStatus, mTeamPosition;

    public ItemUnit(Unit unit, Node parent)
    {
        mUnit = unit;
        mGroup = Utility.GetTemplate(AssetBundleNames.GUI, "MinimapItemUnit", parent);
        mGroup.Index = 0;
        mDead = mGroup.Get("Dead");
        mDirection = mGroup.Get("Direction");
        mStatus = mDirection.Get("Status");
        mTeamPosition = mDirection.Get("TeamPosition");

        var battle = unit.GetBattle();
        bool local = unit == battle.GetLocalUnit();
        mDirection.Get<Image>("View").Enabled = local;
        mDirection.Get<Image>("Arrow").Enabled = !local;
        mDirection.Get<Image>("Background").Color = Utility.GetTeamMemberColor(battle.GetTeamPosition(unit));
        mTeamPosition.Get<Text>().Content = battle.GetTeamSize(unit.GetTeam()) > 1 ? battle.GetTeamPosition(unit).ToText() : "";
    }

    public void Destroy() => mGroup.Destroy();
    public Vector3 GetUnitWorldPosition() => mUnit.GetVisual().GetPosition();

    public void Update(Vector2 position)
    {
        mGroup.Offset = position;
        float angle = -MathHelper.AngleAroundAxis(Vector3.UnitZ, mUnit.GetVisionForward(), Vector3.UnitY);
        mGroup.LocalRotation = Quaternion.FromAngles(0, 0, angle);
        mDead.LocalRotation = mStatus.LocalRotation = mTeamPosition.LocalRotation = Quaternion.FromAngles(0, 0, UprightAngle - angle);

        mDead.Active = mUnit.IsDead();
        mDirection.Active = !mUnit.IsDead();
        string status = "";
        if (mUnit.IsDown()) status = "VL_UI_TeamPanel_Status_Down";
        else if (mUnit.IsMounted()) status = "VL_UI_TeamPanel_Status_Mount";
        (mStatus.Active, mTeamPosition.Active) = (status != "", status == "");
        if (status != "") mStatus.Get<Image>().Sprite = Utility.GetAsset<Texture>(AssetBundleNames.GUI, status);
    }
}

namespace Vorrelund.Gallery;

/// <summary>A rifle beside the one that the character carries, and a set of clothes.</summary>
public class SkinTooltipsExhibit : LobbyExhibit
{
    protected override void OpenWindow()
    {
        var (_, found) = Sample.FillRifles();
        Sample.Point(new Vector2(-100, -100), SkinCompareTooltip.Name,
            (SkinCompareTooltip.DataSkin, found), (SkinCompareTooltip.DataCharacter, Sample.Character));
        Sample.Point(new Vector2(700, -100), SkinSetTooltip.Name, (SkinSetTooltip.DataSet, SkinSetDataManager.Instance.GetDataList().Keys.First()));
    }
}

namespace Vorrelund;

/// <summary>The tiers of the ladder, and how many ranks each has.</summary>
public class GUIEntityLadder : GUIEntity, GUIEntity.IModal
{
    private const uint TextRanks = 15285;

    public override void Initialise()
    {
        Open("Ladder");
        AddButton("Panel/Background/ButtonClose", Close);
        foreach (var (index, group) in LadderGroupDataManager.Instance.GetDataList().Values.Index())
        {
            if (mWindow.Find($"Panel/Rank_{index + 1}") is not { } row) break;
            row.SetPicture("Icon", group.mIcon);
            row.SetText("DescGroup/Title", group.mName);
            row.SetText("DescGroup/Ranks", Utility.GetText(TextRanks, group.mLadders.Count));
        }
    }
}

namespace Vorrelund;

/// <summary>Everybody in the battle side by side, who has most kills furthest left. No battle opens it.</summary>
public class GUIEntityScoreBoard : GUIEntity
{
    private readonly List<Item> mItems = [];

    public override void Initialise() => Open("ScoreBoard");

    public void Setup(Battle battle)
    {
        foreach (var combatant in battle.GetPlayers().Concat<Combatant>(battle.GetBots())) mItems.Add(new Item(mWindow, combatant));
        Refresh();
    }

    public void HandleUnitKilled(Unit unit) => Refresh();
    public void HandleUnitRespawn(Unit unit) => Refresh();

    public void Refresh()
    {
        int rank = 0;
        foreach (var item in mItems.OrderBy(item => item.GetCombatant(), Comparer<Combatant>.Create(Combatant.CompareByKills)))
        {
            item.SetRank(++rank, mItems.Count);
            item.Refresh();
        }
    }

    private class Item
    {
        private const float Step = 48;

        private static readonly Color PortraitColorFriendly = new(105, 186, 121), PortraitColorHostile = new(186, 105, 105);
        private static readonly Color ScoreColor = new(170, 170, 170), ColorLocal = Color.White;

        private readonly Node mGroup;
        private readonly Combatant mCombatant;
        private readonly Text mScore, mName;

        public Item(Node parent, Combatant combatant)
        {
            mCombatant = combatant;
            mGroup = Utility.GetTemplate(AssetBundleNames.GUI, "ScoreBoardItem", parent);
            mScore = mGroup.Get<Text>("ScoreGroup/Score");
            mName = mGroup.Get<Text>("Name");
            mScore.Color = mName.Color = IsLocal ? ColorLocal : ScoreColor;

            bool hostile = combatant.GetUnit() is { } unit && combatant.GetBattle().GetLocalUnit()?.IsHostile(unit) == true;
            var sideColor = hostile ? PortraitColorHostile : PortraitColorFriendly;
            var color = IsLocal ? ColorLocal : sideColor;
            foreach (var part in mGroup.Get("PortraitGroup").Children) part.Get<Image>().Color = color;
        }

        private bool IsLocal => mCombatant == mCombatant.GetBattle().GetLocalPlayer();

        public Combatant GetCombatant() => mCombatant;

        public void SetRank(int rank, int ranks)
        {
            mGroup.X = (ranks - rank) * -Step;
            mName.Enabled = IsLocal || rank == 1;
        }

        public void Refresh()
        {
            bool alive = mCombatant.GetUnit()?.IsAlive() == true;
            mGroup.Get("PortraitGroup/Portrait").Active = alive;
            mGroup.Get("PortraitGroup/Death").Active = !alive;
            mScore.Content = mCombatant.GetBattleScore().mKills.ToText();
            mName.Content = Text.Escape(mCombatant.GetName());
        }
    }
}

namespace Vorrelund.Server;

/// <summary>Silver for the members of the Pell platform, and for those who play in its hall.</summary>
internal static class PellPresents
{
    [Answers(
        NetMessage.MSG_PELL_BLUE_VIP_REWARD_BEGINNER_RECEIVE, NetMessage.MSG_PELL_BLUE_VIP_REWARD_DAILY_RECEIVE,
        NetMessage.MSG_PELL_BLUE_VIP_REWARD_YEAR_DAILY_RECEIVE, NetMessage.MSG_PELL_BLUE_VIP_REWARD_SUPER_DAILY_RECEIVE,
        NetMessage.MSG_PELL_YELLOW_VIP_REWARD_BEGINNER_RECEIVE, NetMessage.MSG_PELL_YELLOW_VIP_REWARD_DAILY_RECEIVE,
        NetMessage.MSG_PELL_YELLOW_VIP_REWARD_YEAR_DAILY_RECEIVE, NetMessage.MSG_PELL_YELLOW_VIP_REWARD_SUPER_DAILY_RECEIVE,
        NetMessage.MSG_PELL_GAME_REWARD_BEGINNER_RECEIVE, NetMessage.MSG_PELL_GAME_REWARD_DAILY_RECEIVE)]
    internal static void Receive(Visitor visitor, Request request)
    {
        var (account, player, calendar) = (visitor.Account, visitor.Player, visitor.World.Calendar);
        bool inHall = account.Channel.Equals(Defines.CHANNEL_PELLGAME, StringComparison.OrdinalIgnoreCase);
        Once(new(Defines.PELL_GAME_REWARD_BEGINNER, NetMessage.MSG_PELL_GAME_REWARD_BEGINNER_RECEIVE), inHall, ref player.GameHallBeginnerPresent);
        Daily(new(Defines.PELL_GAME_REWARD_DAILY, NetMessage.MSG_PELL_GAME_REWARD_DAILY_RECEIVE), inHall, ref player.GameHallPresentTime);
        PayMember(PellPerks.OfBlue(account.Blue.Level), account.Blue, player.BluePresents);
        PayMember(PellPerks.OfYellow(account.Yellow.Level), account.Yellow, player.YellowPresents);

        void PayMember(PellPerks perks, Membership membership, MemberPresents taken)
        {
            if (!membership.Member) return;
            Once(perks.Beginner, entitled: true, ref taken.Beginner);
            Daily(perks.Daily, entitled: true, ref taken.Day);
            Daily(perks.YearDaily, membership.Year, ref taken.DayOfYearMember);
            Daily(perks.SuperDaily, membership.Super, ref taken.DayOfSuperMember);
        }

        // These two pay a perk only if it is the one that was asked for.
        void Once(PellPerks.Perk perk, bool entitled, ref bool taken)
        {
            if (perk.Request != request.Message || !entitled || taken) return;
            taken = true;
            visitor.Goods.Earn(CurrencyType.CRT_SILVER, perk.Silver);
            visitor.Send(new ServerPacket(perk.Request).I64(perk.Silver));
        }

        void Daily(PellPerks.Perk perk, bool entitled, ref long takenAt)
        {
            if (perk.Request != request.Message || !entitled || takenAt >= calendar.Today) return;
            takenAt = calendar.Now;
            visitor.Goods.Earn(CurrencyType.CRT_SILVER, perk.Silver);
            visitor.Send(new ServerPacket(perk.Request).I64(takenAt).I64(perk.Silver));
        }
    }
}

namespace Vorrelund.Server;

/// Silver for the members of the Pell platform, and for those who play in its hall.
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
        var (blue, yellow, blueTaken, yellowTaken) = (account.Blue, account.Yellow, player.BluePresents, player.YellowPresents);
        long silver;
        bool inHall = account.Channel.Equals(Defines.CHANNEL_PELLGAME, StringComparison.OrdinalIgnoreCase);
        switch (request.Message)
        {
            case NetMessage.MSG_PELL_BLUE_VIP_REWARD_BEGINNER_RECEIVE:
                Once(blue.Member, ref blueTaken.Beginner, Defines.PELL_BLUE_VIP_REWARD_BEGINNER);
                break;
            case NetMessage.MSG_PELL_BLUE_VIP_REWARD_DAILY_RECEIVE:
                int level = Math.Clamp(blue.Level, Defines.PELL_BLUE_VIP_LEVEL_MIN, Defines.PELL_BLUE_VIP_LEVEL_MAX);
                silver = Defines.PELL_BLUE_VIP_REWARD_DAILY_BASE + Defines.PELL_BLUE_VIP_REWARD_DAILY_EXTRA * level;
                Daily(blue.Member, ref blueTaken.Day, silver);
                break;
            case NetMessage.MSG_PELL_BLUE_VIP_REWARD_YEAR_DAILY_RECEIVE:
                Daily(blue.Member && blue.Year, ref blueTaken.DayOfYearMember, Defines.PELL_BLUE_VIP_REWARD_YEAR_DAILY);
                break;
            case NetMessage.MSG_PELL_BLUE_VIP_REWARD_SUPER_DAILY_RECEIVE:
                Daily(blue.Member && blue.Super, ref blueTaken.DayOfSuperMember, Defines.PELL_BLUE_VIP_REWARD_SUPER_DAILY);
                break;

            case NetMessage.MSG_PELL_YELLOW_VIP_REWARD_BEGINNER_RECEIVE:
                Once(yellow.Member, ref yellowTaken.Beginner, Defines.PELL_YELLOW_VIP_REWARD_BEGINNER);
                break;
            case NetMessage.MSG_PELL_YELLOW_VIP_REWARD_DAILY_RECEIVE:
                level = Math.Clamp(yellow.Level, Defines.PELL_YELLOW_VIP_LEVEL_MIN, Defines.PELL_YELLOW_VIP_LEVEL_MAX);
                silver = Defines.PELL_YELLOW_VIP_REWARD_DAILY_BASE + Defines.PELL_YELLOW_VIP_REWARD_DAILY_EXTRA * level;
                Daily(yellow.Member, ref yellowTaken.Day, silver);
                break;
            case NetMessage.MSG_PELL_YELLOW_VIP_REWARD_YEAR_DAILY_RECEIVE:
                Daily(yellow.Member && yellow.Year, ref yellowTaken.DayOfYearMember, Defines.PELL_YELLOW_VIP_REWARD_YEAR_DAILY);
                break;
            case NetMessage.MSG_PELL_YELLOW_VIP_REWARD_SUPER_DAILY_RECEIVE:
                Daily(yellow.Member && yellow.Super, ref yellowTaken.DayOfSuperMember, Defines.PELL_YELLOW_VIP_REWARD_SUPER_DAILY);
                break;

            case NetMessage.MSG_PELL_GAME_REWARD_BEGINNER_RECEIVE:
                Once(inHall, ref player.GameHallBeginnerPresent, Defines.PELL_GAME_REWARD_BEGINNER);
                break;
            case NetMessage.MSG_PELL_GAME_REWARD_DAILY_RECEIVE:
                Daily(inHall, ref player.GameHallPresentTime, Defines.PELL_GAME_REWARD_DAILY);
                break;
        }

        void Once(bool entitled, ref bool taken, long amount)
        {
            if (!entitled || taken) return;
            taken = true;
            visitor.Goods.Earn(CurrencyType.CRT_SILVER, amount);
            visitor.Send(new Frame(request.Message).I64(amount));
        }

        void Daily(bool entitled, ref long taken, long amount)
        {
            if (!entitled || taken >= calendar.Today) return;
            taken = calendar.Now;
            visitor.Goods.Earn(CurrencyType.CRT_SILVER, amount);
            visitor.Send(new Frame(request.Message).I64(taken).I64(amount));
        }
    }
}

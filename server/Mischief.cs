using System.Globalization;

namespace Vorrelund.Server;

/// <summary>
/// How the servers misbehave, to see how the game takes it. Each order is a line of words; it holds until "behave".
/// Messages and results are called by their names or numbers, messages also without MSG_ and results without ERR_.
///
/// <code>
///     refuse ACCOUNT_AUTH ACCOUNT_AUTH_ACCOUNT_BANNED 3600    every such request; banned and tired players learn for how many seconds
///     silent                                                  no answer at all
///     silent PLAYER_CREATE                                    no answer to this
///     queue 12                                                who comes into the world stands behind 12 others; one a second gets in
///     kick PLAYER_KICKED_BY_SYSTEM                            everybody who is in the world now
///     cut 100                                                 each connection ends after 100 bytes, an open one with its next message
///     garbage 64                                              64 random bytes in place of each message
///     delay 1.5                                               everything arrives so many seconds later
///     jitter 0.05                                             and up to so many more, at random
///     lose 5                                                  so many of a hundred datagrams get lost, on either way
///     behave
/// </code>
///
/// Other orders are for trying things out. Mail goes to all players, the rest to all who are in the world:
///
/// <code>
///     pace 2                                                  for battles that begin from now on: a row of the table BattlePaceData
///     seed 7                                                  and they all have the same luck
///     arm 9                                                   and players land with this gun, by its kind; 0 for none
///     mode deathmatch                                         for all who queue from now on, whatever they ask for; also solo, duo, squad,
///                                                             standard, zombie, tutorial.
///                                                             Under squad, parties of three or four are queued when ready
///     mode asked                                              everybody gets what he asks for again
///     skip tutorial                                           new players count as tutored, as they do at another pace or in an ordered mode
///     announce The camp closes in ten minutes.
///     credit 100                                              as if they had paid for so much gold
///     post 2                                                  a mail: a row of the table LetterData
///     give silver 5000                                        any CurrencyType, without CRT_
///     give experience 40000                                   beyond the daily limit
///     give chest 10003 10                                     any RewardType, without RT_; the kind in its table, and how many
///     skip 24                                                 puts the servers' clock so many hours ahead for good, and logs everybody out
/// </code>
/// </summary>
public sealed class Mischief(TimeProvider clock)
{
    private const int MostGoods = 1000, MostSkippedHours = 366 * 24;

    private readonly Dictionary<NetMessage, (NetErrorCode Result, long Seconds)> mRefused = [];
    private readonly HashSet<NetMessage> mIgnored = [];
    private Random mRandom = new(1);
    private bool mSilent, mSkipsTutorial;
    private int mGarbage;
    private double mDelay, mJitter, mLoss;

    /// <summary>Seconds since some moment in the past. Unlike the calendar's they only go forward, whatever becomes of the machine's clock.</summary>
    internal double Now => clock.GetTimestamp() / (double)clock.TimestampFrequency;

    internal ushort Pace { get; private set; } = BattlePaceData.Normal;
    internal int? Seed { get; private set; }
    internal GunData? StartingGun { get; private set; }
    internal BattleMode? Mode { get; private set; }
    internal double Delay => mDelay + mJitter;
    internal long Cut { get; private set; } = long.MaxValue;
    internal uint Queue { get; private set; }

    internal void Order(string line, WorldServer world)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        switch (words)
        {
            case ["refuse", var message, var result]: Refuse(message, result); break;
            case ["refuse", var message, var result, var seconds]: Refuse(message, result, seconds); break;
            case ["silent"]: mSilent = true; break;
            case ["silent", var message]: mIgnored.Add(Message(message)); break;
            case ["queue", var place]: Queue = (uint)Number(place); break;
            case ["kick", var result]: world.Kick(Result(result)); break;
            case ["cut", var bytes]: Cut = (long)Number(bytes); break;
            case ["garbage", var bytes]: mGarbage = (int)Number(bytes); break;
            case ["delay", var seconds]: mDelay = Number(seconds); break;
            case ["jitter", var seconds]: mJitter = Number(seconds); break;
            case ["lose", var percent]: mLoss = Number(percent) / 100; break;
            case ["behave"]: Behave(); break;
            case ["seed", var seed]: Reseed((int)Number(seed)); break;
            case ["pace", var kind]: Pace = FindPace((ushort)Number(kind)); break;
            case ["arm", var kind]: StartingGun = kind == "0" ? null : FindGun((uint)Number(kind)); break;
            case ["mode", "asked"]: Mode = null; break;
            case ["mode", var name]: Mode = FindMode(name); break;
            case ["skip", "tutorial"]: mSkipsTutorial = true; break;
            case ["credit", var gold]: Credit(world, (long)Number(gold)); break;
            case ["give", "experience", var amount]: GiveExperience(world, (long)Number(amount)); break;
            case ["give", var currency, var amount]: Give(world, RewardType.RT_MOENY, (uint)Named<CurrencyType>(currency, "CRT_"), amount); break;
            case ["give", var type, var kind, var count]: Give(world, Named<RewardType>(type, "RT_"), (uint)Number(kind), count); break;
            case ["skip", var hours]: world.Skip(Number(hours, most: MostSkippedHours)); break;
            case ["post", var mail]: world.Post(FindMail((uint)Number(mail))); break;
            case ["announce", .. var text]: world.Announce(string.Join(' ', text)); break;
            default: throw new FormatException($"The servers do not know the order \"{line}\"");
        }
    }

    private void Refuse(string word, string result, string seconds = "0")
    {
        var message = Message(word);
        var reason = Result(result);
        long wait = (long)Number(seconds);
        mRefused[message] = (reason, wait);
    }

    private void Reseed(int seed)
    {
        Seed = seed;
        mRandom = new Random(seed);
    }

    private void Behave()
    {
        mRefused.Clear();
        mIgnored.Clear();
        mSilent = false;
        mGarbage = 0;
        mDelay = mJitter = mLoss = 0;
        Cut = long.MaxValue;
        Queue = 0;
    }

    private static void Credit(WorldServer world, long gold) => world.ForEachPlayer(visitor => Recharges.Credit(visitor, gold));

    private static void GiveExperience(WorldServer world, long amount) => world.ForEachPlayer(visitor => visitor.Goods.AddExperience(amount));

    private static void Give(WorldServer world, RewardType type, uint kind, string amount)
    {
        if (!Goods.Exists(type, kind)) throw new FormatException($"There is no {type} of kind {kind}");
        uint count = (uint)Number(amount, most: type is RewardType.RT_MOENY or RewardType.RT_CHIP ? uint.MaxValue : MostGoods);
        world.ForEachPlayer(visitor => visitor.Goods.Give(type, kind, count));
    }

    private static NetMessage Message(string word) => Named<NetMessage>(word, "MSG_");
    private static NetErrorCode Result(string word) => Named<NetErrorCode>(word, "ERR_");

    private static T Named<T>(string word, string prefix) where T : struct, Enum
        => Enum.TryParse(word, true, out T known) || Enum.TryParse(prefix + word, true, out known) ? known
            : throw new FormatException($"There is no {prefix}{word}");

    private static BattleMode FindMode(string word)
    {
        var mode = Named<BattleMode>(word, word is "solo" or "duo" or "squad" ? "BM_SURVIVAL_" : "BM_");
        return BattleModeDataManager.Instance.GetData(mode)?.mMode ?? throw new FormatException($"There is no mode {word}");
    }

    private static ushort FindPace(ushort kind)
        => BattlePaceDataManager.Instance.GetData(kind)?.mKind ?? throw new FormatException($"There is no pace {kind}");

    private static GunData FindGun(uint kind) => GunDataManager.Instance.GetData(kind) ?? throw new FormatException($"There is no gun {kind}");

    private static LetterData FindMail(uint kind)
        => LetterDataManager.Instance.GetData(kind) ?? throw new FormatException($"There is no mail {kind}");

    private static double Number(string word, double most = uint.MaxValue)
        => double.TryParse(word, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out double number) && number <= most ? number
            : throw new FormatException($"\"{word}\" is no number from 0 to {most}");

    // ---------- what the servers ask

    /// <summary>Whether the player still has to play the tutorial. Whoever was taken along into a battle by a friend has learned it there.</summary>
    internal bool MustLearn(PlayerRecord player)
        => !player.HasFought && !mSkipsTutorial && Pace == BattlePaceData.Normal && Mode is null or BattleMode.BM_TUTORIAL;

    /// <summary>The arrival time of something that is sent now.</summary>
    internal double GetArrival() => Now + mDelay + mJitter * mRandom.NextDouble();

    internal bool Loses() => mRandom.NextDouble() < mLoss;

    /// <summary>The packet as it is to be sent; null to drop it.</summary>
    internal byte[]? Distort(byte[] packet)
    {
        if (mSilent) return null;
        if (mGarbage == 0) return packet;
        var garbage = new byte[mGarbage];
        mRandom.NextBytes(garbage);
        return garbage;
    }

    /// <summary>Whether a request is dealt with here, in place of its true answer.</summary>
    internal bool Intercepts(Link link, Request request)
    {
        if (mIgnored.Contains(request.Message)) return true;
        if (!mRefused.TryGetValue(request.Message, out var refusal)) return false;
        var answer = new ServerPacket(request.Message, refusal.Result);
        if (refusal.Result is NetErrorCode.ERR_ACCOUNT_AUTH_ACCOUNT_BANNED or NetErrorCode.ERR_ACCOUNT_AUTH_ANTI_ADDICTION)
            answer.I64(refusal.Seconds);
        link.Send(answer);
        return true;
    }
}

using System.Diagnostics;
using System.Runtime.InteropServices;
using Vorrelund.Server;
using Tab = Vorrelund.GUIEntitySystemBar.Tab;

namespace Vorrelund.Bench;

/// <summary>
/// A long evening at real servers: whole battles of all modes in turn, at a brisk pace, and after each a walk through all tabs of the lobby.
/// What the game holds in the camp must stay level, and the log empty. BATTLES=9 makes it shorter, WALKS=12 walks more often.
/// </summary>
public class EnduranceBench : FrameBenchmark
{
    private const float FrameTime = 1 / 20f, LongestFight = 600, TimeInTutorial = 40, DrawnEvery = 10;
    private static readonly TimeSpan sPatience = TimeSpan.FromMinutes(2), sLongestQueue = TimeSpan.FromSeconds(20);

    private readonly Tests.Clock mClock = new();
    private Game mGame = null!;
    private Servers mServers = null!;
    private Action? mScript;

    private static Stage? Stage => StageManager.Instance.GetCurrentStage();
    private static bool IsInCamp => Stage is StageHall hall && hall.GetState() == StageHall.State.Processing;

    protected override void Run(Game game)
    {
        int battles = Setting("BATTLES", 100);
        int walks = Setting("WALKS", 1);
        using var servers = new Servers(Path.Combine(Game.Folder, "Servers"), mClock);
        (mGame, mServers) = (game, servers);
        LogIn();

        var modes = Enum.GetValues<BattleMode>().Where(mode => mode != BattleMode.BM_COUNT).ToList();
        var held = new List<Held>();
        Say("The servers are in the same process, and count.");
        Say($"{"after",-26}{Held.Heading}   | in the battle:{Course.Heading}");
        while (held.Count < battles)
        {
            var mode = modes[0];
            modes.RemoveAt(0);
            if (!JoinQueue(mode))
            {
                Say($"    {mode} is refused");
                continue;
            }
            modes.Add(mode);
            var course = Fight(mode);
            for (int i = 0; i < walks; i++) WalkThroughTabs();
            held.Add(Count());
            Say($"{held.Count,3} {mode,-22}{held[^1]}   | {"",14}{course}");
        }

        // The first round fills what is kept on purpose; the second is held against the last.
        if (battles >= 3 * modes.Count) Judge(held[modes.Count..(2 * modes.Count)], held[^modes.Count..]);
        List<string> problems = [.. Log.Problems];
        servers.Change(_ => problems.AddRange(Log.Problems));
        Say($"{problems.Count} problems in the logs   (target 0)");
        if (problems.Count > 0) System.Environment.ExitCode = 1;
    }

    // ---------- playing

    private void LogIn()
    {
        const string Name = "Marlow";
        Scene.World.Add(new Main());
        mServers.Change(world => Entrance.MakePlayer(world.Accounts.Enter(Name, Defines.CHANNEL_DEBUG, world.Calendar.Now), Name, world.Calendar));
        mServers.Order("pace 3");
        Settings.Instance.Server = (Listener.Host, mServers.Port);
        Load("the login", () => GUISystem.Instance.GetEntity<GUIEntityLogin>() != null);
        GUIEntityLogin.RequestLogin("1", Name, Defines.CHANNEL_DEBUG, ["", "", ""], identified: "0");
        Load("the camp", () => IsInCamp);
    }

    private bool JoinQueue(BattleMode mode)
    {
        ServerProxyManager.Instance.GetWorldServerProxy()!.Send(new NetPacket(NetMessage.MSG_PLAYER_JOIN_BATTLE_QUEUE).Push((ushort)mode));
        var latest = mClock.Now + sLongestQueue;
        Load($"the queue for {mode}", () => Stage is StageBattle || mClock.Now > latest, clockRuns: true);
        MessageboxManager.Instance.HideAll();
        return Stage is StageBattle;
    }

    /// <summary>The autopilot plays, and watches on when he is dead, until the battle ends. Gives the most memory on the way.</summary>
    private Course Fight(BattleMode mode)
    {
        Load($"the map of {mode}", () => Stage is StageBattle stage && stage.GetState() >= StageBattle.State.Loaded);
        Load($"the start of {mode}", () => Utility.GetBattle()?.GetState() >= Battle.State.RUNNING, clockRuns: true);

        var battle = Utility.GetBattle()!;
        var player = mServers.Battles.Battles.SelectMany(battle => battle.Players).Single(player => !player.IsGone);
        var desk = new Tests.Desk(mGame);
        mScript = new Tests.Autopilot(desk, battle.GetLocalUnit()!, player).Step;

        // The tutorial waits for clicks that the autopilot does not make: he leaves it.
        float longest = mode == BattleMode.BM_TUTORIAL ? TimeInTutorial : LongestFight;
        Course course = default;
        for (; battle.GetState() < Battle.State.ENDED && course.Seconds < longest; course.Seconds += DrawnEvery)
        {
            Play(DrawnEvery);
            course.Resident = Math.Max(course.Resident, System.Environment.WorkingSet >> 20);
            course.Managed = Math.Max(course.Managed, GC.GetTotalMemory(false) >> 20);
        }
        mScript = null;
        desk.Walk(default);
        desk.Hold(Key.MouseLeft, false);

        if (mode == BattleMode.BM_TUTORIAL) Leave();
        else CloseResult(mode);
        Load($"the camp after {mode}", () => IsInCamp);
        Play(1);
        return course with { Kills = player.Score.Kills };
    }

    private record struct Course(float Seconds, int Kills, long Resident, long Managed)
    {
        public const string Heading = "  seconds  kills  resident MB  managed MB";
        public override readonly string ToString() => $"{Seconds,9}{Kills,7}{Resident,13}{Managed,12}";
    }

    private void CloseResult(BattleMode mode)
    {
        if (Utility.GetBattle()!.GetState() < Battle.State.ENDED) throw new TimeoutException($"{mode} never ends");
        Load($"the result of {mode}", () => GUISystem.Instance.GetEntity<GUIEntityBattleResult>() != null, clockRuns: true);
        Play(4);
        Input.Click(Scene.Canvas.Search("BattleResult")!.Get("ButtonExit"));
        Play(0.5f);
        Input.Click(Scene.Canvas.Search("Messagebox")!.Search("ButtonOK")!);
    }

    private static void Leave()
    {
        ServerProxyManager.Instance.DisconnectWithBattleTcpServer();
        ServerProxyManager.Instance.DisconnectWithBattleUdpServer();
        StageManager.Instance.SetCurrentStage<StageHall>();
    }

    private void WalkThroughTabs()
    {
        GUISystem.Instance.RemoveEntity<GUIEntity.IPopup>();
        for (var tab = Tab.Count - 1; tab >= Tab.Home; tab--)
        {
            GUISystem.Instance.GetEntity<GUIEntitySystemBar>()!.SetTab(tab, forceUpdate: true);
            Play(0.5f);
            if (tab != Tab.Customize) continue;
            for (var page = GUIEntityProfile.Tab.Character; page < GUIEntityProfile.Tab.Count; page++)
            {
                GUISystem.Instance.GetEntity<GUIEntityProfile>()!.SetTab(page);
                Play(0.5f);
            }
        }
        Play(5);
    }

    /// <summary>Plays as fast as it goes, with one picture at the end.</summary>
    private void Play(float seconds)
    {
        for (float time = 0; time < seconds; time += FrameTime) Step(FrameTime);
        Frame();
    }

    private void Step(float seconds)
    {
        mScript?.Invoke();
        mClock.Now += TimeSpan.FromSeconds(seconds);
        mServers.Step();
        mGame.Frames(1, seconds);
    }

    /// <summary>Waits until files are read. The clocks all but stand meanwhile, or a slow machine would miss the battle.</summary>
    private void Load(string what, Func<bool> reached, bool clockRuns = false)
    {
        var watch = Stopwatch.StartNew();
        while (!reached())
        {
            if (watch.Elapsed > sPatience) throw new TimeoutException($"The game never comes to {what}");
            Step(clockRuns ? FrameTime : 0.002f);
            bool isWarmingUp = Stage is StageBattle stage && stage.GetState() == StageBattle.State.Processing;
            if (isWarmingUp && GUISystem.Instance.GetEntity<GUIEntityLoading>() != null) Frame();
            Thread.Sleep(2);
        }
    }

    // ---------- counting

    private record struct Held(long Resident, long Managed, int Nodes, int Textures, int Buffers, int Threads)
    {
        public const string Heading = " resident MB  managed MB  nodes  textures  buffers  threads";
        public override readonly string ToString() => $"{Resident,12}{Managed,12}{Nodes,7}{Textures,10}{Buffers,9}{Threads,9}";
    }

    private static Held Count()
    {
        Memory.Tidy();
        using var process = Process.GetCurrentProcess();
        return new Held(System.Environment.WorkingSet >> 20, GC.GetTotalMemory(false) >> 20, CountNodes(Scene.World) + CountNodes(Scene.Canvas),
            CountOnCard("Texture"), CountOnCard("Buffer"), process.Threads.Count);
    }

    private static int CountNodes(Node node) => 1 + node.Children.Sum(CountNodes);

    /// <summary>Counts what lies on the GPU: OpenGL is asked for every name that it may have given out.</summary>
    private static unsafe int CountOnCard(string kind)
    {
        const uint MostNames = 1 << 20;
        nint library = NativeLibrary.Load("raylib", typeof(Raylib_cs.Raylib).Assembly, null);
        var exists = *(delegate* unmanaged<uint, byte>*)NativeLibrary.GetExport(library, "glad_glIs" + kind);
        int count = 0;
        for (uint name = 1; name < MostNames; name++) count += exists(name);
        return count;
    }

    /// <summary>
    /// Fails if the game holds more than before. A twentieth more is chance: other clothes at the fire, other letters in the mail. The thread pool
    /// comes and goes by the handful.
    /// </summary>
    private static void Judge(List<Held> early, List<Held> late)
    {
        (string What, Func<Held, long> Of, int Slack)[] figures =
        [
            ("resident MB", held => held.Resident, 30), ("managed MB", held => held.Managed, 0), ("nodes", held => held.Nodes, 0),
            ("textures", held => held.Textures, 0), ("buffers", held => held.Buffers, 0), ("threads", held => held.Threads, 8),
        ];
        foreach (var (what, of, slack) in figures)
        {
            bool isLevel = late.Min(of) <= early.Max(of) * 1.05 + slack;
            Say($"{what}: at most {early.Max(of)} in the second round, at least {late.Min(of)} in the last: {(isLevel ? "level" : "GROWS")}");
            if (!isLevel) System.Environment.ExitCode = 1;
        }
    }
}

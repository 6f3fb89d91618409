namespace Vorrelund.Server;

/// <summary>
/// The login server, the world server and the battle server of this machine. Nothing happens by itself: whoever owns them calls Step, often.
/// </summary>
public sealed class Servers : IDisposable
{
    private readonly Game mGame;
    private readonly Mischief mMischief;
    private readonly LoginServer mLogin;
    private readonly WorldServer mWorld;
    private readonly BattleServer mBattles;

    /// <summary>The accounts lie in the folder. Without a port, clients log in at any that is free.</summary>
    public Servers(string folder, TimeProvider? clock = null, int port = 0)
    {
        clock ??= TimeProvider.System;
        using (Game.Entered?.Enter())
        {
            // The tables belong to a game, and the servers have one of their own.
            mGame = Game.Start(new Tables());
            mMischief = new Mischief(clock);
            mBattles = new BattleServer(mMischief);
            var accounts = new Accounts(folder);
            accounts.Repair();
            mWorld = new WorldServer(accounts, new Calendar(clock) { Skipped = accounts.SkippedSeconds }, mMischief, mBattles);
            mLogin = new LoginServer(mWorld, mMischief, port);
        }
    }

    /// <summary>Where clients log in.</summary>
    public int Port => mLogin.Port;

    /// <summary>The number of connected clients.</summary>
    public int Links => mLogin.Links + mWorld.Links + mBattles.Links;

    public void Step()
    {
        using (mGame.Enter())
        {
            mLogin.Step();
            mWorld.Step();
            mBattles.Step();
        }
    }

    /// <summary>Makes them misbehave: Mischief tells how.</summary>
    public void Order(string line)
    {
        using (mGame.Enter()) mMischief.Order(line, mWorld);
    }

    internal BattleServer Battles => mBattles;

    /// <summary>For tests and exhibits that prepare accounts. The servers' own tables hold meanwhile.</summary>
    internal void Change(Action<WorldServer> change)
    {
        using (mGame.Enter()) change(mWorld);
    }

    public void Dispose()
    {
        using (mGame.Enter())
        {
            mBattles.Settle();
            mLogin.Dispose();
            mBattles.Dispose();
            mWorld.Dispose();
        }
        mGame.Dispose();
    }
}

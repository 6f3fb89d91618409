using Vorrelund.Server;

// --play [ARGUMENT ...]   opens the game, at the servers of this machine; they are started unless they run
// --stay                  runs the servers at the port of the game's server list until they are stopped: for a game from an IDE
// --shared                what --play starts: prints where clients log in, and ends some seconds after the last of them
try
{
    switch (args)
    {
        case ["--play", .. var arguments]: return Launcher.Play(arguments);
        case ["--stay"]: return new ServerProcess(Game.UserFolder, stays: true).Run();
        case [Launcher.Shared]: return new ServerProcess(Game.UserFolder, stays: false).Run();
        default:
            Console.Error.WriteLine("Vorrelund.Server --play opens the game with its servers; --stay runs the servers alone, until Ctrl+C.");
            return 1;
    }
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException or System.Net.Sockets.SocketException)
{
    Console.Error.WriteLine($"The servers cannot run: {error.Message}");
    return 1;
}

using System.Diagnostics;
using Vorrelund.Server;

// Tells in its first line where games log in: at the servers that run on this machine already, or else here, until the last game has gone.
// Orders for misbehaving servers (see Mischief) are taken from the file "orders.txt" in the same folder as the accounts.
var patience = TimeSpan.FromSeconds(5);
var folder = Game.UserFolder;
string addressFile = Path.Combine(folder, "servers.txt"), orderFile = Path.Combine(folder, "orders.txt");
Directory.CreateDirectory(folder);

FileStream? lockFile;
while ((lockFile = Lock()) == null)
{
    if (File.Exists(addressFile))
    {
        Console.WriteLine(File.ReadAllText(addressFile));
        return;
    }
    Thread.Sleep(20);           // they are just starting or ending
}

File.Delete(addressFile);       // of servers that were stopped
using (lockFile)
using (var servers = new Servers(folder))
{
    var address = $"{Listener.Host}:{servers.Port}";
    File.WriteAllText(addressFile + ".new", address);
    File.Move(addressFile + ".new", addressFile, overwrite: true);
    Console.WriteLine(address);

    for (var empty = Stopwatch.StartNew(); empty.Elapsed < patience; Thread.Sleep(5))
    {
        servers.Step();
        if (servers.Links > 0) empty.Restart();
        if (File.Exists(orderFile)) Obey(servers);
    }
    File.Delete(addressFile);
}

// Null while other servers run here.
FileStream? Lock()
{
    try { return new FileStream(Path.Combine(folder, "servers.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
    catch (IOException) { return null; }
}

void Obey(Servers servers)
{
    string orders;
    try
    {
        orders = File.ReadAllText(orderFile);
        if (!orders.EndsWith('\n')) return;
        File.Delete(orderFile);
    }
    catch (IOException) { return; }             // still being written, like one without an end
    foreach (var order in orders.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
    {
        try { servers.Order(order); }
        catch (FormatException error) { Log.Warning(error.Message); }
    }
}

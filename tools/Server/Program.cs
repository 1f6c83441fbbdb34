using System;
using System.Threading;
using Gravenmoor.Servers;

// [--data FOLDER] [--port NUMBER]: the game's servers for friends. The login server has the port, the logic server the next one.
var folder = Value("--data") ?? "server-data";
var port = int.TryParse(Value("--port"), out var given) ? given : 27100;
using var servers = new GameServers(folder, port);
Console.WriteLine($"Players log in at port {port}; their accounts are in {folder}. Ctrl+C ends it.");
using var end = new ManualResetEventSlim();
Console.CancelKeyPress += (_, e) =>
{
    e.Cancel = true;
    end.Set();
};
end.Wait();

string Value(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;

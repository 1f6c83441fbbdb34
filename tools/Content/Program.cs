using System;
using System.Diagnostics;
using Gravenmoor.Content.Art;

// Content SOURCE OUT: compiles the folder "content" into the resources the game reads.
var source = args.Length > 0 ? args[0] : "content";
var output = args.Length > 1 ? args[1] : "out/content";
var clock = Stopwatch.StartNew();
var index = AtlasCompiler.Run($"{source}/art", output);
Console.WriteLine($"{index.Entries.Count} sprites on {index.Pages.Count} pages in {clock.ElapsedMilliseconds} ms");
return 0;

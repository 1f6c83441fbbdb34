using System;
using System.IO;
using System.Linq;
using Gravenmoor.TraceWeaver;
using Mono.Cecil;
using Mono.Cecil.Cil;

if (args.Length < 2)
{
    Console.WriteLine("""
        ASSEMBLY LIST FOLDER...: makes the operations of the simulation write themselves into the call trace, and lists their numbers.
        The folders hold the assemblies that it refers to. The build calls it.
        """);
    return args is ["--help"] ? 0 : 1;
}

var file = args[0];
if (File.GetLastWriteTimeUtc(args[1]) >= File.GetLastWriteTimeUtc(file))
{
    // Another build has just done it.
    return 0;
}

var resolver = new DefaultAssemblyResolver();
foreach (var folder in args.Skip(2).Distinct())
{
    resolver.AddSearchDirectory(folder);
}

var symbols = Path.ChangeExtension(file, ".pdb");
var hasSymbols = File.Exists(symbols);
var reading = new ReaderParameters { AssemblyResolver = resolver, ReadSymbols = hasSymbols, InMemory = true };
using var module = ModuleDefinition.ReadModule(file, reading);
var calls = new Weaver(module).Weave();
using var woven = new MemoryStream();
using var wovenSymbols = new MemoryStream();
module.Write(woven, new WriterParameters { SymbolWriterProvider = hasSymbols ? new PortablePdbWriterProvider() : null, SymbolStream = wovenSymbols, DeterministicMvid = true });

// Moved into place whole and last. Whoever stops the build before that leaves no assembly, and the next one compiles it anew.
File.WriteAllBytes(file + ".new", woven.ToArray());
File.Delete(file);
if (hasSymbols)
{
    File.WriteAllBytes(symbols, wovenSymbols.ToArray());
}

// Newer than the assembly, it tells the build that nothing is left to do.
File.WriteAllLines(args[1], calls);
File.Move(file + ".new", file, true);
return 0;

using System;
using System.IO;
using System.Linq;
using Gravenmoor.TraceWeaver;
using Mono.Cecil;

if (args.Length < 2)
{
    Console.WriteLine("""
        ASSEMBLY LIST FOLDER...: makes the operations of the simulation write themselves into the call trace, and lists their numbers.
        The folders hold the assemblies that it refers to. The build calls it.
        """);
    return args is ["--help"] ? 0 : 1;
}

var file = args[0];
var resolver = new DefaultAssemblyResolver();
foreach (var folder in args.Skip(2).Distinct())
{
    resolver.AddSearchDirectory(folder);
}

var hasSymbols = File.Exists(Path.ChangeExtension(file, ".pdb"));
var reading = new ReaderParameters { AssemblyResolver = resolver, ReadSymbols = hasSymbols, InMemory = true };
using var module = ModuleDefinition.ReadModule(file, reading);
var calls = new Weaver(module).Weave();
module.Write(file, new WriterParameters { WriteSymbols = hasSymbols, DeterministicMvid = true });

// Written last: newer than the assembly, it tells the build that nothing is left to do.
File.WriteAllLines(args[1], calls);
return 0;

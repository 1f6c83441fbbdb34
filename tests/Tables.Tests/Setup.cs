using System;
using System.IO;
using System.Runtime.CompilerServices;

namespace Tables.Tests;

internal static class Setup
{
    /// <summary>Resources are looked for here once it is there; tests that run at the same time write into it.</summary>
    [ModuleInitializer]
    internal static void CreateResourceFolder() => Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "content"));
}

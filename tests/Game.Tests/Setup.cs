using System.Runtime.CompilerServices;
using Xunit;

// The scene is one for the process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Brindlex.Tests;

internal static class Setup
{
    /// <summary>Lessons would hold the hall and stop runs.</summary>
    [ModuleInitializer]
    internal static void SkipLessons() => BrindlexConfig.Instance.skipIGTutorial = true;
}

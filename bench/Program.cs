using System;
using System.IO;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Loggers;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains;
using BenchmarkDotNet.Toolchains.CsProj;
using BenchmarkDotNet.Toolchains.DotNetCli;

const string framework = "net10.0";
var toolchain = new Toolchain(framework, new ThisProject(framework), new DotNetCliBuilder(framework), new DotNetCliExecutor(null));
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args, DefaultConfig.Instance.AddJob(new Job().WithToolchain(toolchain).AsMutator()));

/// <summary>Measures this project, though the folder may hold a copy of it, such as the one in which .ci/run has played.</summary>
internal sealed class ThisProject(string framework) : CsProjGenerator(framework, null, null, null)
{
    protected override FileInfo GetProjectFilePath(Type benchmark, ILogger logger) => new(Path.Combine(AppContext.BaseDirectory, "../../../Bench.csproj"));
}

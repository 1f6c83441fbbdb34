using BenchmarkDotNet.Running;

if (args is ["gallery", ..])
{
    SkeletonGallery.Run(args);
    return;
}

BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);

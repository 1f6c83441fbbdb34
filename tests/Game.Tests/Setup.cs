using Xunit;

// The scene is one for the process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

using System;
using Xunit;

namespace Logic.Tests.Support;

/// <summary>The simulation keeps its state in one place, so these tests run one after the other.</summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class BattleCollection
{
    public const string Name = "battle";
}

/// <summary>Base of tests that step a battle.</summary>
/// <param name="content">With the game's own records.</param>
[Collection(BattleCollection.Name)]
public abstract class BattleTest(bool content = false) : IDisposable
{
    protected TestBattle Battle { get; } = new(content);

    public void Dispose()
    {
        Battle.Dispose();
        GC.SuppressFinalize(this);
    }
}

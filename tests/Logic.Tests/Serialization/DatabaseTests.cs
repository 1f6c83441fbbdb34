using System;
using GameLogic;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Serialization;

public sealed class DatabaseTests : BattleTest
{
    /// <summary>Else a hero has no states, and stands in a run that never ends.</summary>
    [Fact]
    public void ARecordIsThereThoughAnotherBattleLoadsItInTheSameMoment()
    {
        const int id = 7;
        var database = new LateDatabase();
        Battle.Put(database, id, new ProjectileData { lifeTime = 3 });
        database.objects[id] = null;
        database.Meanwhile = () => database.Get(id);
        Assert.Equal(3, database.Get(id)?.lifeTime);
    }

    /// <summary>Somebody else comes while it is asked whether a record is there.</summary>
    private sealed class LateDatabase : Database<ProjectileData>
    {
        public Action Meanwhile { get; set; }

        public override string FileName => "late";

        public override bool LoadSampleAtInit
        {
            get
            {
                var meanwhile = Meanwhile;
                Meanwhile = null;
                meanwhile?.Invoke();
                return false;
            }
        }
    }
}

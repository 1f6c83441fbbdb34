namespace GameLogic;

/// <summary>A black hole that takes after what circles the hero who releases it.</summary>
public class CycloneData : BlackHoleData
{
    public override ProjectileData GetFirePoolOrCycloneData(DungeonUnit owner) =>
        (owner as Player)?.SurroundManager?.GetRandomCycloneData() ?? this;
}

public class Cyclone : BlackHole, IConfiguredBy<CycloneData>;

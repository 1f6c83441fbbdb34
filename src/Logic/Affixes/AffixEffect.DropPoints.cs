namespace GameLogic;

/// <summary>Where an effect puts its projectiles.</summary>
public enum EffectDropProjectilePointType
{
    OwnerFoot = 0,
    OwnerBody = 1,
    MonsterFoot = 2,
    MonsterBody = 3,
    Bomb = 4,
    RandomMonsterFoot = 5,
}

/// <summary>Where an effect puts its loot.</summary>
public enum EffectDropAssetPointType
{
    OwnerFoot = 0,
    MonsterFoot = 1,
}

internal static class ContextAim
{
    /// <summary>Where the trigger aimed, or else where the player looks.</summary>
    public static LSVector2 AimOf(this Player owner, in AffixConditionContext context) =>
        context.aimDirection == LSVector2.zero ? owner.FaceDir.ToVector() : context.aimDirection;
}

public abstract partial class AffixEffect
{
    /// <summary>False when the place asked for is not there; the point is then the owner's body.</summary>
    public bool GetDropProjectilePoint(EffectDropProjectilePointType type, AffixConditionContext context, out LSVector2 point)
    {
        var found = type switch
        {
            EffectDropProjectilePointType.OwnerFoot => Owner.Position,
            EffectDropProjectilePointType.MonsterFoot => (context.target as Monster)?.Position,
            EffectDropProjectilePointType.MonsterBody => (context.target as Monster)?.BodyPosition,
            EffectDropProjectilePointType.Bomb => context.bomb?.BodyPosition,
            EffectDropProjectilePointType.RandomMonsterFoot => Owner.Scene.GetMonsterBySearchType(SearchType.RandomMonster, Owner, int.MaxValue)?.Position,
            _ => Owner.BodyPosition,
        };
        point = found ?? Owner.BodyPosition;
        return found != null;
    }

    public static LSVector2 GetDropAssetPoint(DungeonUnit owner, EffectDropAssetPointType type, Monster target) =>
        type == EffectDropAssetPointType.MonsterFoot && target != null ? target.Position : owner.Position;
}

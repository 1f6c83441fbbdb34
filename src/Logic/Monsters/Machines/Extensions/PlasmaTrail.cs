namespace GameLogic;

/// <summary>Shots that a unit drops behind itself: one always lies near it.</summary>
public sealed class PlasmaTrail(Actor owner, int plasma, FP plasmaDistance)
{
    private readonly ProjectileData plasmaData = ProjectileDatabase.Instance.Get(plasma);
    private readonly List<Projectile> plasmas = [];

    /// <summary>Where the last one was dropped: some move, such as ice that comes out of the ground.</summary>
    private LSVector2 lastPlace;

    public void Update()
    {
        if (owner.InFreeze)
        {
            return;
        }

        plasmas.RemoveAll(static plasma => plasma.MarkDestroy);
        if (plasmas.Count == 0 || LSVector2.Distance(owner.BodyPosition, lastPlace) >= plasmaDistance)
        {
            DropPlasma();
        }
    }

    private void DropPlasma()
    {
        if (plasmaData != null)
        {
            lastPlace = owner.BodyPosition;
            var damage = owner.GetTransmitDamage(false, false);
            plasmas.Add(plasmaData.CreateProjectileByDir(owner.BodyPosition, owner.Scene, damage, damage, owner.AttackGroupMask, LSVector2.down));
        }
    }
}

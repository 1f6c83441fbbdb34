namespace GameLogic;

public partial class Player
{
    public void ChangeShieldDirect(int value, bool triggerEffect) { }

    /// <summary>Whether a worn accessory throws the projectile back.</summary>
    public bool DoRefraction(Projectile projectile) => false;

    /// <summary>The hit points ran out: something may still bring the player back.</summary>
    public void OnBeforeDeading() => onBeforeDeading?.Invoke();

    /// <summary>A ghost comes back to life once it has collected enough.</summary>
    public void GotoAlive() { }
}

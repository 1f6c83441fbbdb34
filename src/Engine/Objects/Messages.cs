namespace Gravenmoor.Engine;

/// <summary>Told when a pooled display object is taken into use again.</summary>
public interface IDisplaySpawned
{
    void OnDisplaySpawned();
}

/// <summary>Told before an object goes back to its pool or is destroyed.</summary>
public interface IDisplayDeSpawned
{
    void OnDisplayDeSpawned();
}

/// <summary>Told by the pool whenever it hands the object out, new or reused.</summary>
public interface IPoolSpawned
{
    void OnSpawned();
}

/// <summary>Asked to let its object go.</summary>
public interface IAutoDestroyed
{
    void OnAutoDestroy();
}

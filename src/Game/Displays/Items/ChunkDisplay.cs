/*
 * Shows a chunk as one of two objects, whole or exploded, and swaps them when StateChanged
 * arrives. Awake begins with the whole one, and PreLoadUnitAssets asks for the breaking effect
 * ahead of its use.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Rubble: whole, or in pieces.</summary>
public sealed class ChunkDisplay : DungeonUnitDisplay<Chunk>
{
    [Optional] public GameObject fullObject;
    [Optional] public GameObject explodedObject;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChange);
    }

    public override void PreLoadUnitAssets()
    {
        base.PreLoadUnitAssets();
        if (Entity?.Data is { } data)
        {
            var assets = new PreLoadAssetData();
            assets.PreLoadEffect(data.brokenEffect);
            ResourceCacheManager.Instance.PreLoadByPreLoadAssetData(assets);
        }
    }

    protected override void Awake()
    {
        base.Awake();
        Show(ChunkState.Full);
    }

    private void OnStateChange(StateChanged e)
    {
        var state = (ChunkState)e.state;
        // The sound belongs to the explosion only; the picture below follows every state that is
        // reported.
        if (state == ChunkState.Exploded)
        {
            FmodPlayer.PlayEventOneShot(Position, Entity.Data.audio);
        }

        Show(state);
    }

    private void Show(ChunkState state)
    {
        // Each object is compared by itself, so a state that is neither Full nor Exploded hides
        // both.
        fullObject?.SetActive(state == ChunkState.Full);
        explodedObject?.SetActive(state == ChunkState.Exploded);
    }
}

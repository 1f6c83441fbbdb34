/*
 * Gives each player who enters a room where the extension shows, or is there when a rift becomes
 * active, the buffs of the record, and takes them away when he leaves or the room is cleaned. The
 * list of players who hold them is the only state; IsEffect is read from it.
 */
namespace GameLogic;

public class SceneExtensionBuffData : SceneExtensionData
{
    [Ref(typeof(BuffDatabase))] public int[] buffs = [];
}

/// <summary>Players carry certain buffs while they are in the room and it is to be fought.</summary>
public class SceneExtensionBuff : SceneExtension<SceneExtensionBuffData>
{
    private readonly List<Player> list = [];

    /// <summary>Follows from who has the buffs; it cannot be set.</summary>
    public override bool IsEffect
    {
        get => list.Count > 0;
        set { }
    }

    public override void OnPlayerEnter(Player p)
    {
        if (Scene.CanShowSceneExtension)
        {
            DoEffect(p);
        }
    }

    public override void OnPlayerExit(Player p) => UndoEffect(p);

    public override void OnPlayerRise(Player p)
    {
        if (list.Contains(p))
        {
            DoEffect(p);
        }
    }

    public override void OnSceneCleand(Player p) => UndoEffect(p);

    public override void OnRiftActive(Player p) => DoEffect(p);

    public override void DoEffect(Player p)
    {
        foreach (var id in Data.buffs ?? [])
        {
            p.AttachBuff(id, default, default);
        }

        // After a rise the player is listed already. A second entry would outlast the single
        // Remove in UndoEffect and keep IsEffect true.
        if (!list.Contains(p))
        {
            list.Add(p);
        }

        Meet(p);
    }

    public override void UndoEffect(Player p)
    {
        foreach (var id in Data.buffs ?? [])
        {
            p.BuffContainer.RemoveBuffByID(id, true);
        }

        list.Remove(p);
    }
}

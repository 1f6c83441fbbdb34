namespace GameLogic;

/// <summary>A change to how one room plays while players are in it.</summary>
public abstract class SceneExtensionData : IDatabaseItem
{
    public string name;

    public virtual int DataId { get; set; }

    public SceneExtension CreateEntity(Scene scene)
    {
        var extension = DataFactory.Create<SceneExtension>(this);
        extension?.ReadConfig(scene, this);
        return extension;
    }
}

public abstract class SceneExtension
{
    public SceneExtensionData Data { get; private set; }

    public Scene Scene { get; private set; }

    /// <summary>The change is there now.</summary>
    public virtual bool IsEffect { get; set; }

    public void ReadConfig(Scene scene, SceneExtensionData data)
    {
        Scene = scene;
        Data = data;
    }

    public abstract void OnPlayerEnter(Player p);

    public abstract void OnPlayerExit(Player p);

    /// <summary>A fall has taken from him what he carried.</summary>
    public virtual void OnPlayerRise(Player p) { }

    public abstract void OnSceneCleand(Player p);

    public abstract void OnRiftActive(Player p);

    public abstract void DoEffect(Player p);

    public abstract void UndoEffect(Player p);

    /// <summary>The handbook shows what the player has met.</summary>
    protected void Meet(Player p)
    {
        if (p.IsLocalPlayer)
        {
            Services.Statistics.OnMeetSceneExtension(p, Data.DataId);
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class SceneExtension<TData> : SceneExtension, IConfiguredBy<TData> where TData : SceneExtensionData
{
    public new TData Data => (TData)base.Data;
}

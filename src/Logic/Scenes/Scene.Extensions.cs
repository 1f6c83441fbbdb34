namespace GameLogic;

/// <summary>What makes the room different to play.</summary>
public partial class Scene
{
    private readonly List<SceneExtension> extensions = [];

    public bool HasSceneExtension => extensions.Count > 0;

    /// <summary>Nobody knows beforehand what it holds.</summary>
    public bool IsQuestionRoom => HasSceneExtension || sceneData.questionRoom;

    /// <summary>While the room is to be fought; with a rift, while that is.</summary>
    public bool CanShowSceneExtension
    {
        get
        {
            var rifts = allResetableUnits.FindAll(unit => unit is Rift);
            return rifts.Count == 0 ? currentState != DungeonRoomState.Cleaned : rifts.Exists(unit => unit is Rift { IsActive: true });
        }
    }

    /// <summary>Adds those that the floor chose, then the room's own.</summary>
    public void AddSceneExtensions(List<int> ids)
    {
        if (ids.Count > 0)
        {
            Log.Info($"AddSceneExtensions : {nameKey}  {string.Join(' ', ids)}");
        }

        foreach (var id in (int[])[.. ids, .. sceneData.extensions ?? []])
        {
            if (SceneExtensionDatabase.Instance.Get(id)?.CreateEntity(this) is { } extension)
            {
                extensions.Add(extension);
            }
        }
    }

    public void ClearSceneExtensions() => extensions.Clear();

    public void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad) => extensions.ForEach(extension => preLoad.PreLoad(extension.Data));

    private void TellExtensions(Action<SceneExtension, Player> tell)
    {
        foreach (var player in players)
        {
            foreach (var extension in extensions)
            {
                tell(extension, player);
            }
        }
    }
}

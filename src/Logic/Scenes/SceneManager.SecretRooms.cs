namespace GameLogic;

public partial class SceneManager
{
    /// <summary>Gives every secret room a room that leads to it, as long as there are rooms with a free chunk place.</summary>
    public void ConnectSecretRoom()
    {
        var furnished = scenes.FindAll(scene => scene.isLoaded && scene.spawnpointIndex != -1 && GameManager.Instance.RoomFlow.IsAhead(scene));
        var hosts = furnished.FindAll(static scene => scene.IsHadChunkPure);
        List<Scene> candidates = [.. hosts];
        var pairs = new List<(Scene host, Scene secret)>();
        foreach (var secret in furnished)
        {
            if (secret.IsSecretRoom && candidates.Count > 0)
            {
                var index = LSRandom.Range(0, candidates.Count);
                pairs.Add((candidates[index], secret));
                candidates.RemoveAt(index);
            }
        }

        pairs.ForEach(static pair => pair.host.ConnectSecretRoom(pair.secret));
        hosts.ForEach(static host => host.FillLeftChunkPure());
    }
}

namespace GameLogic;

public partial class SceneManager
{
    /// <summary>Gives every secret room a room that leads to it, as long as there are rooms with a free chunk place.</summary>
    public void ConnectSecretRoom()
    {
        var furnished = scenes.FindAll(scene => scene.isLoaded && scene.spawnpointIndex != -1);
        var hosts = furnished.FindAll(scene => scene.IsHadChunkPure);
        var candidates = new List<Scene>(hosts);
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

        pairs.ForEach(pair => pair.host.ConnectSecretRoom(pair.secret));
        hosts.ForEach(host => host.FillLeftChunkPure());
    }
}

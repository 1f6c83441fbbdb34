namespace GameLogic;

public partial class SceneManager
{
    /// <summary>
    /// Gives every secret room a room that leads to it, as long as there are rooms with a free chunk place. Of rooms between which
    /// the players choose all lead there, so that no choice takes them past it.
    /// </summary>
    public void ConnectSecretRoom()
    {
        var furnished = scenes.FindAll(scene => scene.isLoaded && scene.spawnpointIndex != -1 && GameManager.Instance.RoomFlow.IsAhead(scene));
        var hosts = furnished.FindAll(scene => scene.IsHadChunkPure);
        var candidates = GroupByChoice(hosts);
        var pairs = new List<(List<Scene> hosts, Scene secret)>();
        foreach (var secret in furnished)
        {
            if (secret.IsSecretRoom && candidates.Count > 0)
            {
                var index = LSRandom.Range(0, candidates.Count);
                pairs.Add((candidates[index], secret));
                candidates.RemoveAt(index);
            }
        }

        pairs.ForEach(static pair => pair.hosts.ForEach(host => host.ConnectSecretRoom(pair.secret)));
        hosts.ForEach(static host => host.FillLeftChunkPure());
    }

    /// <summary>Only those that nobody can avoid, if there are any.</summary>
    private static List<List<Scene>> GroupByChoice(List<Scene> hosts)
    {
        var groups = new List<List<Scene>>();
        var certain = new List<List<Scene>>();
        foreach (var host in hosts)
        {
            if (groups.Exists(group => group.Contains(host)))
            {
                continue;
            }

            var choice = GameManager.Instance.RoomFlow.GetChoice(host);
            var group = choice.FindAll(hosts.Contains);
            groups.Add(group);
            if (group.Count == choice.Count)
            {
                certain.Add(group);
            }
        }

        return certain.Count > 0 ? certain : groups;
    }
}

using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A text for those who can meet others here; who plays on the game's own servers is told how one does.</summary>
public sealed class CompanyText : Component
{
    public string key = "";

    protected override void OnEnable() => GetComponent<Label>().Key = ServerSession.HasOwnServers ? "Alone_Here" : key;
}

/// <summary>What lies below it leads to others: on the game's own servers nobody could ever come.</summary>
public sealed class OnlyInCompany : Component
{
    protected override void OnEnable()
    {
        foreach (var child in Transform)
        {
            child.GameObject.SetActive(!ServerSession.HasOwnServers);
        }
    }
}

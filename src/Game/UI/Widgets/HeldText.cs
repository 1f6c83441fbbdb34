using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Writes its label in the words for what the player holds.</summary>
public sealed class HeldText : Component
{
    public string key = "";

    private (ControllerType, bool, int, int)? toldFor;

    protected override void OnEnable() => toldFor = null;

    protected override void Update()
    {
        if (toldFor != Hands.Reader)
        {
            toldFor = Hands.Reader;
            GetComponent<Label>().Text = Hands.Tell(key);
        }
    }
}

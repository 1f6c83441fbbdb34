using Brindlex.UI;
using pto;

namespace Brindlex;

// Players who are far apart talk by a few ready sentences: from the ring of them, or at once with a key.
public sealed partial class PlayerDisplay
{
    private static readonly string[] messageActions = ["Message01", "Message02", "Message03", "Message04", "Message05", "Message06", "Message07", "Message08"];

    private UIPlayerMessage message;

    /// <summary>What he says just now.</summary>
    public UIPlayerMessage Sentence => message is { GameObject.ActiveInHierarchy: true } ? message : null;

    public void ShowMessage(string text) => (message ??= GameObject.GetComponentInChildren<UIPlayerMessage>(true)).Show(text);

    private void ReadMessages()
    {
        if (!Game.IsOnlineMultiPlayer)
        {
            return;
        }

        for (var i = 0; i < messageActions.Length; i++)
        {
            if (RewiredInput.GetButtonDown(messageActions[i]) && !UIManager.Instance.SayInRing(i))
            {
                SendFrameSyncProtocol(new CChatMessage { value = i });
            }
        }

        if (RewiredInput.GetButtonDown("SendMessage"))
        {
            // A mouse that moves meanwhile belongs to the keyboard.
            UIManager.Instance.ShowChatMessagePanel(true, RewiredInputManager.Instance.GetLastActiveControllerType(RewiredInput) != Gravenmoor.Engine.ControllerType.Joystick);
        }
    }
}

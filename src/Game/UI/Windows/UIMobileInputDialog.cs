using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Asks for a word.</summary>
public sealed class UIMobileInputDialog : UIWindowBase, ISampled
{
    public Label question;
    public InputField content;

    public Action onConfirm { get; set; }

    /// <param name="then">Given what was typed; the dialog is closed by then.</param>
    public void Ask(string text, Action<string> then)
    {
        question.Text = text;
        content.Text = "";
        onConfirm = () =>
        {
            var typed = content.Text;
            Close();
            then(typed);
        };
    }

    public void btnConfirm() => onConfirm?.Invoke();

    public void ShowSample() => question.Text = Texts.Get("Lobby_Password");

    private void Close() => window.OnBtnBack();
}

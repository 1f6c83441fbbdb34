using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Stands where a list would be, and says that there is nothing in it, or that nobody has answered.</summary>
public sealed class EmptyView : Component
{
    private string nothing;

    /// <param name="isMissing">The list could not be had: that it is empty means nothing.</param>
    public static void Show(GameObject view, bool isEmpty, bool isMissing = false)
    {
        view.SetActive(isEmpty);
        if (isEmpty)
        {
            view.GetOrAddComponent<EmptyView>().Tell(isMissing);
        }
    }

    private void Tell(bool isMissing)
    {
        var label = GetComponentInChildren<Label>(true);
        nothing = label.Key ?? nothing;
        if (isMissing)
        {
            label.Text = Unanswered.Services;
        }
        else
        {
            label.Key = nothing;
        }
    }
}

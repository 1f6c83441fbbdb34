using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Stands where a list would be, and says that there is nothing in it, or why that may not be so.</summary>
public sealed class EmptyView : Component
{
    private string nothing;

    /// <param name="why">Null when there simply is nothing.</param>
    public static void Show(GameObject view, bool isEmpty, string why = null)
    {
        view.SetActive(isEmpty);
        if (isEmpty)
        {
            view.GetOrAddComponent<EmptyView>().Tell(why);
        }
    }

    private void Tell(string why)
    {
        var label = GetComponentInChildren<Label>(true);
        nothing = label.Key ?? nothing;
        if (why == null)
        {
            label.Key = nothing;
        }
        else
        {
            label.Text = why;
        }
    }
}

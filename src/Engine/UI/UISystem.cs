namespace Gravenmoor.Engine;

/// <summary>Where widgets take part in a frame.</summary>
internal static class UISystem
{
    /// <summary>Forgets the last run and joins the frames of the next.</summary>
    public static void Begin()
    {
        UILayout.Clear();
        UIEvents.Clear();
        InputLimits.Clear();
        Canvas.Clear();
        Labels.Clear();
        PicturePages.Forget();
        App.On(Stage.Input, UIEvents.Run);
        App.On(Stage.Layout, static () =>
        {
            PicturePages.Trim();
            Canvas.FitAll();
            UILayout.Run();
        });
        App.Overlay += Canvas.DrawAll;
    }
}

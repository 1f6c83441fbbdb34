using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Every widget at once, to look at: "--window developer/widgets".</summary>
public sealed class WidgetGallery : UIWindowBase, ISampled
{
    public ScrollList rows;
    public Dropdown language;
    public Slider volume;
    public ValueBar life;
    public Label level;

    public void ShowSample()
    {
        rows.Show(1000, static (cell, index) => cell.GetComponentInChildren<Label>().Text = "Row " + StringPool.GetCachedString(index + 1));
        language.SetOptions(["English", "简体中文", "繁體中文", "日本語"]);
        volume.Value = 0.6f;
    }

    private void OnLanguage(int index) => Texts.Language = Texts.Languages[index];

    private void OnVolume(float value) => life.Value = value * 100;

    private void OnLevel() => level.Text = "★";
}

using System.Numerics;
using Gravenmoor;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Shows one display template alone, for "--window Displays/jar".</summary>
public static class Showcase
{
    private const float Height = 1.5f;

    public static void Open(string path)
    {
        if (WindowShowcase.TryOpen(path) || EffectShowcase.TryOpen(path) || MonsterSheet.TryOpen(path) || MovesSheet.TryOpen(path) || FloorModels.TryOpen(path))
        {
            return;
        }

        var view = new GameObject("showcase").AddComponent<Camera>();
        view.OrthographicSize = Height;
        view.Background = Color.Hex("#2A1B4A");
        Camera.Main = view;
        var template = Templates.Load(path);
        if (template == null)
        {
            throw new CommandLineMistake($"--window {path}: there is no window, display, effect or floor of this name");
        }

        var shown = GameObject.Instantiate(template);
        shown.Transform.Position = Vector3.Zero;
        shown.SetActive(true);
    }
}

using System;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex;

/// <summary>Numbers and effects of the catalogue on a room's floor, again and again: "--window effects", "--window numbers".</summary>
public sealed class EffectShowcase : Component
{
    private const float Every = 1.5f;
    private const int Columns = 4;
    private static readonly Vector2 first = new(-2.9f, 4.6f);
    private static readonly Vector2 step = new(1.95f, -1.5f);

    public bool numbers;

    private float wait;

    public static bool TryOpen(string name)
    {
        if (name is not ("effects" or "numbers"))
        {
            return false;
        }

        ContentDatabases.LoadContent();
        var view = new GameObject("showcase");
        Camera.Main = view.AddComponent<Camera>();
        Camera.Main.OrthographicSize = 7.1f;
        Camera.Main.Background = Palette.Deep;
        Camera.Main.CullingMask &= ~(1u << BrindlexConfig.MiniMapLayer);
        view.AddComponent<CameraShake>();
        RoomBuilder.Build("Build_FernhollowFL01_s01_Yard_Challenge");
        view.AddComponent<EffectShowcase>().numbers = name == "numbers";
        return true;
    }

    protected override void Update()
    {
        if ((wait -= GameTime.Delta) > 0)
        {
            return;
        }

        wait = Every;
        var at = 0;
        if (numbers)
        {
            foreach (var type in Enum.GetValues<HintNumberType>())
            {
                HintNumberManager.Instance.ShowAt(PlaceOf(at++), SampleOf(type), type, false);
            }
        }
        else
        {
            foreach (var id in EffectDatabase.Instance.objects.Keys)
            {
                GameManager.Instance.ShowEffect(new Vector3(PlaceOf(at++), 0), id, LSVector2.right);
            }
        }
    }

    private static Vector2 PlaceOf(int index) => first + step * new Vector2(index % Columns, index / Columns);

    private static int SampleOf(HintNumberType type) => type switch
    {
        HintNumberType.Criticle => -126,
        HintNumberType.Normal or HintNumberType.Monster => -48,
        HintNumberType.Player => -12,
        _ => 20,
    };
}

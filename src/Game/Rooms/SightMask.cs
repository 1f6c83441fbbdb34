using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>On a camera for masks: up to four copies of a mask lie where the game's camera shows certain places.</summary>
public sealed class SightMask : Component
{
    private const int Masks = 4;

    private static readonly Vector3 outOfSight = new(9999, 9999, 0);

    private readonly GameObject[] maskObjs = new GameObject[Masks];
    private Camera cameraComp;

    /// <summary>What is copied.</summary>
    public GameObject maskBase;

    public static SightMask Instance { get; private set; }

    public bool Display
    {
        get => GameObject.ActiveInHierarchy;
        set => GameObject.SetActive(value);
    }

    /// <param name="index">Which of the masks.</param>
    public void SetPosition(int index, Vector3 worldPosition)
    {
        var view = Camera.Main.WorldToViewport(new Vector2(worldPosition.X, worldPosition.Y)) - new Vector2(0.5f);
        maskObjs[index].Transform.LocalPosition = new Vector3(view.X * App.Width / App.Height, view.Y, 0) * cameraComp.OrthographicSize * 2;
    }

    protected override void Awake()
    {
        Instance = this;
        cameraComp = GetComponent<Camera>();
        maskBase.SetActive(true);
        for (var i = 0; i < Masks; i++)
        {
            maskObjs[i] = GameObject.Instantiate(maskBase, Transform);
            maskObjs[i].Name = i.ToString();
            maskObjs[i].Transform.LocalPosition = outOfSight;
        }

        maskBase.SetActive(false);
        Display = false;
    }
}

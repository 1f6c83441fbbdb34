using System;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What an agent could put on, below the slots. An arrow raises it over the agent, for a look at more.</summary>
public sealed class EquipList : Component
{
    private const float seconds = 0.22f;

    public KindFilter filter;
    public ScrollList gridView;
    public Label emptyNode;
    [Optional] public GameObject arrowUp;
    [Optional] public GameObject arrowDown;

    /// <summary>Relics can be put in order.</summary>
    [Optional] public ArtifactOrder order;

    /// <summary>For each kind of brand that there are enough of on the mods that are worn.</summary>
    [Optional] public PortraitUIMobileArtifactTypeSlot brandTemplate;

    /// <summary>How much higher it stands when it is raised.</summary>
    public float upPixel = 640;

    private float? lowered;
    private Tween movement;

    /// <summary>It is being raised or lowered.</summary>
    public Action Moving { get; set; }

    public bool Uped { get; private set; }

    /// <summary>As the layout has it.</summary>
    private float LoweredHeight => lowered ??= Rect.Size.Y;

    private UIRect Rect => GetComponent<UIRect>();

    public void ClickArrow()
    {
        Uped = !Uped;
        Moving?.Invoke();
        ShowArrow();
        movement?.Kill();
        movement = Tween.Value(Rect.Size.Y, LoweredHeight + (Uped ? upPixel : 0), seconds, SetHeight, Ease.OutQuad, GameObject);
    }

    public void Down()
    {
        if (Uped)
        {
            ClickArrow();
        }
    }

    /// <summary>Low again, with everything in it.</summary>
    public void Reset()
    {
        movement?.Kill();
        Uped = false;
        SetHeight(LoweredHeight);
        ShowArrow();
        order?.Reset();
        filter.Choose(-1);
    }

    private void SetHeight(float height) => Rect.Size = new Vector2(Rect.Size.X, height);

    private void ShowArrow()
    {
        arrowUp?.SetActive(!Uped);
        arrowDown?.SetActive(Uped);
    }
}

/// <summary>Small tabs over a list: the first shows all, each other one kind.</summary>
public sealed class KindFilter : Component
{
    public Toggle[] kinds;

    /// <summary>From 0; -1 for all.</summary>
    public int Kind { get; private set; } = -1;

    /// <summary>The list is to be filled anew.</summary>
    public Action Changed { get; set; }

    public void Choose(int kind)
    {
        Kind = kind;
        for (var i = 0; i < kinds.Length; i++)
        {
            kinds[i].SetSilently(i == kind + 1);
        }

        Changed?.Invoke();
    }

    protected override void Awake()
    {
        for (var i = 0; i < kinds.Length; i++)
        {
            var kind = i - 1;
            kinds[i].OnChanged += isOn =>
            {
                if (isOn)
                {
                    Choose(kind);
                }
            };
        }
    }
}

using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Sorts an object by its foot: who stands lower on the screen stands in front.</summary>
public sealed class DynamicRender : Component
{
    /// <summary>Fixed, behind everything that moves.</summary>
    private const string Background = "CharacterBG";
    private const int OrdersPerUnit = 100;

    private static readonly List<DynamicRender> found = [];

    public Transform rootTransform;
    public Renderer rootRender;
    public string sortingLayer = "Character";

    /// <summary>Height of the room that the camera shows.</summary>
    public static float OffsetY { private get; set; }

    public SortingGroup Group { get; set; }

    /// <summary>It is sorted as if it stood so much lower.</summary>
    public float Lead { private get; set; }

    public bool IsEnable
    {
        get => Enabled;
        set
        {
            Enabled = value;
            if (Group != null)
            {
                Group.Enabled = value;
            }
        }
    }

    /// <summary>For all on an object and below.</summary>
    public static void Enable(GameObject obj, bool enable)
    {
        obj.GetComponentsInChildren(found, true);
        foreach (var render in found)
        {
            render.IsEnable = enable;
        }
    }

    protected override void Awake()
    {
        Group = GetComponent<SortingGroup>() ?? GameObject.AddComponent<SortingGroup>();
        if (rootTransform == null && rootRender == null)
        {
            rootRender = GetComponentInChildren<Renderer>();
        }

        Group.SortingLayer = sortingLayer;
        Group.Enabled = Enabled;
    }

    protected override void LateUpdate()
    {
        if (sortingLayer != Background && (rootTransform != null || rootRender != null))
        {
            var y = rootTransform?.Position.Y ?? rootRender.Bounds.Center.Y;
            Group.SortingOrder = -(int)((y - Lead - OffsetY) * OrdersPerUnit);
        }
    }
}

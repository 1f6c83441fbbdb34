/*
 * Collects the three looks of a route point from the children of its root once, in the
 * constructor. The three status methods then go through one helper, which switches all looks
 * together so that just the wanted one stays active.
 */
using Gravenmoor.Engine;

namespace Brindlex.UI;

public enum PointTypeUI
{
    Normal,
    Challenge,
    Boss,
}

/// <summary>A room on the route with its three looks, known by the names of its children.</summary>
public sealed class RoutePointWrap
{
    public readonly GameObject root;
    public readonly PointTypeUI pointType;

    private readonly GameObject normalPoint;
    private readonly GameObject hightLightPoint;
    private readonly GameObject donePoint;

    public RoutePointWrap(GameObject obj, PointTypeUI type)
    {
        root = obj;
        pointType = type;
        // Only direct children are looked at, and a part of the name is enough, with case
        // counting. If two children match the same look, the later one is kept.
        for (var i = 0; i < obj.Transform.ChildCount; i++)
        {
            var child = obj.Transform.GetChild(i).GameObject;
            if (child.Name.Contains("Normal_Image"))
            {
                normalPoint = child;
            }
            else if (child.Name.Contains("HL_Image"))
            {
                hightLightPoint = child;
            }
            else if (child.Name.Contains("Done_Image"))
            {
                donePoint = child;
            }
        }
    }

    public void SetNormalStatus() => Show(normalPoint);

    public void SetHightLightStatus() => Show(hightLightPoint);

    public void SetDoneStatus() => Show(donePoint);

    /// <summary>
    /// Expects one of the three fields, compared by reference, so all three must have been found.
    /// </summary>
    private void Show(GameObject look)
    {
        normalPoint.SetActive(look == normalPoint);
        hightLightPoint.SetActive(look == hightLightPoint);
        donePoint.SetActive(look == donePoint);
    }
}

using System.Collections.Generic;
using System.Linq;
using System.Runtime.InteropServices;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>As many copies of a hidden cell as are needed; they stay for the next time.</summary>
/// <remarks>A script that is copied itself makes its pool when it is first filled, or the copies would share it.</remarks>
public sealed class CellPool<T>(T template, Transform parent = null) where T : Component
{
    private readonly List<T> cells = [];

    /// <summary>So many are seen, in order, after what else is there.</summary>
    public System.ReadOnlySpan<T> Show(int count)
    {
        template.GameObject.SetActive(false);
        for (var i = cells.Count; i < count; i++)
        {
            cells.Add(GameObject.Instantiate(template.GameObject, parent ?? template.Transform.Parent).GetComponent<T>());
        }

        for (var i = 0; i < cells.Count; i++)
        {
            cells[i].GameObject.SetActive(i < count);
        }

        return CollectionsMarshal.AsSpan(cells)[..count];
    }

    /// <summary>Those that are seen.</summary>
    public IEnumerable<T> Shown => cells.Where(static cell => cell.GameObject.ActiveSelf);

    public T this[int index] => cells[index];
}

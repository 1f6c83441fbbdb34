using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>Keeps objects that are done with for the next use, by the template they were made from.</summary>
public sealed class ObjectPool
{
    private readonly Dictionary<GameObject, Stack<GameObject>> returned = [];
    private readonly Dictionary<GameObject, Entry> entries = [];
    private readonly GameObject root;

    private struct Entry
    {
        public GameObject Template;
        public bool Spawned;
    }

    public ObjectPool(string name) => root = new GameObject(name);

    /// <summary>An active instance under the pool, which its components are told of.</summary>
    public GameObject Spawn(GameObject template, out bool isNewInstance)
    {
        var instance = TakeReturned(template);
        isNewInstance = instance == null;
        if (isNewInstance)
        {
            ForgetDestroyed();
            instance = GameObject.Instantiate(template, root.Transform);
        }

        entries[instance] = new Entry { Template = template, Spawned = true };
        instance.SetActive(true);
        instance.Send<IPoolSpawned>(static receiver => receiver.OnSpawned());
        return instance;
    }

    /// <summary>Takes an instance back; false when it is not out.</summary>
    public bool Despawn(GameObject instance)
    {
        if (!IsSpawned(instance))
        {
            return false;
        }

        var template = entries[instance].Template;
        entries[instance] = new Entry { Template = template };
        instance.SetActive(false);
        instance.Transform.SetParent(root.Transform, false);
        if (!returned.TryGetValue(template, out var stack))
        {
            returned.Add(template, stack = new Stack<GameObject>());
        }

        stack.Push(instance);
        return true;
    }

    public bool IsSpawned(GameObject instance) => entries.TryGetValue(instance, out var entry) && entry.Spawned;

    public bool IsReturned(GameObject instance) => entries.TryGetValue(instance, out var entry) && !entry.Spawned;

    /// <summary>Destroys every instance, also those that are out.</summary>
    public void Destroy()
    {
        foreach (var instance in entries.Keys)
        {
            GameObject.Destroy(instance);
        }

        entries.Clear();
        returned.Clear();
        GameObject.Destroy(root);
    }

    /// <summary>What was destroyed with its parent would hold that one, and all that hung in it.</summary>
    private void ForgetDestroyed()
    {
        foreach (var instance in entries.Keys)
        {
            if (!instance.Alive)
            {
                entries.Remove(instance);
            }
        }
    }

    private GameObject TakeReturned(GameObject template)
    {
        if (returned.TryGetValue(template, out var stack))
        {
            while (stack.TryPop(out var instance))
            {
                if (instance.Alive)
                {
                    return instance;
                }

                entries.Remove(instance);
            }
        }

        return null;
    }
}

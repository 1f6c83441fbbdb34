namespace Common;

public interface IQueue<T>
{
    int GetLength();

    bool IsEmpty();

    void Clear();

    void Enqueue(T item);

    T? Dequeue();

    T? GetFrontItem();
}

/// <summary>A ring buffer that holds one item less than its size and drops what does not fit.</summary>
public class CircularQueue<T>(int size) : IQueue<T>
{
    private readonly T[] data = new T[size];

    public int Maxsize { get; set; } = size;

    /// <summary>Slot of the oldest item.</summary>
    public int Front { get; set; }

    /// <summary>Slot the next item goes to.</summary>
    public int Rear { get; set; }

    public T this[int slot]
    {
        get => data[slot];
        set => data[slot] = value;
    }

    public virtual int GetLength() => Maxsize == 0 ? 0 : (Rear - Front + Maxsize) % Maxsize;

    public virtual bool IsEmpty() => Front == Rear;

    public bool IsFull() => Maxsize == 0 || Front == (Rear + 1) % Maxsize;

    public virtual void Clear() => Front = Rear = 0;

    public virtual void Enqueue(T item)
    {
        if (IsFull())
        {
            return;
        }

        data[Rear] = item;
        Rear = (Rear + 1) % Maxsize;
    }

    public virtual T? Dequeue()
    {
        if (IsEmpty())
        {
            return default;
        }

        var item = data[Front];
        Front = (Front + 1) % Maxsize;
        return item;
    }

    public virtual T? GetFrontItem() => IsEmpty() ? default : data[Front];
}

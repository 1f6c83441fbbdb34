using System;
using System.Linq;
using System.Reflection;

/// <summary>Makes records of any class, filled with what an honest program would hardly send.</summary>
/// <param name="items">A list has fewer.</param>
/// <param name="longest">Letters.</param>
internal sealed class Inventor(Random random, int items = 4, int longest = 5000)
{
    /// <summary>Lists may hold nothing in a place: text can say so, the binary messages cannot.</summary>
    public bool HasHoles { get; set; }

    public object Make(Type type, int depth = 3)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
        {
            string[] texts = [null, "", "7", "8", "-1", "a", "Ash", new string('x', longest), "\0\u202e'", "1,2,,3", "{\"a\":1}"];
            return random.GetItems(texts, 1)[0];
        }

        if (type.IsEnum)
        {
            return Enum.ToObject(type, random.Next(3) == 0 ? random.Next(-5, 1000) : random.Next(10));
        }

        if (type.IsPrimitive)
        {
            long[] numbers = [0, 1, 2, 3, 4, 5, 10, 100, 101, 1001, 10001, 100001, -1, -100, int.MaxValue, int.MinValue, long.MaxValue, long.MinValue, 1L << 32, random.Next(300), random.Next(2000), random.Next(200000)];
            var number = random.Next(3) == 0 ? random.GetItems(numbers, 1)[0] : random.Next(12);
            return type == typeof(bool) ? number % 2 == 0 : type == typeof(float) ? number : type == typeof(double) ? number
                : type == typeof(ulong) ? (ulong)number : type == typeof(long) ? number : type == typeof(uint) ? (uint)number : type == typeof(int) ? (int)number
                : type == typeof(byte) ? (byte)number : type == typeof(short) ? (short)number : type == typeof(ushort) ? (ushort)number : Activator.CreateInstance(type);
        }

        if (depth == 0 || (depth < 3 && random.Next(8) == 0))
        {
            return null;
        }

        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType(), random.Next(items));
            for (var i = 0; i < array.Length; i++)
            {
                array.SetValue(Item(type.GetElementType(), depth), i);
            }

            return array;
        }

        if (type.IsAbstract || type.GetConstructor([]) == null)
        {
            return null;
        }

        var made = Activator.CreateInstance(type);
        if (made is System.Collections.IDictionary map)
        {
            var of = type.GetGenericArguments();
            for (var i = random.Next(items); i > 0; i--)
            {
                if (Make(of[0], depth - 1) is { } key)
                {
                    map[key] = Item(of[1], depth);
                }
            }
        }
        else if (made is System.Collections.IList list && type.IsGenericType)
        {
            for (var i = random.Next(items); i > 0; i--)
            {
                list.Add(Item(type.GetGenericArguments()[0], depth));
            }
        }
        else
        {
            foreach (var property in type.GetProperties().Where(static property => property.CanWrite && property.GetIndexParameters().Length == 0))
            {
                property.SetValue(made, Make(property.PropertyType, depth - 1));
            }

            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public).Where(static field => !field.IsInitOnly))
            {
                field.SetValue(made, Make(field.FieldType, depth - 1));
            }
        }

        return made;
    }

    private object Item(Type type, int depth) => Make(type, depth - 1) ?? (HasHoles ? null : type == typeof(string) ? "" : type.IsArray ? Array.CreateInstance(type.GetElementType(), 0) : Activator.CreateInstance(type));
}

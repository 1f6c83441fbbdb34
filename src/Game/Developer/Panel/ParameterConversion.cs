using System;
using System.Collections.Generic;

namespace Brindlex;

/// <summary>Checks the arguments of an operation that is called by its name.</summary>
public static class ParameterConversion
{
    public static object Unpack(IReadOnlyList<object> args, Type expected, int index)
    {
        ArgumentNullException.ThrowIfNull(args);
        if (index >= args.Count)
        {
            throw new ArgumentException($"ArgOfTypeRequiredInPosition {expected} {index}");
        }

        return args[index] == null || expected.IsAssignableFrom(args[index].GetType())
            ? args[index]
            : throw new ArgumentException($"WrongArgType {index} {args[index].GetType()} {expected}");
    }

    public static T Unpack<T>(IReadOnlyList<object> args, int index) => Unpack(args, typeof(T), index) is T value ? value : default;

    public static void Validate(IReadOnlyList<object> args, IReadOnlyList<Type> expected)
    {
        if (args.Count > expected.Count)
        {
            throw new ArgumentException($"TooManyParameters {expected.Count} {args.Count}");
        }

        for (var i = 0; i < expected.Count; i++)
        {
            Unpack(args, expected[i], i);
        }
    }
}

/*
 * Changes and reads dictionaries of named values for services that hold them. Apply runs a list of
 * operators in order and checks the total size at the end; Pairs turns the result into a reply.
 * Apply works on the caller's own dictionary, so after an exception the earlier changes are still
 * in it and the caller must drop them.
 */
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Typed values by their names, as several services keep them for their callers.</summary>
internal static class NamedValues
{
    private const int mostValues = 200;

    public static void Apply(this Dictionary<string, Value> values, IEnumerable<ValueOperator> operators)
    {
        foreach (var change in operators ?? [])
        {
            // A full dictionary still takes changes to names it has; an unknown name is refused
            // there, even for Unset.
            if (change.Pair is not { Name: { Length: > 0 } name } pair || (values.Count >= mostValues && !values.ContainsKey(name)))
            {
                throw new ServiceException(400, "no such value");
            }

            var value = pair.Value ?? new Value();
            switch (change.Operator)
            {
                case OperatorType.Assign:
                    values[name] = value;
                    break;
                case OperatorType.Inc:
                    // A missing value counts as 0, so Inc by 3 gives 3, and then 8 after Inc by 5.
                    values[name] = new Value { Type = ValueType.Integer, VInt64 = (values.GetValueOrDefault(name)?.VInt64 ?? 0) + value.VInt64 };
                    break;
                case OperatorType.Unset:
                    values.Remove(name);
                    break;
            }
        }

        if (values.Sum(static entry => entry.Key.Length + (entry.Value?.VString?.Length ?? 0)) > Limits.MostKept)
        {
            throw new ServiceException(413, "too much to keep");
        }
    }

    /// <param name="names">None for all.</param>
    public static List<ValuePair> Pairs(this Dictionary<string, Value> values, ICollection<string> names = null) =>
        [.. values.Where(entry => names == null || names.Contains(entry.Key)).Select(static entry => new ValuePair { Name = entry.Key, Value = entry.Value })];
}

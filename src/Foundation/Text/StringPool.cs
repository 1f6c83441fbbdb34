using System.Collections.Generic;
using System.Globalization;

namespace Brindlex;

/// <summary>Shared texts of numbers, so that a label showing an unchanged value makes no new text. Main thread only.</summary>
public static class StringPool
{
    private static readonly Dictionary<int, string> int2StrDic = [];
    private static readonly Dictionary<(int, int), string> concat2StrDic = [];
    private static readonly Dictionary<(int, string), string> formatted = [];

    public static string GetCachedString(int target)
    {
        if (!int2StrDic.TryGetValue(target, out var text))
        {
            text = target.ToString(CultureInfo.InvariantCulture);
            int2StrDic.Add(target, text);
        }

        return text;
    }

    public static string GetCachedString(int target, string format)
    {
        if (!formatted.TryGetValue((target, format), out var text))
        {
            text = target.ToString(format, CultureInfo.InvariantCulture);
            formatted.Add((target, format), text);
        }

        return text;
    }

    /// <summary>A current and a maximum value, such as 12/30.</summary>
    public static string ConcatTwoInt(int a, int b)
    {
        if (!concat2StrDic.TryGetValue((a, b), out var text))
        {
            text = GetCachedString(a) + "/" + GetCachedString(b);
            concat2StrDic.Add((a, b), text);
        }

        return text;
    }

    public static void Clear()
    {
        int2StrDic.Clear();
        concat2StrDic.Clear();
        formatted.Clear();
    }
}

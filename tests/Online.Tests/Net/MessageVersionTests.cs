using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Brindlex;
using Brindlex.Table;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class MessageVersionTests
{
    /// <summary>The logic server's messages as the games of this version write them.</summary>
    private static readonly (string Version, string Messages) known = ("1.0.1", "FB4B0C9C5172ABFBEEAEA0A4B2660CEA");

    /// <summary>A game of another version is told at its login that it needs a newer one; one of the same version would read wrong values from changed messages.</summary>
    [Fact]
    public void TheVersionIsRaisedWhenMessagesChange()
    {
        var now = (Version: new GameServerConfig().serverVersion, Messages: Digest());
        Assert.True(now == known, now.Version == known.Version
            ? "Messages have changed, and games of before would misread them: raise GameServerConfig.serverVersion."
            : $"Write down in `known`, above, what the messages of the new version are: {now}.");
    }

    private static string Digest()
    {
        var lines = new StringBuilder();
        var records = new List<Type>();
        foreach (var message in PurchaseTypes.MessageMap.Values.OrderBy(static message => message.Id))
        {
            lines.AppendLine($"{message.Id} {message.Type.Name}");
            records.Add(message.Type);
        }

        // Those that are met on the way come behind.
        for (var i = 0; i < records.Count; i++)
        {
            var write = records[i].GetMethod("SerializeToBytes", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy);
            foreach (var column in records[i].GetProperties().Where(static property => property.SetMethod is { IsPublic: true, IsStatic: false } && !property.IsDefined(typeof(NotColumnAttribute))))
            {
                var record = Activator.CreateInstance(records[i]);
                column.SetValue(record, Example(column.PropertyType, records));
                lines.AppendLine($"{records[i].Name}.{column.Name} {Convert.ToHexString((byte[])write.Invoke(null, [record]))}");
            }
        }

        return Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(lines.ToString())));
    }

    /// <summary>Anything that is written.</summary>
    private static object Example(Type type, List<Type> records)
    {
        if (type == typeof(string))
        {
            return "a";
        }

        if (type == typeof(byte[]))
        {
            return new byte[] { 1 };
        }

        if (type.IsEnum)
        {
            return Enum.ToObject(type, 1);
        }

        if (type.IsPrimitive)
        {
            return Convert.ChangeType(1, type);
        }

        var made = Activator.CreateInstance(type);
        if (!type.IsGenericType)
        {
            if (!records.Contains(type))
            {
                records.Add(type);
            }

            return made;
        }

        var parts = type.GetGenericArguments().Select(part => Example(part, records)).ToArray();
        type.GetMethod("Add", type.GetGenericArguments()).Invoke(made, parts);
        return made;
    }
}

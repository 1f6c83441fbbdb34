using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Gravenmoor.Servers;
using pbs;
using Xunit;

namespace Gravenmoor.Tests;

/// <summary>Servers find again what they have written by the names and types of its members.</summary>
public class KeptRecordsTests
{
    private const string known = "EF11F650517FF97973A528BD4F62D191";

    private static readonly JsonSerializerOptions json = new() { TypeInfoResolver = new DefaultJsonTypeInfoResolver() };

    [Fact]
    public void WhatServersHaveKeptKeepsItsNamesAndTypes()
    {
        var key = typeof(PlayerRegister).GetNestedType("Entry", BindingFlags.NonPublic);
        List<Type> records = [typeof(Account), typeof(FriendPage), typeof(MailData), key];
        var lines = new List<string>();
        for (var i = 0; i < records.Count; i++)
        {
            lines.AddRange(json.GetTypeInfo(records[i]).Properties.Where(static member => member is { Get: not null, Set: not null, IsExtensionData: false })
                .Select(member => $"{records[i].Name}.{member.Name} {Describe(member.PropertyType, records)}"));
        }

        // A member may stand in another place or file.
        lines.Sort(StringComparer.Ordinal);
        var now = Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(string.Join('\n', lines))));
        Assert.True(now == known,
            "What accounts, friends, letters or keys keep has changed. With another name or type a member of those that are kept is lost, or its whole record counts as damaged "
            + $"and the player begins anew: leave it as it was, and add a new one that takes over what it holds. Where members have only been added, write down in `known`, above: {now}.");
    }

    /// <summary>Records that are met on the way come behind.</summary>
    private static string Describe(Type type, List<Type> records)
    {
        if (type.IsGenericType)
        {
            return $"{type.Name}<{string.Join(", ", type.GetGenericArguments().Select(part => Describe(part, records)))}>";
        }

        if (json.GetTypeInfo(type).Kind == JsonTypeInfoKind.Object && !records.Contains(type))
        {
            records.Add(type);
        }

        return type.Name;
    }
}

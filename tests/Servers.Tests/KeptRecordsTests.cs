/*
 * Checks that records stay readable from one build of the servers to the next. The constructor
 * opens a store and the services in a temporary folder, and `Find` walks from them through the
 * objects they hold to collect the shelves by the names of their types. One test compares a digest
 * of names and record shapes with `known`; the other sends example records through every `Shelf`
 * and compares what the store then holds.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Gravenmoor.Servers;
using Xunit;

namespace Gravenmoor.Tests;

/// <summary>Servers find again what they have written by the names of its shelves, and by the names and types of its members.</summary>
public sealed class KeptRecordsTests : IDisposable
{
    private const string known = "298B609933E6B6DBB34B8535080C709E";

    private readonly string folder = Directory.CreateTempSubdirectory("kept").FullName;
    private readonly RecordStore store;
    private readonly PlatformServices services;

    public KeptRecordsTests()
    {
        store = new RecordStore(folder);
        services = new PlatformServices(store, folder);
    }

    public void Dispose()
    {
        // The services were built on the store, so they go first; the folder goes last, when
        // neither uses it any more.
        services.Dispose();
        store.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void WhatServersHaveKeptKeepsItsNamesAndTypes()
    {
        var shelves = Find("Shelf`1", "Kept`1", "Pieces");
        // A shelf adds the name of its type and all strings in its fields, so renaming either
        // changes the digest.
        var names = shelves.Select(static shelf => $"{shelf.GetType().Name} {string.Join(' ', FieldsOf(shelf).OfType<string>())}");
        var now = RecordShapes.Digest([.. names, .. RecordShapes.Of(shelves.SelectMany(static shelf => shelf.GetType().GetGenericArguments()).Distinct())]);
        Assert.True(now == known,
            "What servers keep has changed. With another name or type a member that is kept is lost, or its whole record counts as damaged and the player begins anew; with another name of its shelf, everybody does. "
            + $"Leave names, types and the numbers of enums as they were, and add a new one that takes over what the old one holds. Where something has only been added, write down in `known`, above: {now}.");
    }

    [Fact]
    public void WhatANewerBuildHasAddedToAnyRecordStaysThere()
    {
        foreach (var shelf in Find("Shelf`1"))
        {
            var newer = RecordShapes.Example(shelf.GetType().GetGenericArguments()[0]);
            // `Single` throws once a shelf has a second string field, as the name could then no
            // longer be told from it.
            var name = FieldsOf(shelf).OfType<string>().Single();
            // Written to the store directly, so that the shelf has to read the record from there.
            store.Write([new StoredRecord(name, "newer", JsonSerializer.SerializeToUtf8Bytes(newer))]);

            // To have read it changes nothing.
            var record = Call("Find", "newer");
            Call("Save");
            Assert.Equal(newer.ToJsonString(), Encoding.UTF8.GetString(store.Read(name, "newer")));

            // Under a new key the shelf has to write the record itself. Members may then change
            // their order, so the JSON is compared by content and not by bytes, but none may be
            // missing.
            Call("Put", "again", record);
            Call("Save");
            Assert.True(JsonNode.DeepEquals(newer, JsonNode.Parse(store.Read(name, "again"))), $"{newer}\n{Encoding.UTF8.GetString(store.Read(name, "again"))}");

            // `GetMethod` looks by name alone and throws if a public overload of `Find`, `Put` or
            // `Save` is added.
            object Call(string method, params object[] arguments) => shelf.GetType().GetMethod(method).Invoke(shelf, arguments);
        }
    }

    /// <summary>Where records are kept, wherever the servers hold it.</summary>
    private List<object> Find(params string[] kinds)
    {
        // Compared by reference, so that objects that point at each other end the walk and equal
        // ones are still visited separately.
        var met = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var next = new Queue<object>([new AccountStore(store), new PlayerRegister(store), services]);
        while (next.TryDequeue(out var held))
        {
            if (held is not (null or string) && met.Add(held))
            {
                // Dictionaries come before other collections, as they are both and only their
                // values matter. Targets of delegates lead on to what lambdas have captured. Other
                // objects are opened only if they are from the assembly of `Account`, which keeps
                // the walk out of the library's own fields.
                foreach (var part in held switch
                {
                    Delegate call => call.GetInvocationList().Select(static one => one.Target),
                    IDictionary entries => entries.Values.Cast<object>(),
                    IEnumerable items => items.Cast<object>(),
                    _ => held.GetType().Assembly == typeof(Account).Assembly ? FieldsOf(held) : [],
                })
                {
                    next.Enqueue(part);
                }
            }
        }

        return [.. met.Where(held => kinds.Contains(held.GetType().Name))];
    }

    /// <summary>
    /// Private fields declared in a base class are not among these.
    /// </summary>
    private static IEnumerable<object> FieldsOf(object held) =>
        held.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Select(field => field.GetValue(held));
}

/*
 * Answers the key-value calls from one dictionary for each user, which the shelf opens by the
 * caller's name. Both calls that write go through Set, which checks the pairs, stores them and
 * saves. Deleting works on the same dictionary and saves by itself, while the calls that read
 * leave the shelf alone after opening it.
 */
using System.Collections.Generic;
using System.Linq;
using pbs;
using KeyValuePair = pbs.KeyValuePair;

namespace Gravenmoor.Servers;

/// <summary>Texts by keys, a set for each user.</summary>
internal sealed class KeyValues(Shelf<Dictionary<string, string>> users)
{
    private const int mostKeys = 1000;
    private const int longestValue = 64 * 1024;

    /// <summary>Letters of all keys and values of a user.</summary>
    private const int mostLetters = 512 * 1024;

    public void Register(ServiceTable table)
    {
        table.On<KVStoreService, SetValueArgs, SetValueReply>((caller, args) =>
        {
            Set(caller, [new KeyValuePair { Key = args.Key, Val = args.Value }]);
            return new SetValueReply();
        });
        table.On<KVStoreService, SetValuesArgs, SetValuesReply>((caller, args) =>
        {
            Set(caller, args.Paris ?? []);
            return new SetValuesReply();
        });
        // GetValueOrDefault gives null for a key that is not there, and null becomes the error. A
        // null key is looked up as an empty one, because a dictionary throws on null.
        table.On<KVStoreService, GetValueArgs, GetValueReply>((caller, args) => new GetValueReply
        {
            Value = Of(caller).GetValueOrDefault(args.Key ?? "") ?? throw new ServiceException((int)ErrKvStore.KeyNotFound, "key not found"),
        });
        // Keys that are not stored are left out without an error, so there may be fewer pairs than
        // keys asked for.
        table.On<KVStoreService, GetValuesArgs, GetValuesReply>((caller, args) => new GetValuesReply
        {
            Pairs = [.. Of(caller).Where(entry => args.Keys?.Contains(entry.Key) == true).Select(static entry => new KeyValuePair { Key = entry.Key, Val = entry.Value })],
        });
        table.On<KVStoreService, DelValueArgs, DelValueReply>((caller, args) =>
        {
            args.Keys?.ForEach(key => Of(caller).Remove(key));
            users.Save();
            return new DelValueReply();
        });
        table.On<KVStoreService, GetKeysArgs, GetKeysReply>((caller, _) => new GetKeysReply { Keys = [.. Of(caller).Keys] });
        table.On<KVStoreService, TruncateArgs, TruncateReply>((caller, args) => users.Truncate(caller, args));
    }

    private void Set(Caller caller, List<KeyValuePair> pairs)
    {
        var values = Of(caller);
        // The whole list is checked before the first pair is stored. A null value fails the
        // pattern too, and 65536 letters still pass.
        if (pairs.Exists(static pair => string.IsNullOrEmpty(pair.Key) || pair.Val is not { Length: <= longestValue }))
        {
            throw new ServiceException(400, "too much or nothing to keep");
        }

        pairs.ForEach(pair => values[pair.Key] = pair.Val);
        // Counted with the new pairs in place, so a replaced value counts once. Eight values of
        // 65536 letters already make 524288, and their keys push them over.
        if (values.Count > mostKeys || values.Sum(static entry => entry.Key.Length + entry.Value.Length) > mostLetters)
        {
            throw new ServiceException(400, "too much to keep");
        }

        users.Save();
    }

    private Dictionary<string, string> Of(Caller caller) => users.Open(caller.User);
}

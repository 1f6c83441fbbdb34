/*
 * Reads and changes the notes that friends keep: a user's own, those about a friend, those a
 * friend has about him, and those the two share. The handlers go through Storage, which picks the
 * stored dictionary for a target, and Change applies operators to it and saves. Except for a
 * user's notes on himself, the two must be friends.
 */
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

// What friends note about each other.
internal sealed partial class Friends
{
    private void RegisterStorage(ServiceTable table)
    {
        table.On<FriendService, UpdateStorageArgs, UpdateStorageReply>((caller, args) => new UpdateStorageReply
        {
            Values = Change(caller, args.OpSharing ? StorageTarget.Shared : StorageTarget.Private, args.Friendid, args.Operators),
        });
        table.On<FriendService, UpdateStorageV2Args, UpdateStorageV2Reply>((caller, args) => new UpdateStorageV2Reply
        {
            Responses = [.. (args.Requests ?? []).Select(request => new StorageResponse { Friendid = request.Friendid, Values = Change(caller, request.Target, request.Friendid, request.Operators) })],
        });
        table.On<FriendService, GetStorageArgs, GetStorageReply>((caller, args) => new GetStorageReply
        {
            Responses = [.. (args.Requests ?? []).Select(request => new StorageResponse { Friendid = request.Friendid, Values = Storage(caller, request.Target, request.Friendid).Pairs(request.Keys) })],
        });
    }

    private List<ValuePair> Change(Caller caller, StorageTarget target, string other, List<ValueOperator> operators)
    {
        // These notes belong to the other user, so only a server may change them in the caller's
        // name.
        if (target == StorageTarget.FriendPrivate)
        {
            caller.MustBeServer();
        }

        // This is the dictionary of the page itself, so applying the operators changes the page,
        // and the reply shows the new state.
        var values = Storage(caller, target, other);
        values.Apply(operators);
        pages.Save();
        return values.Pairs();
    }

    private Dictionary<string, Value> Storage(Caller caller, StorageTarget target, string other) => target switch
    {
        StorageTarget.Private when other == caller.User => PageOf(other).Own,
        StorageTarget.Private => PageOf(caller.User).Friends[FriendOf(caller, other)].Values,
        StorageTarget.Shared => Shared(caller.User, FriendOf(caller, other)),
        _ => PageOf(FriendOf(caller, other)).Friends[caller.User].Values,
    };

    private Dictionary<string, Value> Shared(string one, string other) =>
        string.CompareOrdinal(one, other) < 0 ? PageOf(one).Friends[other].Shared : PageOf(other).Friends[one].Shared;
}

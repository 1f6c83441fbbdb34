/*
 * Stores one set of attributes per user and serves it by id or by name. Both ways of writing end
 * in Keep, which stamps the owner and the creation time; reading goes through Of, which adds
 * whether the user is online now.
 */
using System;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>What users tell of themselves: name, level, zone. Other services show it beside their ids.</summary>
internal sealed class Attribs(Shelf<BaseAttrib> users, PushBox pushes, TimeProvider clock)
{
    /// <summary>Of one user's: everybody is shown it who sees his name.</summary>
    public const int MostBytes = 16 << 10;

    public void Register(ServiceTable table)
    {
        table.On<AttribService, UpdateAttribArgs, UpdateAttribReply>((caller, args) =>
        {
            // Replaces everything: a field that is not sent is lost, unlike in a merge.
            Keep(caller.User, args.Attrib ?? new BaseAttrib());
            return new UpdateAttribReply();
        });
        table.On<AttribService, MergeAttribArgs, MergeAttribReply>((caller, args) =>
        {
            Keep(caller.User, Merge(Of(caller.User) ?? new BaseAttrib(), args.Attrib ?? new BaseAttrib()));
            return new MergeAttribReply { Attrib = Of(caller.User) };
        });
        // Users who have told nothing are left out, so the list can be shorter than the one asked
        // for, and places in it do not match.
        table.On<AttribService, GetAttribArgs, GetAttribReply>((_, args) => new GetAttribReply { AttribList = [.. (args.Users ?? []).Select(Of).Where(static attrib => attrib != null)] });
        table.On<AttribService, GetAttribByNameArgs, GetAttribByNameReply>((_, args) => new GetAttribByNameReply
        {
            AttribList = [.. users.Named(args.Name).Select(attrib => Of(attrib.Uid))],
        });
    }

    /// <summary>Null for who has told nothing.</summary>
    public BaseAttrib Of(string user)
    {
        if (users.Find(user) is not { } attrib)
        {
            return null;
        }

        // Set anew at each reading, as a stored value would soon be out of date.
        attrib.Online = pushes.IsOnline(user);
        return attrib;
    }

    /// <summary>
    /// Null, or 0 for the level, means not told, so a merge cannot set a level back to 0. Ext is
    /// merged by key: {a:1, b:2} with {b:3} gives {a:1, b:3}. Old entries with a told key are
    /// dropped first, because a key that came twice would not fit.
    /// </summary>
    private static BaseAttrib Merge(BaseAttrib old, BaseAttrib told) => new()
    {
        Name = told.Name ?? old.Name,
        Level = told.Level != 0 ? told.Level : old.Level,
        Zone = told.Zone ?? old.Zone,
        Server = told.Server ?? old.Server,
        Channel = told.Channel ?? old.Channel,
        SubChannel = told.SubChannel ?? old.SubChannel,
        Os = told.Os ?? old.Os,
        Ext = told.Ext == null ? old.Ext : new((old.Ext ?? []).Where(entry => !told.Ext.ContainsKey(entry.Key)).Concat(told.Ext)),
    };

    private void Keep(string user, BaseAttrib attrib)
    {
        // The caller's own id goes over whatever id was sent.
        attrib.Uid = user;
        // Must be read before Put replaces the old entry, so that the first creation time survives
        // every later change.
        attrib.CreateTime = Of(user)?.CreateTime ?? clock.GetUtcNow().ToUnixTimeSeconds();
        users.Put(user, attrib);
        users.Save();
    }
}

using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Brindlex;
using Common;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>How a request ended, and what the player is told besides.</summary>
public readonly record struct Answer(E_Code Code, string Error, ICallback Reply, IReadOnlyList<ICallback> Pushes);

/// <summary>A player as others see him.</summary>
public sealed record Profile(string id, string nickname, int headIndex, int chapter, int episode, int accountLevel);

/// <summary>The logic server without its network: players ask, the rules answer, the store keeps what changed. One request at a time.</summary>
public sealed class AccountServer(AccountStore accounts, RequestTable rules, PlatformServices services, TimeProvider clock = null)
{
    /// <summary>So many are told at once.</summary>
    private const int mostProfiles = 200;
    private const int mostFound = 20;
    private const int longestReason = 200;

    private readonly TimeProvider clock = clock ?? TimeProvider.System;
    private readonly NeighbourInvoker invoker = new(services);

    private readonly Lock oneAtATime = new();

    public PlatformServices Services => services;

    /// <summary>Makes the account of a player who is here for the first time.</summary>
    /// <returns>False when the player was here before.</returns>
    public bool Admit(ulong player)
    {
        using var alone = oneAtATime.EnterScope();
        if (accounts.Find(player) != null)
        {
            accounts.Rollback();
            return false;
        }

        var account = accounts.Create(player);
        Prepare(account);
        try
        {
            rules.Begin(account);
            Keep(account);
            return true;
        }
        catch
        {
            accounts.Rollback();
            throw;
        }
    }

    /// <summary>The player is gone, for now.</summary>
    public void Leave(ulong player)
    {
        using var alone = oneAtATime.EnterScope();
        if (accounts.Find(player) is { } account)
        {
            account.Info.lastOffLineTime = clock.GetUtcNow().ToUnixTimeSeconds();
            accounts.Commit();
            accounts.Forget(player);
        }
    }

    /// <param name="once">The request's number, if it has one: it may have been asked before.</param>
    public Answer Answer(ulong player, IRequest request, string once = null)
    {
        using var alone = oneAtATime.EnterScope();
        var account = accounts.Find(player);
        if (account == null)
        {
            return Refusal(E_Code.E_Unauthorized, "unknown player");
        }

        if (account.Info.accountLevel == null)
        {
            // Only his number is left. His game may have asked for something else meanwhile.
            accounts.Rollback();
            return Refusal(E_Code.E_Forbidden, "the player has begun anew");
        }

        var isNumbered = RequestNumber.TryParse(once, out var number) && request is not IQuestion;
        if (isNumbered && account.Requests.IsDone(number))
        {
            accounts.Rollback();
            return account.Requests.Find(number) ?? Refusal(E_Code.E_PlayerRequestFail, "it was done before");
        }

        try
        {
            Prepare(account);
            MailRules.Deliver(account);
            rules.CatchUp(account);
            var reply = rules.Answer(account, request);
            var answer = new Answer(E_Code.E_Ok, "", reply, [.. account.Pushes]);
            if (isNumbered)
            {
                account.Requests.Add(number, answer);
            }

            Keep(account);
            if (request is PlayerRequestBattleStart or PlayerRequestBattleEndStats)
            {
                // The player's own save goes by it: a run that neither knows any more could not be paid.
                accounts.Sync();
            }

            return answer;
        }
        catch (RefusedException e)
        {
            accounts.Rollback();
            return Refusal(e.Code, e.Message, e.Answer);
        }
        catch (Exception e)
        {
            accounts.Rollback();
            Log.Exception(e);
            return Refusal(E_Code.E_InternalError, "the request failed");
        }
    }

    /// <summary>What everybody may know of some players.</summary>
    public List<Profile> Look(IEnumerable<ulong> players) => Look(_ => players);

    /// <summary>The same of those whose names hold a text.</summary>
    public List<Profile> Search(string name) => Look(accounts => name.Length == 0 ? [] : accounts.Search(name, mostFound));

    private List<Profile> Look(Func<AccountStore, IEnumerable<ulong>> players)
    {
        using var alone = oneAtATime.EnterScope();
        var found = players(accounts).Take(mostProfiles).Select(accounts.Find).Where(static account => account != null).Select(static account => new Profile(
            account.UserId, account.Info.nickname, account.Info.headIndex, account.Info.chapter, account.Info.episode, account.Info.accountLevel?.level ?? 0)).ToList();
        accounts.Rollback();
        return found;
    }

    /// <summary>The mailbox is a record of its own: it hears what is kept already. If the servers end before that, it hears it at the next request.</summary>
    private void Keep(Account account)
    {
        accounts.Commit();
        if (account.Letters.Count + account.MailsTaken.Count > 0)
        {
            account = accounts.Find(account.PlayerId);
            account.Services = invoker;
            MailRules.Deliver(account);
            accounts.Commit();
        }
    }

    private void Prepare(Account account)
    {
        account.Now = clock.GetLocalNow();
        account.Zone = clock.LocalTimeZone;
        account.Others = accounts;
        account.Services = invoker;
        account.Changed = AllItemValueChangeType.Default;
        account.HasFullItem = false;
        account.Pushes.Clear();
    }

    /// <summary>A reason may hold what the player has written.</summary>
    private static Answer Refusal(E_Code code, string text, ICallback answer = null) => new(code, text[..Math.Min(text.Length, longestReason)], answer, []);
}

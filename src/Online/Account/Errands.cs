using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Brindlex.Table;
using Common;
using GameLogic;
using MarlowNet;
using purchase;

namespace Brindlex;

/// <summary>
/// What the player has asked the server to change, until the answer is here. It is asked again when the line is back, also
/// after a new start of the game; by its number the server knows what it has done already.
/// </summary>
/// <remarks>It stands in the player's save. The start and the end of a run, and a second flame in it, are sent when the disk has them together with the run, or without it: whenever the game dies, none is lost or paid twice.</remarks>
/// <param name="setNumber">The next request carries it in its head.</param>
public sealed class Errands(RpcInvoker invoker, Action<string> setNumber)
{
    /// <summary>Where older games kept them.</summary>
    private const string oldFile = "Errands";

    private const string metas = $"{TaskService.Metas},{RequestNumber.Meta}";

    /// <summary>Seconds. What is answered sooner need not reach the disk.</summary>
    private const double patience = 1;

    private readonly List<Errand> open = [];
    private string series = NewSeries();
    private long last;

    /// <summary>Without a player there is no account to wait for.</summary>
    private bool hasPlayer;

    private bool isWritten;
    private bool isDue;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>The player's save is at hand.</summary>
    public bool HasSave { get; private set; }

    public bool Has(Type kind) => open.Exists(errand => errand.Request.GetType() == kind);

    /// <param name="answered">Told once: what the server has answered, or that the player has left before.</param>
    /// <param name="delayed">Told of each time that no answer came.</param>
    public void Ask<T>(IRequest request, RpcCallback<T> answered, Action<NetHead> delayed) where T : class, ICallback =>
        Begin(series, ++last, request, answered, delayed);

    /// <summary>The player is logged in, again or still: the server hears what it may not have heard.</summary>
    public void AskAgain()
    {
        hasPlayer = true;
        foreach (var errand in open.Where(static errand => !errand.IsAsked && !errand.Waits).ToArray())
        {
            Send(errand);
        }
    }

    /// <summary>The player's save is read: what an earlier game was not answered is asked again.</summary>
    /// <returns>Whether there was anything, so that the account may be another than it was.</returns>
    public bool TakeUp()
    {
        HasSave = true;
        Save.errands.AddRange(SaveManager.ReadLocal<List<KeptErrand>>(oldFile) ?? []);
        var left = Save.errands.FindAll(kept => !open.Exists(errand => errand.Series == kept.series && errand.Number == kept.number));
        foreach (var kept in left)
        {
            if (Read(kept) is { } request)
            {
                Begin<ICallback>(kept.series, kept.number, request, static (_, _) => { }, static _ => { }, true);
            }
        }

        // What was asked while the save was read is not in it yet. What this build cannot read would be found again and again.
        Note();
        if (left.Count > 0)
        {
            Write(false);
        }

        SaveManager.DeleteLocal(oldFile);
        return left.Count > 0;
    }

    /// <summary>The player leaves, or the game ends. Nobody waits any longer, but the next login asks again.</summary>
    public void Leave(NetHead reason)
    {
        if (open.Count > 0)
        {
            Write(false);
        }

        var left = open.ToArray();
        open.Clear();
        hasPlayer = HasSave = isWritten = isDue = false;
        series = NewSeries();
        foreach (var errand in left)
        {
            errand.Lost(reason);
        }
    }

    /// <summary>Once per rendered frame.</summary>
    public void Update()
    {
        if (isDue || (!isWritten && open.Exists(static errand => Stopwatch.GetElapsedTime(errand.Since).TotalSeconds > patience)))
        {
            Write(true);
        }

        while (open.Find(static errand => errand.Waits && errand.Save <= SaveManager.Saved) is { } saved)
        {
            saved.Waits = false;
            Send(saved);
        }
    }

    private static string NewSeries() => Guid.NewGuid().ToString("N");

    /// <summary>The server did not get so far as to decide: the line was gone, or it did not know the login any more.</summary>
    private static bool IsUndecided(int error) => (E_Code)error is E_Code.E_Connection_Lossed or E_Code.E_Request_Timeout or E_Code.E_Unauthorized or E_Code.E_Reset or E_Code.E_AuthFailed;

    private static IRequest Read(KeptErrand kept)
    {
        try
        {
            return PurchaseTypes.MessageMap.GetValueOrDefault(kept.message)?.Read(Convert.FromBase64String(kept.content)) as IRequest;
        }
        catch (Exception e) when (e is WireFormatException or FormatException)
        {
            Log.Warning(e.Message);
            return null;
        }
    }

    private void Begin<T>(string series, long number, IRequest request, RpcCallback<T> answered, Action<NetHead> delayed, bool isSaved = false) where T : class, ICallback
    {
        // All keep their order.
        var waits = HasSave && !isSaved && (request is PlayerRequestBattleStart or PlayerRequestBattleEndStats or PlayerRequestUseReliveCoin { IsForNow: false } || open.Exists(static errand => errand.Waits));
        var errand = new Errand(series, number, request, head => answered(head, null), delayed) { Waits = waits };
        errand.Send = () => invoker.Call<T>(metas, request, (head, reply) => End(errand, head, () => answered(head, reply)));
        open.Add(errand);
        Note();

        // What is written is to be whole.
        isDue |= isWritten || waits;
        if (!waits)
        {
            Send(errand);
        }
    }

    private void Send(Errand errand)
    {
        errand.IsAsked = true;
        var heard = open.Where(other => other.Series == errand.Series).Min(static other => other.Number);
        setNumber?.Invoke(new RequestNumber(errand.Series, errand.Number, heard).ToString());
        errand.Send();
    }

    private void End(Errand errand, NetHead head, Action tell)
    {
        if (!open.Contains(errand))
        {
            return;
        }

        errand.IsAsked = false;
        if (!hasPlayer || !IsUndecided(head.Errno))
        {
            open.Remove(errand);
            Note();
            isDue |= isWritten;
            tell();
            return;
        }

        errand.Delayed(head);
        if (head.Errno == (int)E_Code.E_Request_Timeout && !errand.IsAsked && open.Contains(errand))
        {
            // The line still stands, so nobody else will have it asked again.
            Send(errand);
        }
    }

    /// <summary>Whatever is saved from here on holds them.</summary>
    private void Note()
    {
        if (HasSave)
        {
            Save.errands = open.FindAll(static errand => errand.Request is not IForNow { IsForNow: true }).ConvertAll(static errand => errand.Keep());
        }
    }

    private void Write(bool isAsync)
    {
        if (!HasSave || SaveManager.IsReadingPlayer)
        {
            return;
        }

        isDue = false;
        isWritten = open.Count > 0;
        SaveManager.SaveAllData(Save, isAsync);
        foreach (var errand in open)
        {
            errand.Save = Math.Min(errand.Save, SaveManager.Asked);
        }
    }

    private sealed class Errand(string series, long number, IRequest request, Action<NetHead> lost, Action<NetHead> delayed)
    {
        public string Series => series;

        public long Number => number;

        public IRequest Request => request;

        /// <summary>Nobody waits for the answer any longer.</summary>
        public Action<NetHead> Lost => lost;

        public Action<NetHead> Delayed => delayed;

        public Action Send { get; set; }

        public long Since { get; } = Stopwatch.GetTimestamp();

        /// <summary>It is not sent before this save is on the disk.</summary>
        public bool Waits { get; set; }

        public long Save { get; set; } = long.MaxValue;

        /// <summary>An answer may still come.</summary>
        public bool IsAsked { get; set; }

        public KeptErrand Keep()
        {
            var message = PurchaseTypes.Of(request);
            return new KeptErrand { series = series, number = number, message = message.Id, content = Convert.ToBase64String(message.Write(request)) };
        }
    }
}

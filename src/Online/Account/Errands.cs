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
/// <param name="setNumber">The next request carries it in its head.</param>
public sealed class Errands(RpcInvoker invoker, Action<string> setNumber)
{
    private const string fileName = "Errands";
    private const string metas = $"{TaskService.Metas},{RequestNumber.Meta}";

    /// <summary>Seconds. What is answered sooner need not reach the disk.</summary>
    private const double patience = 1;

    private readonly List<Errand> open = [];
    private string series = NewSeries();
    private long last;

    /// <summary>Without a player there is no account to wait for.</summary>
    private bool hasPlayer;

    /// <summary>The player's files are at hand.</summary>
    private bool canWrite;
    private bool isWritten;

    public bool Has(Type kind) => open.Exists(errand => errand.Request.GetType() == kind);

    /// <param name="answered">Told once: what the server has answered, or that the player has left before.</param>
    /// <param name="delayed">Told of each time that no answer came.</param>
    public void Ask<T>(IRequest request, RpcCallback<T> answered, Action<NetHead> delayed) where T : class, ICallback =>
        Begin(series, ++last, request, answered, delayed);

    /// <summary>The player is logged in, again or still: the server hears what it may not have heard.</summary>
    public void AskAgain()
    {
        hasPlayer = true;
        foreach (var errand in open.Where(static errand => !errand.IsAsked).ToArray())
        {
            Send(errand);
        }
    }

    /// <summary>The player's files are open: what an earlier game was not answered is asked again.</summary>
    /// <returns>Whether there was anything, so that the account may be another than it was.</returns>
    public bool TakeUp()
    {
        canWrite = true;
        var left = (SaveManager.ReadLocal<List<KeptErrand>>(fileName) ?? []).FindAll(kept => !open.Exists(errand => errand.Series == kept.series && errand.Number == kept.number));
        foreach (var kept in left)
        {
            if (Read(kept) is { } request)
            {
                DropIfEnded(request);
                Begin<ICallback>(kept.series, kept.number, request, static (_, _) => { }, static _ => { });
            }
        }

        if (left.Count > 0)
        {
            // What this build cannot read would be found again and again.
            Write();
        }

        return left.Count > 0;
    }

    /// <summary>The player leaves, or the game ends. Nobody waits any longer, but the next login asks again.</summary>
    public void Leave(NetHead reason)
    {
        if (open.Count > 0)
        {
            Write();
        }

        var left = open.ToArray();
        open.Clear();
        hasPlayer = canWrite = isWritten = false;
        series = NewSeries();
        foreach (var errand in left)
        {
            errand.Lost(reason);
        }
    }

    /// <summary>Once per rendered frame.</summary>
    public void Update()
    {
        if (!isWritten && open.Count > 0 && open.Exists(static errand => Stopwatch.GetElapsedTime(errand.Since).TotalSeconds > patience))
        {
            Write();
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

    /// <summary>The game was killed before the run that it had ended was out of the save: it would be offered again, and pay nothing.</summary>
    private static void DropIfEnded(IRequest request)
    {
        var save = PlayerSaveData.Current;
        if (request is PlayerRequestBattleEndStats end && end.battleID == save.continueGameData?.levelData.battleID)
        {
            save.continueGameData = null;
            SaveManager.SaveAllData(save, false);
        }
    }

    private void Begin<T>(string series, long number, IRequest request, RpcCallback<T> answered, Action<NetHead> delayed) where T : class, ICallback
    {
        var errand = new Errand(series, number, request, head => answered(head, null), delayed);
        errand.Send = () => invoker.Call<T>(metas, request, (head, reply) => End(errand, head, () => answered(head, reply)));
        open.Add(errand);
        if (isWritten || request is PlayerRequestBattleEndStats)
        {
            // What is written is to be whole, and an ended run is no longer in the save: from now on only this knows of it.
            Write();
        }

        Send(errand);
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
            if (errand.Request is PlayerRequestBattleEndStats)
            {
                // The run leaves the save before this forgets that it has ended.
                SaveManager.StoragePlatform.Flush();
            }

            if (isWritten)
            {
                Write();
            }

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

    private void Write()
    {
        if (!canWrite)
        {
            return;
        }

        isWritten = open.Count > 0;
        var kept = open.FindAll(static errand => errand.Request is not IForNow { IsForNow: true });
        if (kept.Count > 0)
        {
            SaveManager.SaveLocal(fileName, kept.ConvertAll(static errand => errand.Keep()));
        }
        else
        {
            SaveManager.DeleteLocal(fileName);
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

        /// <summary>An answer may still come.</summary>
        public bool IsAsked { get; set; }

        public KeptErrand Keep()
        {
            var message = PurchaseTypes.Of(request);
            return new KeptErrand { series = series, number = number, message = message.Id, content = Convert.ToBase64String(message.Write(request)) };
        }
    }

    private sealed class KeptErrand
    {
        public string series;
        public long number;
        public uint message;
        public string content;
    }
}

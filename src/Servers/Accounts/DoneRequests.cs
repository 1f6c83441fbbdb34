using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>The last requests that have changed an account. An answer may be lost on its way: who asks again by the same number gets it once more, and nothing is done twice.</summary>
public sealed class DoneRequests
{
    private const int mostSeries = 50;
    private const int mostAnswers = 64;

    /// <summary>The latest comes last.</summary>
    public List<DoneSeries> Series { get; set; } = [];

    public bool IsDone(RequestNumber asked) => Of(asked) is { } series && (asked.Number < series.Heard || series.Answers.ContainsKey(asked.Number));

    /// <summary>The answer, if anybody can still wait for it.</summary>
    public Answer? Find(RequestNumber asked) =>
        Of(asked)?.Answers.GetValueOrDefault(asked.Number) is { Count: > 0 } messages ? new Answer(E_Code.E_Ok, "", messages[0].Read(), [.. messages.Skip(1).Select(static message => message.Read())]) : null;

    public void Add(RequestNumber asked, Answer answer)
    {
        var series = Of(asked);
        if (series == null)
        {
            // The player has logged in anew since the others: what they did is known, but nobody waits for their answers.
            Series.ForEach(static old => old.Answers.Keys.ToList().ForEach(number => old.Answers[number] = []));
            Series.Add(series = new DoneSeries { Name = asked.Series });
            Series.RemoveRange(0, Math.Max(0, Series.Count - mostSeries));
        }

        series.Answers[asked.Number] = [.. answer.Pushes.Prepend(answer.Reply).Select(static message => new DoneMessage(message))];
        series.Heard = Math.Max(series.Heard, Math.Min(asked.Heard, asked.Number));
        if (series.Answers.Count > mostAnswers)
        {
            series.Heard = Math.Max(series.Heard, series.Answers.Keys.Min() + 1);
        }

        foreach (var heard in series.Answers.Keys.Where(number => number < series.Heard).ToList())
        {
            series.Answers.Remove(heard);
        }
    }

    private DoneSeries Of(RequestNumber asked) => Series.Find(series => series.Name == asked.Series);
}

/// <summary>The requests of one game, from one login to the next.</summary>
public sealed class DoneSeries
{
    public string Name { get; set; }

    /// <summary>All before this number is done and needs no answer.</summary>
    public long Heard { get; set; }

    /// <summary>By number: the answer and what followed it; nothing once nobody waits for it.</summary>
    public Dictionary<long, List<DoneMessage>> Answers { get; set; } = [];
}

/// <summary>A message as it is written on the way to the player.</summary>
public sealed class DoneMessage
{
    public DoneMessage()
    {
    }

    public DoneMessage(ICallback message)
    {
        var kind = PurchaseTypes.Of(message);
        (Kind, Content) = (kind.Id, kind.Write(message));
    }

    public uint Kind { get; set; }

    public byte[] Content { get; set; } = [];

    public ICallback Read() => (ICallback)PurchaseTypes.MessageMap[Kind].Read(Content);
}

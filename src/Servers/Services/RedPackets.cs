/*
 * Keeps gift packets by id in one dictionary, each with the shares still to be taken and the
 * records of those already taken. Send draws the shares ahead and stores them, Receive moves the
 * first one left into the records, and the other calls look packets up through Find or List.
 * Changes are made in memory and last only once kept.Save has run; when that finds no room, it
 * goes back to the state saved before. Refusals are thrown as ServiceException, which the
 * ServiceTable turns into an error reply.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Gifts in shares: who comes first takes one, until none is left. The shares are drawn when the packet is sent.</summary>
internal sealed class RedPackets(Kept<Dictionary<long, RedPackets.Packet>> kept, Attribs attribs, Ids ids, TimeProvider clock)
{
    /// <summary>
    /// Holds for preset lists and for drawn shares alike.
    /// </summary>
    private const int mostShares = 100;
    /// <summary>
    /// One more than this, and the packet that expires first is dropped.
    /// </summary>
    private const int mostPackets = 1000;
    private const int longestParam = 1000;
    /// <summary>
    /// How long a packet lasts when the sender gives no positive time.
    /// </summary>
    private const int daySeconds = 24 * 60 * 60;

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    public void Register(ServiceTable table)
    {
        table.On<RedPacketService, SendRedPacketArgs, SendRedPacketReply>(Send);
        table.On<RedPacketService, RecvRedPacketArgs, RecvRedPacketReply>(Receive);
        table.On<RedPacketService, GetRedPacketArgs, GetRedPacketReply>((_, args) => new GetRedPacketReply { Packet = Find(args.Rid).Info });
        table.On<RedPacketService, GetRedPacketPageArgs, GetRedPacketPageReply>((_, args) =>
        {
            var found = List(args.Related, args.IncExpired, args.IncComplete, args.IncToken);
            return new GetRedPacketPageReply { Total = found.Count, Packets = found.Page(args.Page, args.PageNum) };
        });
        // The newest that can still be taken from, those that ask for a token among them.
        table.On<RedPacketService, LatestRedPacketArgs, LatestRedPacketReply>((_, args) => new LatestRedPacketReply { Packets = List(args.Related, false, false, true).Page(0, args.Num) });
        table.On<RedPacketService, GetRecvRecordPageArgs, GetRecvRecordPageReply>((_, args) =>
        {
            var records = Find(args.Rid).Records;
            // Looked up at each call, so a record shows what attribs knows now and not what held
            // when the share was taken.
            records.ForEach(record => record.Attrib = attribs.Of(record.Receiver));
            return new GetRecvRecordPageReply { Total = records.Count, Records = records.Page(args.Page, args.PageNum) };
        });
    }

    private static string Hash(string token) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    /// <summary>
    /// Gives the shares in the order in which they will be taken: preset ones as they came, others
    /// adding up to exactly args.Amount.
    /// </summary>
    private static List<RedPacketData> Draw(SendRedPacketArgs args)
    {
        if (args.Type == RedPacketType.Preset)
        {
            // The sum is made in long, so that it cannot overflow before it is compared; below the
            // limit, Send can add up the same shares in int.
            return args.Packets is { Count: > 0 and <= mostShares } given && given.TrueForAll(static share => share.Amount > 0) && given.Sum(static share => (long)share.Amount) <= int.MaxValue ? given : throw new ServiceException(400, "no shares");
        }

        if (args.Num is <= 0 or > mostShares || args.Amount < args.Num)
        {
            throw new ServiceException(400, "not enough for all");
        }

        // Random shares lie between cuts through the whole; every share holds one at least.
        var free = args.Amount - args.Num;
        // With 10 for 3, one each is set aside and 7 are free. Even cuts are 7*1/3 = 2 and 7*2/3 =
        // 4, then 7 as the end, which gives shares of 3, 3 and 4. Lucky cuts fall anywhere from 0
        // to 7 and must be sorted, or a share could turn negative. The list is made at once,
        // because a second pass would draw other numbers.
        var cuts = Enumerable.Range(1, args.Num - 1).Select(at => args.Type == RedPacketType.Lucky ? RandomNumberGenerator.GetInt32(free + 1) : (int)((long)free * at / args.Num)).Order().Append(free).ToList();
        var shares = cuts.Select((cut, at) => new RedPacketData { ResId = args.ResId, Amount = 1 + cut - (at == 0 ? 0 : cuts[at - 1]) }).ToList();
        if (args.Type == RedPacketType.Lucky)
        {
            // Of equal shares the first is the lucky one, so there is just one.
            shares.MaxBy(static share => share.Amount).IsLucky = true;
        }

        return shares;
    }

    private SendRedPacketReply Send(Caller caller, SendRedPacketArgs args)
    {
        if (args.Related?.Length > Limits.LongestName || args.Param?.Length > longestParam)
        {
            throw new ServiceException(413, "too long");
        }

        var packets = kept.Value;
        // A sender may choose the id; 0 asks for a new one.
        var id = args.Rid != 0 ? args.Rid : ids.Next();
        var shares = Draw(args);
        var packet = new Packet
        {
            Related = args.Related ?? "",
            Token = string.IsNullOrEmpty(args.Token) ? null : Hash(args.Token),
            Shares = shares,
            Info = new RedPacketInfo
            {
                Rid = id,
                Sender = caller.User,
                Time = Now,
                Exp = Now + (args.Expire > 0 ? args.Expire : daySeconds),
                Param = args.Param,
                ResId = args.ResId,
                Amount = shares.Sum(static share => share.Amount),
                RemainAmount = shares.Sum(static share => share.Amount),
                Num = shares.Count,
                RemainNum = shares.Count,
                Type = args.Type,
                TokenRequired = !string.IsNullOrEmpty(args.Token),
            },
        };
        // An expired packet that is still kept holds its id too.
        if (!packets.TryAdd(id, packet))
        {
            throw new ServiceException(400, "there is such a packet");
        }

        if (packets.Count > mostPackets)
        {
            // Those already expired have the smallest Exp and go before open ones. Each call adds
            // one packet, so taking out one is enough.
            packets.Remove(packets.Values.MinBy(static old => old.Info.Exp).Info.Rid);
        }

        kept.Save();
        return new SendRedPacketReply { Rid = id };
    }

    /// <summary>
    /// All checks come before the first change, so a refused call leaves the packet as it was.
    /// Their order decides which error is told when several apply.
    /// </summary>
    private RecvRedPacketReply Receive(Caller caller, RecvRedPacketArgs args)
    {
        var packet = Find(args.Rid);
        // In the very second of Exp it is over already, with the same error as for an unknown id.
        Check(packet.Info.Exp > Now, ErrRed.PacketNotFound);
        Check(packet.Token == null || packet.Token == Hash(args.Token ?? ""), ErrRed.PacketTokenWrong);
        Check(!packet.Records.Exists(record => record.Receiver == caller.User), ErrRed.PacketReceived);
        Check(packet.Shares.Count > 0, ErrRed.PacketShortage);
        var share = packet.Shares[0];
        packet.Shares.RemoveAt(0);
        var record = new RedPacketRecord { Receiver = caller.User, Time = Now, Amount = share.Amount, IsLucky = share.IsLucky };
        packet.Records.Add(record);
        // RemainNum has to stay equal to the number of shares left, as List goes by it to tell
        // whether a packet is complete.
        packet.Info.RemainNum--;
        packet.Info.RemainAmount -= share.Amount;
        packet.Info.LuckyRecord = share.IsLucky ? record : packet.Info.LuckyRecord;
        kept.Save();
        return new RecvRedPacketReply { ResId = share.ResId, Amount = share.Amount, IsLucky = share.IsLucky, Packet = packet.Info };
    }

    /// <summary>
    /// Each flag lets in more; a missing related counts as an empty one. Packets of the same second
    /// are ordered by id, so that pages keep their order.
    /// </summary>
    private List<RedPacketInfo> List(string related, bool expired, bool complete, bool withToken) =>
        [.. kept.Value.Values.Where(packet => packet.Related == (related ?? "") && (expired || packet.Info.Exp > Now) && (complete || packet.Info.RemainNum > 0) && (withToken || !packet.Info.TokenRequired))
            .Select(static packet => packet.Info).OrderByDescending(static info => info.Time).ThenByDescending(static info => info.Rid)];

    /// <summary>
    /// Expired and emptied packets are found as well, as long as they are kept.
    /// </summary>
    private Packet Find(long id) => kept.Value.GetValueOrDefault(id) ?? throw new ServiceException(ErrRed.PacketNotFound);

    private static void Check(bool fine, ErrRed otherwise)
    {
        if (!fine)
        {
            throw new ServiceException(otherwise);
        }
    }

    internal sealed class Packet
    {
        public RedPacketInfo Info { get; set; }

        public string Related { get; set; }

        /// <summary>Hashed; null when none is asked for.</summary>
        public string Token { get; set; }

        /// <summary>
        /// Still to be taken, the next one first.
        /// </summary>
        public List<RedPacketData> Shares { get; set; } = [];

        /// <summary>
        /// One for each share taken, in that order; Receive searches it to refuse a user a second
        /// share.
        /// </summary>
        public List<RedPacketRecord> Records { get; set; } = [];
    }
}

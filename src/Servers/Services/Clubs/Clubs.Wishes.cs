/*
 * Lets a club member ask for a number of one item and lets the others of that club give it in
 * portions. A wish carries three counts, where GotNum <= DonateNum <= WantNum: collected, given
 * and wanted. PostWish starts it, Donate raises DonateNum, and the collecting handler brings
 * GotNum up to it. Wishes and the log of donations belong to the club, so a caller reaches only
 * those of the club he is in now.
 */
using System;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

// Members wish for items, and others give them.
internal sealed partial class Clubs
{
    private const int mostDonations = 500;

    private void RegisterWishes(ServiceTable table)
    {
        table.On<ClubService, PostWishingArgs, PostWishingReply>(PostWish);
        table.On<ClubService, PostDonateArgs, PostDonateReply>(Donate);
        table.On<ClubService, ReceiveDonateArgs, ReceiveDonateReply>((caller, _) =>
        {
            var wish = WishOf(Mine(caller.User), caller.User);
            // The difference must be taken before GotNum is raised. With 7 given and 3 collected
            // the reply says 4, and a second call says 0. Collecting needs neither an expired nor
            // a filled wish.
            var reply = new ReceiveDonateReply { ItemId = wish.ItemId, ItemNum = wish.DonateNum - wish.GotNum };
            wish.GotNum = wish.DonateNum;
            kept.Save();
            return reply;
        });
        table.On<ClubService, GetWishingArgs, GetWishingReply>((caller, args) => new GetWishingReply { Wishing = WishOf(Mine(caller.User), args.Dstid) });
        table.On<ClubService, GetWishingPageArgs, GetWishingPageReply>((caller, args) =>
        {
            // A filled wish stays in this list until its time is over.
            var open = Mine(caller.User).Wishes.FindAll(wish => wish.Exp > Now);
            return new GetWishingPageReply { Total = open.Count, List = open.Page(args.Page, args.PageNum) };
        });
        table.On<ClubService, QueryWishingHistoryArgs, QueryWishingHistoryReply>((caller, args) =>
        {
            // The same log serves both sides: either what the caller gave or what he was given.
            var found = Mine(caller.User).Donations.FindAll(one => (args.IsDonor ? one.Donor : one.Userid) == caller.User);
            return new QueryWishingHistoryReply { Total = found.Count, Items = found.Page(args.Page, args.PageNum) };
        });
    }

    /// <summary>
    /// PostWish removes the old wish before adding a new one, so a user has one at most and the
    /// first hit is the right one.
    /// </summary>
    private static ClubMemberWishing WishOf(ClubBook.Club club, string user) => club.Wishes.Find(wish => wish.Userid == user) ?? throw new ServiceException(ErrClub.NotFoundWishing);

    /// <summary>A new wish takes the old one's place once that is over and everything given was collected.</summary>
    private PostWishingReply PostWish(Caller caller, PostWishingArgs args)
    {
        var club = Mine(caller.User);
        // A filled and fully collected wish may be replaced before it expires: with 10 wanted, 10
        // given and 10 collected a new one is allowed, with 4 collected it is not.
        if (args.ItemNum <= 0 || club.Wishes.Exists(wish => wish.Userid == caller.User && (wish.GotNum < wish.DonateNum || (wish.Exp > Now && wish.DonateNum < wish.WantNum))))
        {
            throw new ServiceException(ErrClub.OperateTooFast);
        }

        club.Wishes.RemoveAll(wish => wish.Userid == caller.User);
        club.Wishes.Add(new ClubMemberWishing
        {
            Wid = ++club.LastGift,
            Userid = caller.User,
            ItemId = args.ItemId,
            Time = Now,
            WantNum = args.ItemNum,
            LimitNum = args.LimitNum,
            Donors = [],
            Exp = Now + Math.Max(0, args.Expire),
        });
        Tell(club, new ClubEvent { Type = ClubEventType.ET_PostWishing, Src = caller.User, ItemId = args.ItemId, ItemNum = args.ItemNum });
        kept.Save();
        return new PostWishingReply { ItemId = args.ItemId, ItemNum = args.ItemNum };
    }

    private PostDonateReply Donate(Caller caller, PostDonateArgs args)
    {
        var club = Mine(caller.User);
        var wish = WishOf(club, args.Dstid);
        // The limit per donor applies to the sum of his gifts to this wish, not to a single gift.
        var given = wish.Donors.Where(donor => donor.Userid == caller.User).Sum(static donor => donor.Num);
        Check(wish.Exp > Now, ErrClub.WishingExpired);
        Check(wish.ItemId == args.ItemId, ErrClub.DonateItemMismatch);
        Check(wish.DonateNum < wish.WantNum, ErrClub.WishingFinished);
        // With 10 wanted and 7 given, 3 more fit. If LimitNum is 5 and the caller has given 4, he
        // may add just 1. A LimitNum of 0 or less sets no limit per donor.
        Check(args.ItemNum > 0 && args.ItemNum <= wish.WantNum - wish.DonateNum && (wish.LimitNum <= 0 || args.ItemNum <= wish.LimitNum - given) && args.Dstid != caller.User, ErrClub.DonateExceed);
        wish.DonateNum += args.ItemNum;
        wish.DonateCount++;
        wish.Donors.Add(new ClubWishingDonor { Userid = caller.User, Num = args.ItemNum, Time = Now });
        // Newest stands first, so the entry at index 500 is the oldest and the one to drop once
        // there are 501.
        club.Donations.Insert(0, new ClubWisingHistory { Wid = wish.Wid, Userid = args.Dstid, Donor = caller.User, ItemId = args.ItemId, ItemNum = args.ItemNum, Time = Now });
        if (club.Donations.Count > mostDonations)
        {
            club.Donations.RemoveAt(mostDonations);
        }

        Tell(club, new ClubEvent { Type = ClubEventType.ET_DonateWishing, Src = caller.User, Dst = args.Dstid, ItemId = args.ItemId, ItemNum = args.ItemNum });
        kept.Save();
        return new PostDonateReply();
    }
}

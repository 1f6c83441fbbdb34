/*
 * Takes in players' pictures, lists them for review and hands out those that passed. The review
 * state lies in one shelf and the Base64 text in another, both under the user's id, and TextOf
 * brings them together. Review is the verdict that counts for showing a picture; it is worked out
 * from ApiReview and ManualReview whenever a person decides.
 */
using System;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Players' own pictures, in Base64. What is no picture is refused at once; a person's word goes over that of the check.</summary>
/// <param name="users">What is known of each picture. Older ones stand there too.</param>
internal sealed class Avatars(Shelf<AvatarResult> users, Shelf<Avatars.Picture> pictures, TimeProvider clock)
{
    /// <summary>
    /// Measured on the Base64 text, not on the file: 524,288 characters hold at most 393,216 bytes.
    /// </summary>
    private const int longestFile = 512 * 1024;

    /// <summary>
    /// The first bytes by which a PNG and a JPEG are known.
    /// </summary>
    private static readonly byte[][] kinds = [[0x89, (byte)'P', (byte)'N', (byte)'G'], [0xFF, 0xD8, 0xFF]];

    public void Register(ServiceTable table)
    {
        table.On<AvatarService, UploadAvatarArgs, UploadAvatarReply>((caller, args) =>
        {
            // The length is tested first, so a missing or overlong text is not decoded at all.
            var isPicture = args.FileBytes is { Length: <= longestFile } && IsPicture(args.FileBytes);
            if (!isPicture)
            {
                throw new ServiceException(400, "no PNG or JPEG, or too large");
            }

            // A whole new result takes the place of the old one, so a person's word on the former
            // picture does not carry over to this one.
            users.Put(caller.User, new AvatarResult { Userid = caller.User, UploadTime = clock.GetUtcNow().ToUnixTimeSeconds(), ApiReview = ReviewType.Passed, Review = ReviewType.Passed });
            pictures.Open(caller.User).Text = args.FileBytes;
            pictures.Save();
            users.Save();
            return new UploadAvatarReply();
        });
        // Users without a result are left out. A picture that has not passed is still listed with
        // its state, but without an address.
        table.On<AvatarService, GetAvatarArgs, GetAvatarReply>((caller, args) => new GetAvatarReply
        {
            Avatars = [.. (args.Users ?? []).Select(users.Find).Where(static avatar => avatar != null).Select(avatar => new Avatar
            {
                Userid = avatar.Userid,
                Review = avatar.Review,
                AvatarURL = avatar.Review == ReviewType.Passed ? $"http://{caller.Host}{ServiceServer.Pictures}/{avatar.Userid}" : null,
            })],
        });
        table.On<AvatarService, ListAvatarArgs, ListAvatarReply>((caller, args) =>
        {
            caller.MustBeServer();
            // Both review states must match exactly. The times include their ends, a StopTime of 0
            // sets no upper end, and sorting by upload time comes before paging so that pages
            // follow one order.
            var found = users.All.Where(avatar => avatar.ApiReview == args.ApiReview && avatar.ManualReview == args.ManualReview && avatar.UploadTime >= args.StartTime
                && (args.StopTime == 0 || avatar.UploadTime <= args.StopTime) && (string.IsNullOrEmpty(args.UploadId) || avatar.Userid == args.UploadId)).OrderBy(static avatar => avatar.UploadTime).ToList();
            // Fresh results are filled in, so that the picture text does not end up in the stored
            // ones. Total counts all that were found, not just this page.
            return new ListAvatarReply
            {
                Total = found.Count, Avatars = found.Page(args.Page, args.PageNum).ConvertAll(avatar => new AvatarResult
                {
                    Userid = avatar.Userid,
                    UploadTime = avatar.UploadTime,
                    AvatarBytes = TextOf(avatar),
                    ApiReview = avatar.ApiReview,
                    ManualReview = avatar.ManualReview,
                    Review = avatar.Review,
                })
            };
        });
        table.On<AvatarService, ReviewAvatarArgs, ReviewAvatarReply>((caller, args) =>
        {
            caller.MustBeServer();
            foreach (var avatar in (args.Users ?? []).Select(users.Find).Where(static avatar => avatar != null))
            {
                avatar.ManualReview = args.Review;
                // Pending takes a person's word back: a picture that the check passed and a person
                // refused is shown again, as Review returns to ApiReview.
                avatar.Review = args.Review == ReviewType.Pending ? avatar.ApiReview : args.Review;
            }

            users.Save();
            return new ReviewAvatarReply();
        });
    }

    /// <returns>Null when there is none, or none that may be seen.</returns>
    public byte[] PictureOf(string user) => users.Find(user) is { Review: ReviewType.Passed } avatar ? Convert.FromBase64String(TextOf(avatar)) : null;

    /// <summary>
    /// Results without an entry among the pictures carry their text themselves.
    /// </summary>
    private string TextOf(AvatarResult avatar) => pictures.Find(avatar.Userid)?.Text ?? avatar.AvatarBytes;

    private static bool IsPicture(string text)
    {
        // Base64 decodes to fewer bytes than it has characters, so this is always enough room;
        // only the first length bytes are then compared.
        var bytes = new byte[text.Length];
        return Convert.TryFromBase64String(text, bytes, out var length) && Array.Exists(kinds, kind => bytes.AsSpan(0, length).StartsWith(kind));
    }

    /// <summary>Long, and seldom asked for.</summary>
    internal sealed class Picture
    {
        public string Text { get; set; }
    }
}

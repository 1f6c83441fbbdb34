/*
 * Holds the values of a payment and of a share and turns them into the JSON that QVSDKHelper
 * passes on, while PaymentInfo is serialised into a payment's memo. Both toJson methods give their
 * pairs to QVSDKHelper.ToJson, which drops empty values, so a text left at its empty default does
 * not appear in the result.
 */
using System.Globalization;

namespace Brindlex;

/// <summary>A payment that is asked for.</summary>
public sealed record QVSDKPayInfo
{
    public string Uid { get; init; } = "";
    public string Uname { get; init; } = "";
    public string RoleId { get; init; } = "";
    public string RoleLevel { get; init; } = "";
    public string AreaId { get; init; } = "";
    public string ProId { get; init; } = "";
    public string ProName { get; init; } = "";
    public string ProNum { get; init; } = "";
    public string Price { get; init; } = "";
    public string Currency { get; init; } = "";
    /// <summary>
    /// Unlike its neighbours not empty by default, so a payment without a memo of its own still
    /// sends this word.
    /// </summary>
    public string Memo { get; init; } = "memo";
    public string SdkMemo { get; init; } = "";
    public string Rate { get; init; } = "";
    public string CPOrderId { get; init; } = "";

    public string toJson() => QVSDKHelper.ToJson(
        ("uid", Uid), ("uname", Uname), ("roleId", RoleId), ("roleLevel", RoleLevel), ("areaId", AreaId), ("proId", ProId), ("proName", ProName),
        ("proNum", ProNum), ("price", Price), ("currency", Currency), ("memo", Memo), ("sdk_memo", SdkMemo), ("rate", Rate), ("cpOrderId", CPOrderId));
}

/// <summary>Something to show to others.</summary>
public sealed record QVSDKShareContent
{
    public string Title { get; init; } = "";
    public string Desc { get; init; } = "";
    public string Image { get; init; } = "";
    public string ImageUrl { get; init; } = "";
    public string ThumbImage { get; init; } = "";
    public string ThumbImageUrl { get; init; } = "";
    public string LinkUrl { get; init; } = "";

    /// <summary>0 lets the player choose where.</summary>
    public int Platform { get; init; }

    /// <summary>0 for a link, 1 for a picture.</summary>
    public int Type { get; init; }

    /// <summary>
    /// The numbers become texts before the empty ones are dropped, so Platform 0 and Type 0 are
    /// sent as "0" and not left out.
    /// </summary>
    public string toJson() => QVSDKHelper.ToJson(
        ("title", Title), ("desc", Desc), ("image", Image), ("imageUrl", ImageUrl), ("thumbImage", ThumbImage), ("thumbImageUrl", ThumbImageUrl),
        ("linkUrl", LinkUrl), ("platform", Platform.ToString(CultureInfo.InvariantCulture)), ("type", Type.ToString(CultureInfo.InvariantCulture)));
}

/// <summary>What travels with a payment and comes back with it.</summary>
public sealed class PaymentInfo
{
    /// <summary>
    /// Fields, not properties: System.Text.Json passes over them unless the options include fields,
    /// so it matters which options are given.
    /// </summary>
    public string playerId;
    public string contents;
}

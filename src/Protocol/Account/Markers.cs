using System.Collections.Generic;
using Brindlex.Table;

namespace purchase;

/// <summary>Anything that travels between the client and the logic server.</summary>
public interface IPurchaseCommand : pto.NetCommand;

public interface IRequest : IPurchaseCommand;

/// <summary>Names the answer; the method of <c>TaskService</c> that asks follows from it.</summary>
public interface IRequest<TReply> : IRequest where TReply : ICallback;

public interface ICallback : IPurchaseCommand;

/// <summary>The player sees that an answer is awaited.</summary>
public interface IRequestShouldShowLoading;

/// <summary>Changes nothing in the account: whoever wants to know asks again himself. All other requests are asked until they are answered, and done once.</summary>
public interface IQuestion;

/// <summary>Pays for something that only helps at once: who has left before it was answered would pay for nothing, so no later login asks for it again.</summary>
public interface IForNow
{
    /// <summary>Whether this one does, where it depends on what is asked for.</summary>
    bool IsForNow => true;
}

// Answers that tell a part of the account as it is now. PlayerSaveData takes it over before anybody hears the answer: whoever asks need not.

public interface ITellsShops
{
    Dictionary<int, ShopInfo> shopInfos { get; }
}

public interface ITellsOffers
{
    List<ShopGiftData> shopGifts { get; }

    List<ShopGiftData> newGetShopGift { get; }
}

public interface ITellsCards
{
    Dictionary<int, VIPCardData> vipCardInfo { get; }
}

public interface ITellsChapterPass
{
    ChapterBattlePassData chapterBattlePassData { get; }
}

/// <summary>Of the one that the request names.</summary>
public interface ITellsActivity
{
    ActivityData activityData { get; }
}

public interface IAsksActivity
{
    int activityID { get; }
}

/// <summary>The answer that says nothing but how it went.</summary>
[Message(1)]
public partial class Callback : ICallback;

[Message(13)]
public partial class CommandID : IPurchaseCommand
{
    public int commandId { get; set; } = PurchaseTypes.Max;

    public AllItemValueChangeType allItemValueChangeType { get; set; }
}

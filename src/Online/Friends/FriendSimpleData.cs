using System;
using pbs;

namespace Brindlex;

/// <summary>What is known of a player; there is one for each, so that whoever shows him sees what is learnt later.</summary>
public sealed class FriendQueryData
{
    public string id = "";
    public string nickname = "";
    public int headIndex;

    /// <summary>Counted through all planets.</summary>
    public int chapter;

    public int episode;
    public int accountLevel;

    /// <summary>In UTC; the minimum while nobody has asked for him.</summary>
    public DateTime lastUpdate;
}

/// <summary>A player in one of the lists.</summary>
/// <param name="friendItem">Only of a friend.</param>
public sealed class FriendSimpleData(FriendQueryData friendQueryData, FriendItem friendItem = null)
{
    public FriendItem friendItem { get; } = friendItem;

    public FriendQueryData friendQueryData { get; } = friendQueryData;

    public string id => friendQueryData.id;

    public string nickname => friendQueryData.nickname;

    public int headIndex => friendQueryData.headIndex;

    public int chapter => friendQueryData.chapter;

    public int episode => friendQueryData.episode;

    public int accountLevel => friendQueryData.accountLevel;

    /// <summary>He comes into rooms at any level.</summary>
    public bool HasBroadScreens => friendItem?.Attrib?.Channel == KMBFriendsManager.BroadScreens;
}

namespace Brindlex.UI;

/// <summary>Players who may not ask any more.</summary>
public sealed class UIMobileFriendBlock : FriendTab
{
    public override void Refresh() => Load(KMBFriendsManager.FriendListType.Blocks, UpdateDataType.BlockList, "Loading the friend request list...");
}

namespace Gravenmoor.Engine;

public sealed partial class SkeletonAnimation
{
    /// <summary>Gives a slot the pictures of a look, in the given skin or the default one; without an atlas it gets its own back.</summary>
    public void ChangeDisplay(string slotName, LookAtlas atlas, string prefix, Color vertexColor, Skin skin, AttachReplaceType type)
    {
        var slot = Data.FindSlot(slotName);
        if (slot >= 0)
        {
            ChangeSlotDisplay(slot, atlas, prefix, vertexColor, skin, type);
        }
    }

    public void ChangeSlotDisplay(int slotIndex, LookAtlas atlas, string prefix, Color vertexColor, Skin skin, AttachReplaceType type) =>
        customDisplayAttachments.ChangeSlotDisplay(skin ?? Data.DefaultSkin, slotIndex, atlas, prefix, vertexColor, type);
}

/*
 * Checks how a replacement picture is found in an atlas and how a figure puts it on and takes it
 * off. The theory asks the atlas alone; the second test goes through ChangeDisplay and reads back
 * what the slot shows.
 */
using Xunit;

namespace Gravenmoor.Engine.Tests.Skeletons;

public class LookTests
{
    /// <summary>
    /// Written and read again, so the searches also cover what the file format keeps.
    /// </summary>
    private static readonly LookAtlas atlas = LookAtlas.Read(LookAtlas.Write([Region("sword/hand"), Region("hand")]));

    /// <summary>
    /// Weapon and Skin put the prefix before the last part of the source name: "sword/" and
    /// "base/hand" give "sword/hand". FX finds it only for a source that lies under "fx/", and
    /// Common finds nothing.
    /// </summary>
    [Theory]
    [InlineData(AttachReplaceType.Weapon, "sword/", "base/hand", "sword/hand")]
    [InlineData(AttachReplaceType.Skin, "", "base/hand", "hand")]
    [InlineData(AttachReplaceType.Weapon, "axe/", "base/hand", null)]
    [InlineData(AttachReplaceType.FX, "sword/", "base/hand", null)]
    [InlineData(AttachReplaceType.FX, "sword/", "fx/sword/hand", "sword/hand")]
    [InlineData(AttachReplaceType.Common, "", "base/hand", null)]
    public void FindsTheRegionThatTakesAnothersPlace(AttachReplaceType type, string prefix, string source, string expected) =>
        Assert.Equal(expected, atlas.GetSameNameRegion(Region(source), prefix, type)?.Name);

    [Fact]
    public void ALookIsPutOnKeptAndTakenOff()
    {
        App.Headless();
        var figure = new GameObject("figure").AddComponent<SkeletonAnimation>();
        figure.Data = Sample.Skeleton();
        string Shown() => figure.customDisplayAttachments.Resolve(figure.Skeleton.Slots[0].Attachment).Region.Name;

        // The sample has no slot "leg", so nothing changes.
        figure.ChangeDisplay("leg", atlas, "sword/", Color.White, null, AttachReplaceType.Weapon);
        Assert.Equal("base/hand", Shown());
        figure.ChangeDisplay("arm", atlas, "sword/", Color.White, null, AttachReplaceType.Weapon);
        Assert.Equal("sword/hand", Shown());
        // The atlas has no "axe/hand", and the look put on before stays. Only the null atlas below
        // takes it off.
        figure.ChangeDisplay("arm", atlas, "axe/", Color.White, null, AttachReplaceType.Weapon);
        Assert.Equal("sword/hand", Shown());
        figure.ChangeDisplay("arm", null, "", Color.White, null, AttachReplaceType.Weapon);
        Assert.Equal("base/hand", Shown());
    }

    private static AtlasRegion Region(string name) => new() { Name = name, SpriteName = "" };
}

/*
 * Swaps the pictures in the skeleton's slots for those of a piece of equipment. A display ID leads
 * to a look, whose data lists the slots, and a prefix leads to the atlas that fills them. The
 * weapon, effect and undo methods all end in the ChangeDisplay that takes a look, which hands one
 * slot after another to the skeleton.
 */
using System.Linq;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

// The figure wears what its actor carries.
public partial class ActorDisplay
{
    private const string WeaponLooks = "SpineManualData/Weapon/";
    private const string EffectLooks = "SpineManualData/FX/";

    public void ChangeWeaponDisplay(int displayID, string prefix)
    {
        if (EquipDisplayDataAsset.Instance.GetObject(displayID) is { data: not null } look)
        {
            ChangeDisplay(WeaponLooks, look, prefix, Color.White, null, AttachReplaceType.Weapon);
            // A look with more than one slot counts as a two-handed weapon, so both arms aim. The
            // bones are looked up at once because the skeleton may already be bound.
            boneRotate?.SetBonesByUseWeapon(look.data.Length > 1, true);
        }
    }

    public void ChangeWeaponFXDisplay(int displayID, string[] prefixes)
    {
        if (EquipDisplayDataAsset.Instance.GetObject(displayID) is { data: not null } look)
        {
            // A null list means no effects, and a prefix given twice is applied once.
            foreach (var prefix in (prefixes ?? []).Distinct())
            {
                ChangeDisplay(EffectLooks, look, prefix, Color.White, null, AttachReplaceType.FX);
            }
        }
    }

    public void ChangeDisplay(string resDir, int displayID, string prefix, Skin skin, AttachReplaceType type) =>
        ChangeDisplay(resDir, EquipDisplayDataAsset.Instance.GetObject(displayID), prefix, Color.White, skin, type);

    /// <summary>Dresses every slot of the look in the pictures that the prefix names.</summary>
    public void ChangeDisplay(string resDir, EquipDisplay look, string prefix, Color vertexColor, Skin skin, AttachReplaceType type)
    {
        if (look.data is not { Length: > 0 })
        {
            return;
        }

        // Slashes in the prefix become underscores: "a/b" with WeaponLooks gives
        // "SpineManualData/Weapon/a_bAtlas".
        var path = resDir + prefix?.Replace('/', '_') + "Atlas";
        // An empty prefix is a valid request and passes a null atlas on to the slots; a prefix
        // whose atlas is missing is an error and leaves the slots as they were.
        var atlas = string.IsNullOrEmpty(prefix) || !Resources.Exists(path) ? null : LookAtlas.Load(path);
        if (atlas == null && !string.IsNullOrEmpty(prefix))
        {
            Log.Error("换装备找不到图集:" + path);
            return;
        }

        foreach (var part in look.data)
        {
            skeletonAnimation.ChangeDisplay(part.slotName, atlas, prefix, vertexColor, skin, type);
        }
    }

    /// <summary>Gives the slots of the look their own pictures back.</summary>
    public void UnChangeDisplay(int displayID, Skin skin)
    {
        if (skeletonAnimation != null && EquipDisplayDataAsset.Instance.GetObject(displayID) is { data: not null } look)
        {
            // The null prefix skips the atlas lookup, so the empty directory is never used to load
            // anything.
            ChangeDisplay("", look, null, Color.White, skin, AttachReplaceType.Weapon);
        }
    }
}

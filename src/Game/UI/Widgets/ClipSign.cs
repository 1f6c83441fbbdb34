using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Says on a button that a clip comes first, or that there is none for this player.</summary>
public sealed class ClipSign : Component, IEdgeSign
{
    protected override void OnEnable() => GetComponentInChildren<Label>(true).Key = PlayerSaveData.Current.VIPRemoveAD ? "Chip_Free" : "Chip_For_A_Clip";
}

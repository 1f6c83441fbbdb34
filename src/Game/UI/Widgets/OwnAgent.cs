using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A figure of the hall that is whomever the player has chosen.</summary>
public sealed class OwnAgent : Component
{
    protected override void OnEnable()
    {
        var figure = GetComponent<SkeletonGraphic>();
        figure.InitialSkinName = UIMobilePlayerDisplay.GetIdleSkinName(PlayerSaveData.Current.lastSelectIndex);
        figure.Initialize();
    }
}

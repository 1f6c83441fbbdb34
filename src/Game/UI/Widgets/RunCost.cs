using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What a run takes, on a button that begins one: stamina, in the tower a ticket.</summary>
public sealed class RunCost : Component, IEdgeSign
{
    public bool isTower;
    public Label cost;

    protected override void OnEnable() => cost.Text = StringPool.GetCachedString(isTower ? 1 : StaminaManager.Instance.StaminaConfig.ConsumeStaminaOneTime);
}

using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What a run takes, on a button that begins one: stamina, in the tower a ticket.</summary>
public sealed class RunCost : Component, IEdgeSign
{
    public bool isTower;
    public bool isTogether;
    public Label cost;

    protected override void OnEnable()
    {
        var stamina = StaminaManager.Instance.StaminaConfig;
        cost.Text = StringPool.GetCachedString(isTower ? 1 : isTogether ? stamina.MultiPlayerConsumeStaminaOneTime : stamina.ConsumeStaminaOneTime);
    }
}

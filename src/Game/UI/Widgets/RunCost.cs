using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What a run takes, on a button that begins one, and what there is: stamina, in the tower a ticket.</summary>
public sealed class RunCost : Component, IEdgeSign
{
    public bool isTower;
    public bool isTogether;

    /// <summary>What there is stands elsewhere on the page.</summary>
    public bool isCounted;
    public Label cost;

    private IDisposable[] watched;

    protected override void OnEnable()
    {
        watched = [StaminaManager.Instance.StaminaValue.Subscribe(Refresh), AccountWatch.Instance.Renewed.Subscribe(Refresh)];
        Refresh();
    }

    protected override void OnDisable() => Array.ForEach(watched, static one => one.Dispose());

    private void Refresh()
    {
        var stamina = StaminaManager.Instance;
        var price = isTower ? 1 : isTogether ? stamina.StaminaConfig.MultiPlayerConsumeStaminaOneTime : stamina.StaminaConfig.ConsumeStaminaOneTime;
        var own = isTower ? EndlessBattleSystem.Tickets : stamina.Stamina;
        cost.Text = isCounted ? StringPool.GetCachedString(price) : $"{own}/{price}";
        cost.Color = own < price ? Palette.Persimmon : Palette.Bisque;
    }
}

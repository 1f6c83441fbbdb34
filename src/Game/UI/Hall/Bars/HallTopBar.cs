using System;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The bar above the main pages follows what the player has.</summary>
public sealed class HallTopBar : UIWindowBase
{
    public Label cassette;
    public Label diamond;
    public Label energyAmount;

    private IDisposable[] watched = [];

    public void OpenAccount() => PortailtHallUIManager.instance?.ShowSetting();

    protected override void OnEnable()
    {
        var save = PlayerSaveData.Current;
        watched = [save.cassette.Subscribe(Refresh), save.diamond.Subscribe(Refresh), save.accountLevel.Subscribe(Refresh)];
        Refresh();
    }

    protected override void OnDisable() => Array.ForEach(watched, static subscription => subscription.Dispose());

    private void Refresh()
    {
        var save = PlayerSaveData.Current;
        cassette.Text = $"{save.cassette.Value:N0}";
        diamond.Text = $"{save.diamond.Value:N0}";
        var most = AccountLevelManager.Instance.GetItem(save.accountLevel.Value?.level ?? 1)?.MaxStamina ?? 0;
        energyAmount.Text = $"{most}/{most}";
    }
}

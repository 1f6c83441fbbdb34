using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Asks before diamonds are spent, and shows how many there are.</summary>
public sealed class PortraitUIMobileBagExpandConfirmPanel : DetailWindow, ISampled
{
    public Label contextLabel;
    public Label diamondLabel;

    private Action buyLogic;

    /// <param name="crease">So many more places.</param>
    /// <param name="name">Of what.</param>
    public void RefreshUI(int cost, int crease, string name, Action purcahseLogic) => RefreshUI(Texts.Format("Dialog_Buy_Bag_Capacity", cost, crease, name), purcahseLogic);

    public void RefreshUI(string context, Action purcahseLogic)
    {
        contextLabel.Text = context;
        diamondLabel.Text = $"{PlayerSaveData.Current.diamond.Value:N0}";
        buyLogic = purcahseLogic;
    }

    public void ShowSample() => RefreshUI(50, 20, Texts.Get("Dialog_Buy_VA_Bag_Capacity"), null);

    private void OnConfirmBuy()
    {
        window.OnBtnBack();
        buyLogic?.Invoke();
    }
}

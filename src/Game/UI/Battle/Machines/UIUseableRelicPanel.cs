using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The same for relics that can be used: once they are whole it tells what one use gives and costs.</summary>
public sealed class UIUseableRelicPanel : UIRelicPanel, ISampled
{
    /// <summary>The player's coins, and those for one use.</summary>
    public GameObject price;
    public Label number;
    public Label needed;
    public GameObject fixButton;
    public GameObject useButton;

    public override void RefreshUI()
    {
        base.RefreshUI();
        ShowUse(relic is { CurrentState: RelicState.Fixed, Data: PrefabDataRelicUseable use } ? use : null, player.Attr.Coins);
    }

    public void ShowSample()
    {
        relicName.Text = Localization.Get("Device/StoutJar");
        ShowUse(new PrefabDataRelicUpgrade { useDescription = "Device/StoutJar.Use", coinCost = 60 }, 42);
    }

    /// <summary>Coins that a friend finds meanwhile are the player's too.</summary>
    protected override void Update()
    {
        base.Update();
        if (price.ActiveSelf && relic?.Data is PrefabDataRelicUseable use)
        {
            ShowCoins(player.Attr.Coins, use.coinCost);
        }
    }

    /// <param name="use">None while it is broken.</param>
    private void ShowUse(PrefabDataRelicUseable use, int coins)
    {
        relicTime.GameObject.SetActive(use == null);
        fixButton.SetActive(use == null);
        price.SetActive(use != null);
        useButton.SetActive(use != null);
        if (use != null)
        {
            relicDescription.Text = Localize(use.useDescription);
            needed.Text = StringPool.GetCachedString(use.coinCost);
            ShowCoins(coins, use.coinCost);
        }
    }

    private void ShowCoins(int coins, int cost)
    {
        number.Text = StringPool.GetCachedString(coins);
        number.Color = coins < cost ? Palette.Persimmon : Palette.Flash;
    }
}

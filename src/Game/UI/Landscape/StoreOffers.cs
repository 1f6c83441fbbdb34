using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What is offered once stands in the store, where the map of upright screens has doors for it.</summary>
public sealed class StoreOffers : Component
{
    public PortraitUIMoblieFunctionButton[] doors;

    protected override void OnEnable() => Update();

    protected override void Update()
    {
        foreach (var door in doors)
        {
            door.GameObject.SetActive(PortraitUIMoblieFunctionButton.IsOpen(door.function));
        }
    }

    private void ShowFirstBuy() => PortailtHallUIManager.instance.ShowFirstRecharge();

    private void ShowWelcome() => PortailtHallUIManager.instance.ShowNewPlayerPackage();
}

using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>All that a player has in a battle, and the keys or buttons that use it.</summary>
public sealed class UIElementPlayerBattleInfo : Component
{
    public UIMobilePlayerInfoHUD status;

    /// <summary>All that he can use, below his status.</summary>
    public GameObject slots;
    public UIWeaponSlot weaponSlot;
    public UIPlayerRollSlot rollSlot;
    public UIBombSlot bombSlot;
    public ItemSlot itemSlot;

    /// <summary>The doors stay shut while he has something to choose.</summary>
    public UITimerCounter choice;

    // For the special attack, the skill, a bomb and the item
    public KeyCap[] keys;

    private static readonly string[] actions = ["Fire2", "Roll", "UseBomb", "UseItem"];

    private (Controller Controller, int Changes, bool Clicks) keysOf;

    public Player Player { get; private set; }

    public void Refresh(PlayerDisplay display)
    {
        // Every floor has new players.
        if (Player != display.Entity)
        {
            Player = display.Entity;
            status.InitElementPlayer(Player);
            weaponSlot.DeInit();
            weaponSlot.Init(display);
            rollSlot.Init(Player);
            bombSlot.Init(display);
            itemSlot.Init(display);
        }

        status.aliveObject.SetActive(Player.LiveState == ActorLiveState.Alive);
        status.ghostObject.SetActive(Player.LiveState != ActorLiveState.Alive);
        choice.ShowChoice(ChoiceProcessManager.Instance.GetLeftTime(Player));
        weaponSlot.Attr = Player.Equips.TryGetValue(weaponSlot.slotType, out var equip) ? equip : null;
        itemSlot.Attr = Player.FirstItem;
        bombSlot.RefreshDisplay();
        ShowKeys(GameLogic.GameManager.Instance.IsCanInteract(Player) ? display.RewiredInput : null);
    }

    /// <summary>Of the device that he used last; players elsewhere have their own.</summary>
    private void ShowKeys(InputPlayer input)
    {
        if (input == null || Hands.Touch || !RewiredInputManager.HasKeys(input))
        {
            keysOf = default;
            System.Array.ForEach(keys, static key => key.Show(null));
            return;
        }

        var controller = RewiredInputManager.Instance.GetLastActiveController(input);
        var now = (controller, ControlRemapping_Brindlex.Changes, Hands.Clicks);
        if (keysOf != now)
        {
            keysOf = now;
            for (var i = 0; i < keys.Length; i++)
            {
                keys[i].Show(ControllerGlyphs.GetGlyph(input, controller?.Type ?? ControllerType.Keyboard, actions[i]));
            }
        }
    }
}

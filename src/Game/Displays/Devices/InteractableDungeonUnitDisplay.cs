using System;
using System.Collections.Generic;
using Brindlex.UI;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;

namespace Brindlex;

/// <summary>The picture of something that players use when they stand beside it: shows its name while one is near.</summary>
public class InteractableDungeonUnitDisplay : DungeonUnitDisplay
{
    private readonly List<Player> interactivePlayers = [];

    public GameObject hintPosition;
    public GameObject hintTemplatePrefab;

    /// <summary>A name that always shows.</summary>
    public UIInteractHint unitNameLabel;

    protected GameObject interactableHintObj;
    protected UIInteractHint interactHint;

    /// <summary>None for units that have no name to show.</summary>
    private InteractableDungeonUnit interactableUnit;

    /// <summary>Who reads the name of what does not tell that he could use it.</summary>
    private Player reader;

    public override Rect? MustBeSeen => Foot;

    private string LocalizedName => (Entity?.Data as InteractablePrefabData)?.LocalizedName();

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        SetName(unitNameLabel);
        if (hintPosition != null && hintTemplatePrefab != null)
        {
            PrepareHint();
        }

        ConnectEvent<UIShowControlHint>(OnShowInteractHint);
        OVEvent.ViewLayerEvent.Connect<OnLanguageChanged>(OnLanguageChanged);
    }

    public override void OnDisplayDeSpawned()
    {
        OVEvent.ViewLayerEvent.DisConnect<OnLanguageChanged>(OnLanguageChanged);
        interactivePlayers.Clear();
        reader = null;
        foreach (var player in GameLogic.GameManager.Instance.GetLocalPlayers())
        {
            player?.DisConnectEvents(this);
        }

        base.OnDisplayDeSpawned();
    }

    public virtual void OnShowInteractHint(UIShowControlHint evt)
    {
        if (interactableHintObj == null || interactHint == null || interactableUnit == null || evt.unit != Entity)
        {
            return;
        }

        // Who stands there may be told of it again.
        SetName(interactHint);
        interactivePlayers.Remove(evt.player);
        if (evt.show && RewiredInputManager.Plays(evt.player))
        {
            interactivePlayers.Add(evt.player);
        }

        if (interactivePlayers.Count > 0)
        {
            interactHint.useKey?.TellTo(interactivePlayers[^1]);
        }

        var game = GameLogic.GameManager.Instance;
        if (game.IsLocalMultiPlay)
        {
            interactableHintObj.SetActive(interactivePlayers.Count > 0);
        }
        else if (evt.player == game.GetLocalPlayer())
        {
            interactableHintObj.SetActive(evt.show);
        }
    }

    /// <summary>The usual hint for devices that have only tips of their own.</summary>
    /// <param name="canUse">Else the name stands without a key.</param>
    protected void ShowName(UIShowTips evt, bool canUse = true)
    {
        interactHint?.useKey?.GameObject.SetActive(canUse);
        OnShowInteractHint(new UIShowControlHint { show = evt.show, player = evt.player, unit = interactableUnit });
    }

    /// <summary>For what does not tell that somebody could use it; on broad screens no drawn button does either, so its name comes up. Called every frame.</summary>
    /// <param name="isSilent">It has something else to show now.</param>
    protected void NameToReader(bool isSilent = false)
    {
        var game = GameLogic.GameManager.Instance;
        Player now = null;
        for (var i = 0; GameBuild.IsKeyboard && !isSilent && i < game.allPlayers.Count; i++)
        {
            var player = game.allPlayers[i];
            if (player.InteractItem is { } thing && thing == Entity && game.IsCanInteract(player) && RewiredInputManager.Plays(player) && player.CanTriggerUnitInCurrentState(thing))
            {
                now = player;
            }
        }

        if (now != reader)
        {
            Tell(reader, false);
            Tell(now, true);
            reader = now;
        }

        void Tell(Player player, bool show)
        {
            if (player != null)
            {
                OnShowInteractHint(new UIShowControlHint { show = show, player = player, unit = interactableUnit });
            }
        }
    }

    /// <summary>The handler hears what the device tells the players at this screen, until the device goes.</summary>
    protected static void ConnectLocalPlayers<T>(Action<T> handler) where T : struct
    {
        foreach (var player in GameLogic.GameManager.Instance.GetLocalPlayers())
        {
            player?.ConnectEvent(handler);
        }
    }

    protected virtual void OnLanguageChanged(OnLanguageChanged evt)
    {
        SetName(interactHint);
        SetName(unitNameLabel);
    }

    /// <summary>A display that served another unit before keeps its hint.</summary>
    private void PrepareHint()
    {
        if (!interactableHintObj.IsAlive())
        {
            interactableHintObj = GameObject.Instantiate(hintTemplatePrefab);
            hintPosition.AddChild(interactableHintObj, true);
        }

        interactableHintObj.SetActive(true);
        interactHint = interactableHintObj.GetComponentInChildren<UIInteractHint>(true);
        interactableUnit = Entity?.Data is InteractablePrefabData ? Entity as InteractableDungeonUnit : null;
        SetName(interactHint);
        interactableHintObj.SetActive(false);
    }

    private void SetName(UIInteractHint hint)
    {
        if (hint != null && LocalizedName is { } name)
        {
            hint.interactName.Text = name;
        }
    }
}

/// <summary>The same for one kind of unit.</summary>
public abstract class InteractableDungeonUnitDisplay<TUnit> : InteractableDungeonUnitDisplay where TUnit : DungeonUnit
{
    public new TUnit Entity => base.Entity as TUnit;
}

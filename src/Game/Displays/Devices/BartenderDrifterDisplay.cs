using System.Collections.Generic;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The wandering bartender, who tells his story line by line.</summary>
public sealed class BartenderDrifterDisplay : InteractableDungeonUnitDisplay<BartenderDrifter>
{
    /// <summary>The bubble in which he speaks.</summary>
    public GameObject uiObj;
    public TextMesh tip;

    /// <summary>There is more to hear.</summary>
    [Optional] public GameObject nextObj;

    /// <summary>He talks on while one of them is there, whoever else walks by.</summary>
    private readonly HashSet<Player> listeners = [];
    private int line;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        uiObj.SetActive(false);
        ConnectEvent<StageChanged>(OnStageChanged);
        ConnectEvent<UIShowTips>(OnShowTip);
    }

    /// <summary>His bubble takes the place of his name.</summary>
    public override void OnUpdate()
    {
        base.OnUpdate();
        NameToReader(uiObj.ActiveSelf);
    }

    protected override void OnLanguageChanged(PewterTools.Localization.OnLanguageChanged evt)
    {
        base.OnLanguageChanged(evt);
        Speak();
    }

    private void OnStageChanged(StageChanged e)
    {
        line = e.stage;
        Speak();
    }

    private void Speak()
    {
        var lines = Entity.Data.parts;
        tip.Text = PewterTools.Localization.Localization.GetByPath(lines[line], lines[line]);
        nextObj?.SetActive(line < lines.Length - 1);
    }

    private void OnShowTip(UIShowTips e)
    {
        if (e.show)
        {
            listeners.Add(e.player);
        }
        else
        {
            listeners.Remove(e.player);
        }

        uiObj.SetActive(listeners.Count > 0);
    }
}

/// <summary>The bartender in the hall: not there until he was met in a run.</summary>
public sealed class BartenderDrifterHallDisplay : InteractableDungeonUnitDisplay
{
    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StageChanged>(OnStateChanage);
    }

    private void OnStateChanage(StageChanged e)
    {
        if (e.stage == 1)
        {
            GameObject.SetActive(false);
        }
    }
}

/// <summary>Where a run begins in the hall.</summary>
public sealed class EnterGameTriggerDisplay : InteractableDungeonUnitDisplay;

using System;
using System.Collections.Generic;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>
/// Two signs over a device, of which the player at this screen sees one: that it serves him, or that it does not. Either may be
/// missing. Where several stand at it they are for whoever came last, and stay until all have left.
/// </summary>
public sealed class HintPair
{
    private readonly GameObject available;
    private readonly GameObject notAvailable;
    private readonly List<(Player Player, bool CanUse)> readers = [];

    /// <summary>Hides both.</summary>
    public HintPair(GameObject available, GameObject notAvailable)
    {
        (this.available, this.notAvailable) = (available, notAvailable);
        Refresh();
    }

    /// <summary>The device serves whoever came last.</summary>
    public bool Serves => readers is not [.., (_, false)];

    public void Show(UIShowTips tips, bool canUse)
    {
        if (GameLogic.GameManager.Instance.IsCanInteract(tips.player))
        {
            readers.RemoveAll(reader => reader.Player == tips.player);
            if (tips.show && RewiredInputManager.Plays(tips.player))
            {
                readers.Add((tips.player, canUse));
            }

            Refresh();
        }
    }

    /// <summary>Something has changed for whoever stands there.</summary>
    public void LookAgain(Func<Player, bool> canUse)
    {
        for (var i = 0; i < readers.Count; i++)
        {
            readers[i] = (readers[i].Player, canUse(readers[i].Player));
        }

        Refresh();
    }

    private void Refresh()
    {
        available?.SetActive(readers is [.., (_, true)]);
        notAvailable?.SetActive(readers is [.., (_, false)]);
    }
}

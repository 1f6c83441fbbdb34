/*
 * Shows one card of a draw and plays its turn from back to face. SetData gives it an item, a click
 * reaches OnOpen, and OnOpen asks the parent panel to turn it. The panel calls StartPlayFlip,
 * waits the same number of seconds and then calls DonePlayFlip. Turn runs meanwhile and swaps the
 * back for the face. Clear stops a turn and must come before the card is used again.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using Ease = Gravenmoor.Engine.Ease;

namespace Brindlex.UI;

/// <summary>A drawn card, face down until it is turned.</summary>
public sealed class PortraitUIMobileGachaSlot : Component
{
    public GameObject back;
    public Transform faceRoot;
    public PlayFmodSoundParam clickSfx = new() { name = "event:/ui/button" };

    /// <summary>Turning it, by rarity.</summary>
    public PlayFmodSoundParam[] rarityFmods = [new() { name = "event:/ui/card_rare" }, new() { name = "event:/ui/card_epic" }, new() { name = "event:/ui/card_legend" }];

    /// <summary>
    /// Indexed by rarity, like rarityFmods and the templates, so a rarity has to lie within 0 to 2.
    /// A face is made when its rarity first turns up here and is reused in later draws.
    /// </summary>
    private readonly PortraitUIMobileGachaFxDisplay[] spawned = new PortraitUIMobileGachaFxDisplay[3];
    private PortraitUIMobileGachaFxDisplay fx;
    /// <summary>
    /// True from StartPlayFlip to DonePlayFlip. In that span the card counts neither as face down
    /// nor as done, so a second click on it does nothing.
    /// </summary>
    private bool flipping;

    public bool doneFlip { get; private set; }

    public bool IsFaceDown => !doneFlip && !flipping;

    public Table.Item item { get; private set; }

    /// <summary>Empty for what is no relic.</summary>
    public VoidArtifactValue ArtifactValue { get; private set; } = new();

    /// <summary>0 for what is no relic.</summary>
    public int Rarity => (int)(ArtifactValue.IsEmpty() ? 0 : ArtifactValue.GetArtifactData()?.rarity ?? 0);

    /// <summary>
    /// Resets doneFlip, which Clear leaves alone; without this call a reused card would still count
    /// as turned.
    /// </summary>
    public void SetData(int itemID)
    {
        item = ItemManager.Instance.GetItem(itemID);
        ArtifactValue = item.Convert2VA();
        doneFlip = false;
    }

    /// <param name="seconds">Until it lies face up.</param>
    public void StartPlayFlip(PortraitUIMobileGachaFxDisplay[] templates, float seconds)
    {
        FmodPlayer.PlayEventOneShot(Vector3.Zero, rarityFmods[Rarity]);
        flipping = true;
        var rarity = Rarity;
        fx = spawned[rarity] ??= GameObject.Instantiate(templates[rarity].GameObject, faceRoot).GetComponent<PortraitUIMobileGachaFxDisplay>();
        if (!ArtifactValue.IsEmpty())
        {
            fx.SetData(ArtifactValue);
        }
        else
        {
            fx.SetData(item);
        }

        // Turn gets half the time, so the face shows at about the middle and has the rest for its
        // own animation before DonePlayFlip.
        StartRoutine(Turn(seconds * 0.5f));
    }

    public void DonePlayFlip()
    {
        // Needs an earlier StartPlayFlip, which sets fx.
        flipping = false;
        doneFlip = true;
        fx.DoneAnimation();
    }

    public void Clear()
    {
        // A turn stopped midway can leave the card narrow and its back hidden, so scale and back
        // are restored here.
        StopAllRoutines();
        flipping = false;
        Transform.LocalScale = Vector2.One;
        back.SetActive(true);
        foreach (var face in spawned)
        {
            face?.Clear();
        }
    }

    /// <summary>Face up it tells of the thing, face down it is turned.</summary>
    public void OnOpen()
    {
        if (doneFlip)
        {
            ShowDetail();
        }
        else if (IsFaceDown)
        {
            FmodPlayer.PlayEventOneShot(Vector3.Zero, clickSfx);
            GetComponentInParent<PortraitUIMobileOpenArtifactPanel>().OpenOneSlot(this);
        }
    }

    /// <summary>
    /// An item that is neither a relic nor of type Common opens nothing.
    /// </summary>
    public void ShowDetail()
    {
        if (!ArtifactValue.IsEmpty())
        {
            PortailtHallUIManager.instance?.ShowArtifactDetailPanel(ArtifactValue, from: FromType.FromGacha);
        }
        else if (item.Type == ItemType.Common)
        {
            PortailtHallUIManager.instance?.ShowCommonItemDetail(item, false);
        }
    }

    /// <summary>Better cards tremble before they turn.</summary>
    private IEnumerator<Wait> Turn(float seconds)
    {
        // With seconds = 0.5 the quarter is 0.12: the card trembles for 0.38, then narrows for
        // 0.12. With 0.005 it is 0.0025.
        var quarter = Math.Min(seconds * 0.5f, 0.12f);
        var end = GameTime.UnscaledNow + seconds - quarter;
        for (var side = 1; GameTime.UnscaledNow < end; side = -side)
        {
            // The angle grows with rarity: 0 keeps the card still, 2 swings it between 5 and -5.
            Transform.LocalRotation = side * 2.5f * Rarity;
            yield return Wait.RealSeconds(0.04f);
        }

        Transform.LocalRotation = 0;
        Tween.Scale(GameObject, new Vector2(0.05f, 1.05f), quarter, Ease.InQuad);
        yield return Wait.RealSeconds(quarter);
        // Back and face change places while the card is only 0.05 wide, which hides the swap.
        back.SetActive(false);
        fx.GameObject.SetActive(true);
        Tween.Scale(GameObject, Vector2.One, quarter * 1.6f, Ease.OutBack);
    }
}

using System;
using System.Collections.Generic;
using System.Numerics;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex.UI;

/// <summary>Lets energy, vitality and coins fly to where they are counted. The simulation has decided every amount already.</summary>
public sealed class PortraitUIMobileAcceptFlyEnergy : Component
{
    public PortraitUIMobileFlyingItem energyTemplate;
    public PortraitUIMobileFlyingItem vitalityTemplate;
    public PortraitUIMobileFlyingItem coinTemplate;

    /// <summary>Energy of a cleared room comes from here.</summary>
    public GameObject startPos;

    // From the least to the most
    public Vector2 durationRange = new(0.6f, 1);
    public Vector2 vitalitydurationRange = new(0.3f, 0.4f);
    public Vector2 yRange = new(70, 150);

    /// <summary>Seconds between two pairs of energy. All that a room holds has arrived when the choice of a chip opens.</summary>
    public Vector2 commonSpawnInternal = new(0.005f, 0.015f);

    private readonly List<PortraitUIMobileFlyingItem>[] spawned = [[], [], []];

    /// <summary>Where energy is counted.</summary>
    public GameObject energyTargetPos { get; set; }

    /// <summary>Where a player's coins are counted. What a friend elsewhere picks up is for all, and comes to the player's own.</summary>
    public Func<Player, GameObject> coinTargetPos { get; set; }

    public Func<Player, GameObject> vitalityTargetPos { get; set; }

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    /// <summary>Nothing is on its way any more.</summary>
    public void Clear()
    {
        StopAllRoutines();
        foreach (var items in spawned)
        {
            items.ForEach(static item => item.GameObject.SetActive(false));
        }
    }

    protected override void OnEnable()
    {
        var bus = OVEvent.ViewLayerEvent;
        bus.Connect<ShowEnergyOnRoomClean>(OnShowEnergyOnRoomClean);
        bus.Connect<FlyVitalityFromGroundEvent>(OnFlyVitality);
        bus.Connect<FlyCoinFromGroundEvent>(OnFlyCoin);
        bus.Connect<OnMonsterDead>(OnMonsterDead);
    }

    protected override void OnDisable() => OVEvent.ViewLayerEvent.DisConnect(this);

    private void OnShowEnergyOnRoomClean(ShowEnergyOnRoomClean e) => StartRoutine(FlyEnergy(e.energycount));

    private void OnFlyVitality(FlyVitalityFromGroundEvent e) => FlyVitality(e.position, e.player);

    /// <summary>All who are there gain it.</summary>
    private void OnMonsterDead(OnMonsterDead e)
    {
        foreach (var player in e.scene.AllAlivePlayers)
        {
            FlyVitality(e.monsterpos, player);
        }
    }

    private void OnFlyCoin(FlyCoinFromGroundEvent e) =>
        Take(coinTemplate).Play(ToCanvas(e.position), coinTargetPos(Game.IsCanInteract(e.player) ? e.player : Game.GetLocalPlayer()), GameConfig.Instance.suckCoinDuration.AsFloat(), RandomBow());

    /// <summary>In pairs that swing to both sides.</summary>
    private IEnumerator<Wait> FlyEnergy(int count)
    {
        var next = GameTime.Now;
        for (var i = 0; i < count; i++)
        {
            // Of the last pair the first says that all are here.
            Take(energyTemplate).Play(PortraitUIMobileFlyingItem.CenterOf(startPos), energyTargetPos, Random(durationRange), RandomBow() * (i % 2 == 0 ? 1 : -1), i == (count - 1) / 2 * 2);
            if (i % 2 == 1)
            {
                // Slow frames bring several pairs at once.
                for (next += Random(commonSpawnInternal); GameTime.Now < next;)
                {
                    yield return Wait.NextFrame;
                }
            }
        }
    }

    /// <summary>Not before there is an item to use it for, and not to who plays elsewhere.</summary>
    private void FlyVitality(LSVector2 position, Player player)
    {
        if (InGameUIManager.CanShowItemIcon && Game.IsCanInteract(player))
        {
            Take(vitalityTemplate).Play(ToCanvas(position), vitalityTargetPos(player), Random(vitalitydurationRange), RandomBow());
        }
    }

    private PortraitUIMobileFlyingItem Take(PortraitUIMobileFlyingItem template)
    {
        var made = spawned[(int)template.Type];
        if (made.Find(static item => !item.GameObject.ActiveInHierarchy) is { } free)
        {
            return free;
        }

        var added = GameObject.Instantiate(template.GameObject, Transform).GetComponent<PortraitUIMobileFlyingItem>();
        made.Add(added);
        return added;
    }

    private Vector2 ToCanvas(LSVector2 position) =>
        GetComponentInParent<Canvas>().ToCanvas(Camera.Main.WorldToScreen(position.ToVector2()));

    private static float Random(Vector2 range) => GameRandom.Range(range.X, range.Y);

    private int RandomBow() => GameRandom.Range((int)yRange.X, (int)yRange.Y);
}

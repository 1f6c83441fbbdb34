/*
 * Keeps a monster's picture in step with its entity: bars, warning marks on the ground, skin and
 * the glow of invincibility. Events connected in OnDisplaySpawned change single things as they
 * happen, while OnUpdate reads hit points and attack progress every frame. A hit passes through
 * OnReceiveAttackInfo, which lets the body reel and opens the hit point bar for a while. The marks
 * that it has called up are remembered, so that they can be hidden when the attack is called off
 * or the display despawns.
 */
using System.Collections.Generic;
using System.Numerics;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The picture of a monster, with its hit points and warnings over the head.</summary>
public partial class MonsterDisplay : ActorDisplay
{
    private const float HPBarSeconds = 8;
    private const float BossBlinkInterval = 0.4f;

    /// <summary>Room between the head and the lowest bar.</summary>
    private const float HeadRoom = 0.2f;

    [Optional] public FillBar hpBar;

    /// <summary>Holds what hangs over the head.</summary>
    [Optional] public GameObject monsterUIcanvas;

    /// <summary>How far the next attack is prepared.</summary>
    [Optional] public FillBar attackCdBar;
    public Vector3 attackCdBarOffset;
    [Optional] public MonsterWarningBar warningTip;

    /// <summary>On the ground under an elite, as long as it is whole.</summary>
    [Optional] public SpriteRenderer ring;

    /// <summary>
    /// Marks may pass to another display while they are still listed here, so Owner is checked
    /// before one is hidden.
    /// </summary>
    private readonly List<WarningMark> warningMarks = [];
    /// <summary>
    /// The skin that the skeleton had in Awake; an empty name in ActorSkinChanged leads back to it.
    /// </summary>
    private string skinName;
    private bool showHPBar;
    private double hideTime;

    /// <summary>
    /// Null if there is no unit or it is no Monster; OnUpdate then stops after the base.
    /// </summary>
    public new Monster Entity => base.Entity as Monster;

    public override Rect? MustBeSeen => Entity is { Hidden: false, LiveState: ActorLiveState.Alive, Data.ignoreFromMonsterList: false } ? Foot : null;

    public override Rect? HidesHeroes => Entity is { IsKing: true, LiveState: ActorLiveState.Alive } ? BehindKing : null;

    /// <summary>A boss is under fire all the time; it must be seen between the hits.</summary>
    protected override float HurtBlinkInterval => IsKing ? BossBlinkInterval : 0;

    private bool IsKing => Entity?.IsKing == true;

    public override void Init(DungeonUnit unit)
    {
        base.Init(unit);
        showHPBar = false;
        if (monsterUIcanvas != null)
        {
            monsterUIcanvas.Transform.LocalPosition = Entity.Data.headPositionOffset.ToVector() + new Vector3(0, HeadRoom, 0);
        }
    }

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        showHPBar = false;
        // Stores the present hit points, from which the first blow is measured, and undoes the
        // reeling and breaking of an earlier life.
        BeginWhole();
        hpBar?.GameObject.SetActive(false);
        ShowInvincible();
        ConnectEvent<ShowWarningMark>(OnShowWarningMark);
        ConnectEvent<ClearWarningMark>(OnClearWarningMark);
        ConnectEvent<StopActionAudio>(OnActionHeld);
        ConnectEvent<InvincibleValueChange>(OnInvincibleValueChange);
        ConnectEvent<MonsterHideHPBar>(OnHideHpBar);
        ConnectEvent<ActorSkinChanged>(OnMonsterSkinChanged);
    }

    public override void OnDisplayDeSpawned()
    {
        // Whoever died in mid-leap lands nowhere. What he has thrown does: its marks go by themselves.
        warningMarks.RemoveAll(static mark => mark.IsTimed);
        // Only marks without a time of their own are left in the list by now, and these are hidden
        // here.
        OnClearWarningMark(default);
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Entity is not { } monster)
        {
            return;
        }

        UpdateBlows();
        // This can only switch the bar off; a hit switches it on.
        showHPBar &= GameTime.Now < hideTime;
        var visible = !monster.Hidden && monster.LiveState == ActorLiveState.Alive;
        if (hpBar != null)
        {
            hpBar.GameObject.SetActive(showHPBar && visible && !monster.HideHPBar);
            hpBar.Max = monster.Attr.ClampMaxHp;
            hpBar.Current = monster.Attr.Hp;
        }

        if (attackCdBar != null)
        {
            var ratio = monster.Attr.warningRatio;
            attackCdBar.GameObject.SetActive(visible && !monster.HideAttackCdBar && ratio > Lockstead.FP.Zero);
            // Set in world space every frame, so the bar follows the monster without being turned
            // or scaled with it.
            attackCdBar.Transform.Position = attackCdBarOffset + Position;
            attackCdBar.Max = 1;
            attackCdBar.Current = ratio.AsFloat();
            // Blinks only when the preparation is exactly full and the attack state has begun.
            attackCdBar.effectBlink = monster.IsInAttackState && ratio == Lockstead.FP.One;
        }
    }

    public override void OnReceiveAttackInfo(ReceiveAttackInfo e)
    {
        base.OnReceiveAttackInfo(e);
        // Reel compares the hit points stored before the blow with those of now, so it relies on
        // UpdateBlows having refreshed them in the last frame.
        Reel(e.info);
        if (Entity.Data.actorType != ActorType.Boss)
        {
            showHPBar = true;
            // Each hit starts the time anew: one at second 20 shows the bar until 28, another at
            // 25 until 33.
            hideTime = GameTime.Now + HPBarSeconds;
        }

        if (e.info.entityAttack && AllAudioCollection.Instance.monster.TryGetValue(Entity.DataID, out var audio))
        {
            FmodPlayer.PlayEventOnObjOneShot(BodyPosition, GameObject, audio.hurt);
        }
    }

    protected override void Awake()
    {
        base.Awake();
        skinName = skeletonAnimation.InitialSkinName;
        warningTip?.KeepOff(buffBar);
    }

    protected override void ShowTip(ActorShowTipData tip) => warningTip?.ShowTip(tip.type, tip.disappearDelay);

    protected override void CloseTip() => warningTip?.CloseTip();

    private void OnShowWarningMark(ShowWarningMark e)
    {
        // A frozen monster marks nothing, and only a mark that was really shown is remembered.
        if (!Entity.InFreeze && WarningMark.Show(this, e.point, e.radius.AsFloat(), e.destroyDelay.AsFloat()) is { } mark)
        {
            warningMarks.Add(mark);
        }
    }

    /// <summary>Whoever is held still does not strike any more: the ground that he marked is safe.</summary>
    private void OnActionHeld(StopActionAudio e)
    {
        if (!Entity.CurrentCrowdControl.pauseAction)
        {
            return;
        }

        foreach (var effect in Entity.ActionPlayer.CurrentAction.effects ?? [])
        {
            // Show is left false here, which asks for the effect to end; ShowInvincible sets it
            // explicitly.
            ShowFXOnBody(new ShowFXOnBody { effectID = effect.fx });
        }
    }

    private void OnClearWarningMark(ClearWarningMark e)
    {
        foreach (var mark in warningMarks)
        {
            // One that has gone by itself may warn for another by now.
            if (mark.Owner == this)
            {
                mark.Hide();
            }
        }

        warningMarks.Clear();
    }

    private void OnInvincibleValueChange(InvincibleValueChange e) => ShowInvincible();

    /// <summary>Nothing harms the dead either, but that is no news.</summary>
    private void ShowInvincible()
    {
        // Only a state machine with an effect number above 0 has something to show; others are
        // passed over.
        if (Entity.GetFSMData() is MonsterStateMachineData { invincibleFX: > 0 } machine)
        {
            ShowFXOnBody(new ShowFXOnBody { show = Entity.invincible.IsTrue && Entity.IsAlive, effectID = machine.invincibleFX });
        }
    }

    private void OnHideHpBar(MonsterHideHPBar e) => showHPBar = false;

    private void OnMonsterSkinChanged(ActorSkinChanged e)
    {
        // A skin meant for another live state is ignored.
        if (e.liveState == ActorLiveState.Alive)
        {
            skeletonAnimation.SetSkin(string.IsNullOrEmpty(e.skinName) ? skinName : e.skinName);
        }
    }
}

/*
 * Turns what the simulation tells of one player into windows, tips, sounds and changes to his
 * figure. ConnectPlayerEvents ties the events to their handlers, and many handlers first ask
 * through IsFor, IsLocal or Game.IsCanInteract whether this device is concerned. Several players
 * at one device share one pickup panel, so a tip is shown only if the panel grants the turn. When
 * one of them turns away, LeaveTips has the other displays run TellAgain, which goes through the
 * same tip handlers with show set. Control flows from the simulation to the screen, except that
 * OnUIShowRelivePanel may send an answer back.
 */
using CustomEvents;
using GameLogic;
using Lockstead;
using pto;

namespace Brindlex;

// What the simulation tells of the player. Screens open only for whoever sits at this device.
public sealed partial class PlayerDisplay
{
    /// <summary>
    /// The base display hears of each hit, but the hurt sound needs info.entityAttack, so other
    /// damage makes no sound here.
    /// </summary>
    public override void OnReceiveAttackInfo(ReceiveAttackInfo e)
    {
        base.OnReceiveAttackInfo(e);
        if (e.info.entityAttack)
        {
            FmodPlayer.PlayEventOnObjOneShot(BodyPosition, GameObject, Entity.Data.hurtAudio);
        }
    }

    /// <summary>
    /// OnShowTips and OnShowUpgradeCardTips are also called directly by TellAgain, with events
    /// built there, so they must not count on the simulation having raised them.
    /// </summary>
    private void ConnectPlayerEvents()
    {
        ConnectEvent<UIShowTips>(OnShowTips);
        ConnectEvent<UIShowUpgradeCardTips>(OnShowUpgradeCardTips);
        ConnectEvent<UIShowInteractHint>(OnShowInteractHint);
        ConnectEvent<UIStartChioceWeapon>(OnStartChioceWeapon);
        ConnectEvent<ActorEquipChanged>(OnPlayerEquipChanged);
        ConnectEvent<PlayerBombModChange>(OnPlayerBombModChange);
        ConnectEvent<ActorInvincible>(OnActorInvincible);
        ConnectEvent<ActorSkinChanged>(OnPlayerSkinChanged);
        ConnectEvent<CustomEvents.CameraTransition>(OnCameraTransition);
        ConnectEvent<ActorAlphaChanged>(OnPlayerAlphaChanged);
        ConnectEvent<HeroIndexChanged>(OnHeroIndexChange);
        ConnectEvent<BossTriggerEvent>(OnBossTrigger);
        ConnectEvent<UIShowRiftMenu>(OnShowRiftMenu);
        ConnectEvent<UIShowUpgradeMachine>(OnShowUpgradeMachine);
        ConnectEvent<UIShowBonfireFX>(OnShowBonfireFX);
        ConnectEvent<PlayerSceneStateChange>(OnSceneStateChange);
        ConnectEvent<PlayerPickUpItem>(OnPickUpItem);
        ConnectEvent<PlayerPickUpCard>(OnPickUpCard);
        ConnectEvent<PlayerChangeLockTarget>(OnPlayerChangeLockTarget);
        ConnectEvent<ShowPlayerEnergySelectPanel>(OnShowPlayerEnergySelectPanel);
        ConnectEvent<ShowHPBar>(OnShowHPBar);
        ConnectEvent<UIShowRelivePanel>(OnUIShowRelivePanel);
    }

    /// <summary>Several at one device each have their own tips.</summary>
    private bool IsFor(Player player) => Game.IsLocalMultiPlay ? player == Entity : player.IsLocalPlayer;

    private void OnShowUpgradeCardTips(UIShowUpgradeCardTips e)
    {
        if (IsFor(e.player) && InGameUIManager.instance?.GetWindow<UI.PortraitUIMobileIGPickupPanel>() is { } panel && panel.IsTurnOf(e.player, e.show))
        {
            panel.RefreshUI(e.data, e.show);
            // Comes after the refresh because the others write to the same panel: the other way
            // round, this player's hide would follow what they had just shown.
            LeaveTips(e.player, e.show);
        }
    }

    /// <summary>Where one of several at a device turns away, the panel tells the others again what they stand before.</summary>
    private static void LeaveTips(Player player, bool show)
    {
        // This also ends the round trip. When A leaves, B's TellAgain runs a tip handler with show
        // true, which calls LeaveTips again and returns here instead of telling A and B in turn
        // without end.
        if (show || !Game.IsLocalMultiPlay)
        {
            return;
        }

        foreach (var display in GameManager.Instance.playerDisplays.Values)
        {
            if (display.Entity != player)
            {
                display.TellAgain();
            }
        }
    }

    /// <summary>Tells of the thing or chip that he stands before, if any. Whoever has fallen can take nothing.</summary>
    public void TellAgain()
    {
        // The value becomes null when there is no entity, nothing before him, or a thing that he
        // cannot use now, and null matches neither case. Because CanUse is checked here,
        // OnShowTips keeps show true for these calls, on which the early return in LeaveTips
        // depends.
        switch (Entity?.InteractItem is { } item && item.CanUse(Entity) && Entity.CanTriggerUnitInCurrentState(item) ? item : null)
        {
            case AssetUnit unit:
                OnShowTips(new UIShowTips { show = true, player = Entity, unit = unit, assetData = unit.Data });
                break;
            case UpgradeCardUnit chip:
                OnShowUpgradeCardTips(new UIShowUpgradeCardTips { show = true, player = Entity, data = chip.Data });
                break;
        }
    }

    private void OnShowTips(UIShowTips e)
    {
        if (!IsFor(e.player) || InGameUIManager.instance?.GetWindow<UI.PortraitUIMobileIGPickupPanel>() is not { } panel || e.unit is not AssetUnit unit)
        {
            return;
        }

        // A heart tells nothing to whoever is whole, and must not close what a friend reads.
        e.show &= unit.CanUse(Entity);
        var data = e.assetData.data;
        // By now a show for a unit that he cannot use has become a hide, so the panel, the cases
        // below and LeaveTips all treat him as having turned away.
        if (!panel.IsTurnOf(e.player, e.show, data is not DirectUseItemData))
        {
            return;
        }

        // A null gain becomes -1, the same number that is passed below where a kind of item has no
        // cost or gain, so that 0 stays distinct from none.
        var sellMoney = Player.GainFor(e.assetData) ?? -1;
        // Data of a kind without a case leaves the panel's content as it was, though LeaveTips
        // still runs. A new kind of item needs its own case to be shown.
        switch (data)
        {
            case WeaponData weapon:
                panel.Show(e.show, Entity.Attr, weapon, sellMoney, unit);
                break;
            case ConsumableItemData item:
                var icon = TextureManager.Instance.GetSprite(item.displayInUISprite);
                panel.Show(e.show, default, item.LocalizedName(), item.LocalizedDescription(), icon, item.GetVitalityCost(Entity), sellMoney, unit);
                break;
            case AccessoryData worn:
                panel.Show(e.show, default, worn.LocalizedName(), worn.LocalizedDescription(), TextureManager.Instance.GetSprite(worn.displayInUISprite), -1, sellMoney, unit);
                break;
            case BombModData mod:
                panel.Show(mod, unit, e.show);
                break;
            case DirectUseItemData:
                panel.OnlyShowPickBtn(e.show);
                break;
            case UpgradeCardBlueprintData plan:
                panel.Show(e.show, default, plan.LocalizedName(), plan.LocalizedDescription(), TextureManager.Instance.GetSprite(plan.displayInUISprite), -1, -1, unit);
                break;
        }

        LeaveTips(e.player, e.show);
    }

    private void OnShowUpgradeMachine(UIShowUpgradeMachine e)
    {
        // Only opening is handled: an event with show false does nothing here.
        if (e.show && e.player.IsLocalPlayer)
        {
            UI.UIHallManager.instance?.ShowUpgradeMachine(e.type);
        }
    }

    private void OnShowInteractHint(UIShowInteractHint e)
    {
        if (interactHint != null)
        {
            interactHint.SetActive(e.show);
            // The hint itself appears over whichever player the event concerns, the key only over
            // one whom this device may act for.
            interactKey?.SetActive(Game.IsCanInteract(Entity));
            Tween.RestartAll(interactHint);
        }
    }

    private void OnStartChioceWeapon(UIStartChioceWeapon e)
    {
        if (IsFor(e.player))
        {
            InGameUIManager.instance?.ShowChooseWeaponPanel(e.show, e.player);
        }
    }

    private void OnPlayerEquipChanged(ActorEquipChanged e)
    {
        // The old equip goes first, since removing it afterwards could take the new display away
        // where both share a displayID. Either side may be null: no old equip means nothing to
        // strip, no new one leaves him stripped.
        if (e.oldEquip != null)
        {
            UnChangeDisplay(e.oldEquip.displayID, null);
            UnChangeDisplay(BrindlexConfig.Instance.heroFXDisplayID, null);
        }

        if (e.newEquip != null)
        {
            LoadAnimationDataByEquip();
            ShowEquip(e.newEquip);
            ResourceCacheManager.Instance.PreLoadAssetByEquip(e.newEquip);
        }
    }

    private void OnPlayerBombModChange(PlayerBombModChange e)
    {
        // Taking a mod off arrives as a null newMod, fails the pattern and loads nothing.
        if (e.newMod?.Data?.data is BombModData mod)
        {
            PreLoad(mod);
        }
    }

    private void OnPickUpItem(PlayerPickUpItem e)
    {
        // Assets are loaded whoever picked the item up, while the window hears only of the local
        // player's items.
        PreLoad(e.newItem);
        if (IsLocal)
        {
            InGameUIManager.instance?.OnItemPickedUp(e.newItem);
        }
    }

    private void OnPickUpCard(PlayerPickUpCard e)
    {
        pickUpCard?.SetActive(e.show);
        // The card is read only when showing, so a hide needs none.
        if (e.show && pickUpCard != null)
        {
            var chip = e.card.ConfigData;
            pickUpCardIcon.Sprite = TextureManager.Instance.GetSprite(chip.displayInDungeonSprite);
            pickUpCardFrame.Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageSmallConfig[chip.rarity];
            Tween.RestartAll(pickUpCard);
            PreLoad(chip);
        }
    }

    private void OnActorInvincible(ActorInvincible e)
    {
        if (e.invincible)
        {
            blinkComp?.Play();
        }
        else
        {
            blinkComp?.Stop();
        }
    }

    private void OnPlayerSkinChanged(ActorSkinChanged e)
    {
        ChangeSkin(e.heroIndex);
        // One event covers both falling and rising: liveState picks the skin, which of the two
        // bars is seen and which windows are told.
        var alive = e.liveState == ActorLiveState.Alive;
        skeletonAnimation.SetSkin(alive ? AliveSkin : GhostSkin);
        hpBar?.GameObject.SetActive(alive && ShowsLife);
        if (ghostBar != null)
        {
            // Nobody can help up who is alone.
            ghostBar.GameObject.SetActive(!alive && Game.Company.Count > 1);
            ShowGhostBar(alive ? 0 : Entity.Attr.currentResuceHP);
        }

        InGameUIManager.instance?.SwitchBattlePanel(Entity.PlayerIndex, e.liveState);
        // Rising is passed to the relive panel for any player, if that window exists, but falling
        // matters only for one whom this device may act for.
        if (alive)
        {
            InGameUIManager.instance?.GetWindow<UI.UIMobileRelivePanel>()?.OnRise(Entity);
        }
        else if (Game.IsCanInteract(Entity))
        {
            InGameUIManager.instance?.OnFall(Entity);
            UI.UIMobileRelivePanel.TellOfRescue();
        }
    }

    private void OnCameraTransition(CustomEvents.CameraTransition e) => Gravenmoor.Engine.CameraTransition.Instance?.TransitionEnter();

    private void OnPlayerAlphaChanged(ActorAlphaChanged e)
    {
        // The simulation counts alpha from 0 to 255 and the figure's tint from 0 to 1, so 51
        // becomes 0.2.
        var alpha = e.alpha.AsFloat() / 255;
        skeletonAnimation.tintColor = skeletonAnimation.tintColor.WithAlpha(alpha);

        // Whoever blinks comes back to it.
        blinkComp?.from = blinkComp.from.WithAlpha(alpha);
    }

    private void OnHeroIndexChange(HeroIndexChanged e) => ShowDust(e.heroIndex);

    private void OnBossTrigger(BossTriggerEvent e)
    {
        if (IsFor(e.player))
        {
            // The reader need not be the player of the event. If A walks off while B, who is
            // playing at the same device, still stands there and can use the trigger, ReaderOf
            // gives B and the tip stays open for him. It closes only when no reader is found.
            var reader = ReaderOf(e.bossTrigger, e.player, e.show);
            InGameUIManager.instance?.ShowBossTriggerTip(reader != null, reader, e.bossTrigger);
        }
    }

    private void OnShowRiftMenu(UIShowRiftMenu e)
    {
        if (IsFor(e.player))
        {
            var reader = ReaderOf(e.rift, e.player, e.show);
            InGameUIManager.instance?.ShowRiftMenu(reader != null, reader, e.rift);
        }
    }

    /// <summary>Where one of several at this device leaves, what the place has to tell is for whoever still stands there.</summary>
    private static Player ReaderOf(InteractableDungeonUnit unit, Player player, bool comes) => comes && RewiredInputManager.Plays(player) ? player
        : Game.IsLocalMultiPlay ? Game.allPlayers.Find(other => other != player && RewiredInputManager.Plays(other) && other.InteractItem == unit && unit.CanUse(other) && other.CanTriggerUnitInCurrentState(unit))
        : null;

    private void OnShowBonfireFX(UIShowBonfireFX e) => InGameUIManager.instance?.BattleHUDShowBonfireFX();

    private void OnSceneStateChange(PlayerSceneStateChange e)
    {
        // The music intensity is one value for the whole device, so a friend's room must not
        // change it. States other than Active and Raid count as calm.
        if (IsLocal)
        {
            FmodPlayer.BGMIntensity = e.state is DungeonRoomState.Active or DungeonRoomState.Raid ? MusicIntensity.Fight : MusicIntensity.Chill;
        }
    }

    private void OnPlayerChangeLockTarget(PlayerChangeLockTarget e)
    {
        if (!Game.IsCanInteract(Entity))
        {
            return;
        }

        // Another player at this device may still aim at it.
        if (!Game.IsLocalMultiPlay || !Game.allPlayers.Exists(player => player.LockAimTarget == e.preTarget))
        {
            // The search above includes this player himself, so it needs his LockAimTarget to have
            // moved on before the event arrives. If it still held preTarget, the mark would stay.
            ShowLock(e.preTarget, false);
        }

        // Shown after the old mark is hidden, so a target that is both old and new ends up marked.
        ShowLock(e.nowTarget, true);
    }

    private static void ShowLock(Monster monster, bool show)
    {
        var config = GameConfig.Instance;
        // Without a monster the whole call is skipped, arguments included, so null targets are
        // fine. Showing and hiding both derive the effect from the body type, so a hide names the
        // same effect that was shown.
        monster?.ShowFXOnBody(monster.Data.bodyType switch
        {
            BodyType.Medium => config.lockMonsterFXMedium,
            BodyType.Large => config.lockMonsterFXLarge,
            _ => config.lockMonsterFXSmall,
        }, show, LSVector2.zero, null, true);
    }

    private void OnShowPlayerEnergySelectPanel(ShowPlayerEnergySelectPanel e)
    {
        if (Game.IsCanInteract(Entity) && !Game.IsInGameOver)
        {
            InGameUIManager.instance?.ShowEnergySelectChipPanel(true, Entity, e.leftChooseChipCount);
        }
    }

    private void OnShowHPBar(ShowHPBar e) => hpBar?.GameObject.SetActive(e.show);

    private void OnUIShowRelivePanel(UIShowRelivePanel e)
    {
        // In a record the choice has been made. On the way to the next floor nobody hears an answer, and he is asked there. A run that is won meanwhile needs nobody back.
        if (!Game.IsCanInteract(Entity) || BattleData.Instance.isReplay || Game.IsGoingNextFloor || Game.IsInGameOver)
        {
            return;
        }

        // With others elsewhere only a coin helps: nobody waits for an advert. A run that plays itself asks nobody.
        var mayReturn = GameManager.Instance.Pilot == null && Game.gameMode switch
        {
            GameLogic.GameManager.GameMode.SinglePlayer => true,
            GameLogic.GameManager.GameMode.MultiPlayer => Services.Profile.GetCurrency(GameConfig.Item_Relive_Coin) > 0,
            _ => false,
        };
        // In single player the panel opens if no pilot plays; in multiplayer a coin is needed too,
        // so with 0 coins the answer is to give up. Other modes, or a missing window manager, lead
        // there as well.
        if (mayReturn && InGameUIManager.instance is { } windows)
        {
            windows.ShowRelivePanel(true, e.p);
        }
        else
        {
            // Also while this device catches up: a battle that waits for his answer never ends.
            Services.BattleLink.Send(new CRelivePanel { operate = CRelivePanelOperate.GiveUp }, Entity.PlayerIndex, true);
        }
    }

    /// <summary>
    /// Takes any object because mods, items and chips all come through here; each call fills a
    /// fresh asset list from the one record and hands it to the cache.
    /// </summary>
    private static void PreLoad(object record)
    {
        var assets = new PreLoadAssetData();
        assets.PreLoad(record);
        ResourceCacheManager.Instance.PreLoadByPreLoadAssetData(assets);
    }
}

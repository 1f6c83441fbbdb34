using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>One player's face, name, life, vitality and coins.</summary>
public sealed class UIMobilePlayerInfoHUD : Component
{
    [Optional] public Label playerName;
    [Optional] public Label level;
    public GameObject aliveObject;
    public GameObject ghostObject;
    [Optional] public Image ghostAvatar;
    [Optional] public Image playerAvatar;
    [Optional] public PlayerHPBar hpBar;
    [Optional] public PlayerCommonAttributeBar vitalityBar;

    /// <summary>Only for who has a shield.</summary>
    [Optional] public PlayerCommonAttributeBar shieldBar;
    [Optional] public PlayerCommonAttribute coin;
    [Optional] public PlayerCommonAttribute energy;
    [Optional] public Image projectColorImage;
    [Optional] public UIMobilePing ping;
    [Optional] public UITimerCounter countDown;

    /// <summary>The colour of the player's ring where several play.</summary>
    public Color projectColor = Palette.Celadon;

    private Player player;

    public void InitElementPlayer(Player player)
    {
        this.player = player;
        ShowWho();
        ShowColor();
        hpBar?.Init(player);
        vitalityBar?.Init(player);
        shieldBar?.Init(player);
        ping?.Init(player);
        coin?.Init(player);
        energy?.Init(player);
    }

    public void OnOpenHeroInfoUI() => InGameUIManager.instance?.OnOpenHeroInfoUI(player.PlayerIndex);

    /// <summary>A panel with a countdown shows itself while its player has something to choose.</summary>
    public void ConnectEvents()
    {
        player.ConnectEvent<UIShowControlHint>(OnShowControlHint);
        player.ConnectEvent<ShowPlayerEnergySelectPanel>(OnChooseChip);
        player.ConnectEvent<UIStartChioceWeapon>(OnChooseWeapon);
    }

    protected override void Update()
    {
        if (player == null)
        {
            return;
        }

        // In a fight a click there is a blow at what stands behind. A finger means what it presses.
        GameObject.GetOrAddComponent<UIGroup>().Hits = Hands.Touch || GameLogic.GameManager.Instance.GetLocalPlayer()?.Scene is not { monsters.Count: > 0 };
        var attr = player.Attr;
        hpBar?.UpdateBar(attr.Hp, attr.ClampMaxHp);
        vitalityBar?.UpdateBar(attr.Vitality, attr.ClampMaxVitality);
        coin?.UpdateValue(attr.Coins, true);
        energy?.UpdateValue(attr.Energy, true);
        if (shieldBar != null)
        {
            shieldBar.GameObject.SetActive(attr.ClampMaxShield > 0);
            shieldBar.UpdateBar(attr.Shield, attr.ClampMaxShield);
        }

        if (countDown == null)
        {
            return;
        }

        var left = ChoiceProcessManager.Instance.GetLeftTime(player);
        if (left <= 0)
        {
            GameObject.SetActive(false);
        }
        else
        {
            countDown.UpdateTime(left, ChoiceProcessManager.countTimeTotal);
        }
    }

    /// <summary>In the language of this moment.</summary>
    public void ShowWho()
    {
        if (player == null)
        {
            return;
        }

        var (hero, data) = (player.Data.heroIndex, GameLogic.GameManager.Instance.allPrePlayerData[player.PlayerIndex]);
        var isSeat = GameLogic.GameManager.Instance.IsLocalMultiPlay;
        if (playerName != null)
        {
            playerName.Text = isSeat ? $"{player.PlayerIndex + 1}P" : NameOf(player.PlayerIndex);
            playerName.Color = isSeat ? projectColor : playerName.Color;
        }

        if (level != null)
        {
            // The agent's, as it stands beside his face.
            var heroLevel = data.startBattleData?.heroLevel ?? 0;
            level.GameObject.SetActive(heroLevel > 0);
            level.Text = Texts.Format("UI_Level", heroLevel);
        }

        if (playerAvatar != null)
        {
            playerAvatar.Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[hero]);
        }

        if (ghostAvatar != null)
        {
            ghostAvatar.Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[hero]);
        }
    }

    /// <summary>Whoever has no name of his own goes by his agent's.</summary>
    public static string NameOf(int slot) => GameLogic.GameManager.Instance.allPrePlayerData[slot] is { playerName: { Length: > 0 } own }
        ? own : Localization.Get(GameLogic.GameManager.Instance.allPlayers[slot].Data.name);

    /// <summary>What he has by now was counted long ago.</summary>
    public void ForgetGains()
    {
        if (player != null)
        {
            coin?.BeginWith(player.Attr.Coins);
            energy?.BeginWith(player.Attr.Energy);
        }
    }

    /// <summary>Where several play, the panel and the ring below the hero have the same colour.</summary>
    private void ShowColor()
    {
        var displays = GameManager.Instance.playerDisplays;
        var isShared = displays.Count > 1;
        if (isShared && displays.TryGetValue(player.PlayerIndex, out var display))
        {
            display.SetProjectColor(projectColor);
        }

        if (projectColorImage != null)
        {
            projectColorImage.GameObject.SetActive(isShared);
            projectColorImage.Color = projectColor;
        }
    }

    private void OnShowControlHint(UIShowControlHint e)
    {
        if (e.unit is AwardTrigger)
        {
            GameObject.SetActive(true);
        }
    }

    private void OnChooseChip(ShowPlayerEnergySelectPanel e) => GameObject.SetActive(true);

    private void OnChooseWeapon(UIStartChioceWeapon e) => GameObject.SetActive(true);
}

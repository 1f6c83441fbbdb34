/*
 * Lets a player change heroes at a figure in the hall. Awake adds the trigger collider, registers
 * the figure by hero index and loads the player data of its hero. Interacted hands that data to
 * the profile, so it relies on Awake having run.
 */
using CustomEvents;

namespace GameLogic;

public class PrefabDataHero : InteractablePrefabData
{
    public int heroIndex;
    public string animationName;
    public Collider2DData triggerData;
}

/// <summary>A hero's figure in the hall: who walks up to it can become that hero.</summary>
public class Hero : InteractableDungeonUnit<PrefabDataHero>
{
    public LSCollider2D TriggerBox { get; private set; }

    public PrefabDataPlayer PlayerData { get; private set; }

    public static PrefabDataPlayer GetHeroDataByIndex(int index) => PrefabDataPlayer.GetPlayerData(index);

    public override void Awake()
    {
        base.Awake();
        TriggerBox = AddCollider(Data.triggerData, null);
        // Add throws on a key that is already there, so two registered figures cannot share a hero
        // index.
        GameManager.Instance.allHeros.Add(Data.heroIndex, this);
        // The figure of the hero that the first player has selected gets its trigger switched off.
        if (GameManager.Instance.allPrePlayerData[0].selectedHeroIndex == Data.heroIndex && TriggerBox != null)
        {
            TriggerBox.Body.Enabled = false;
        }

        PlayerData = GetHeroDataByIndex(Data.heroIndex);
    }

    public override void Interacted(Player player) => Services.Profile.ChangeHero(player, PlayerData, Data.heroIndex);

    public override void ShowTip(Player player, bool show)
    {
        InvokeEvent(new StateChanged { state = Services.Profile.IsHeroUnlocked(Data.heroIndex) ? 1 : 0 });
        InvokeEvent(new UIShowTips { show = show, player = player });
    }
}

public partial class GameManager
{
    /// <summary>The figures in the hall by hero index.</summary>
    public Dictionary<int, Hero> allHeros { get; } = [];
}

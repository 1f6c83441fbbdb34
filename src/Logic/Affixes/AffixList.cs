namespace GameLogic;

/// <summary>Something with a state that a checkpoint keeps.</summary>
public interface ISaveable<T>
{
    T Save();

    void RestoreAfterStart(T record);
}

/// <summary>The affixes of one carrier: a weapon, a chip, a buff, a mod, a talent, an artifact, a brand.</summary>
public sealed class AffixList
{
    private readonly List<Affix> affixes = [];

    public int Count => affixes.Count;

    public Affix this[int index] => affixes[index];

    /// <summary>Creates and starts affixes behind those that are there.</summary>
    /// <param name="saved">The carrier's saved states; each new affix takes the one of its place.</param>
    /// <param name="randomIndex">Place of the random weapon affix that they belong to.</param>
    /// <param name="card">The chip that carries them.</param>
    public void Start(AffixData[] configs, Player owner, List<AffixSaveData> saved = null, int randomIndex = Affix.NotRandom, UpgradeCard card = null)
    {
        foreach (var config in configs ?? [])
        {
            if (config.CreateEntity(owner) is not { } affix)
            {
                continue;
            }

            affix.RandomWeaponAffixIndex = randomIndex;
            foreach (var effect in affix.Effects)
            {
                effect.OwnerUpgradeCard = card;
            }

            if (saved != null && affixes.Count < saved.Count)
            {
                affix.RestoreBeforeStart(saved[affixes.Count]);
            }

            affix.OnStart();
            affixes.Add(affix);
        }
    }

    public void OnEnterScene(Scene oldScene, Scene newScene)
    {
        foreach (var affix in affixes)
        {
            foreach (var effect in affix.Effects)
            {
                effect.OnEnterScene(oldScene, newScene);
            }
        }
    }

    public void Enable()
    {
        foreach (var affix in affixes)
        {
            affix.OnStart();
        }
    }

    /// <summary>They stay in the list and can be enabled again.</summary>
    public void Disable()
    {
        for (var i = affixes.Count - 1; i >= 0; i--)
        {
            affixes[i].OnRemove();
        }
    }

    public void Clear() => Remove(static _ => true);

    /// <summary>Ends the chosen ones, last to first.</summary>
    public void Remove(Predicate<Affix> which)
    {
        for (var i = affixes.Count - 1; i >= 0; i--)
        {
            if (which(affixes[i]))
            {
                var affix = affixes[i];
                affixes.RemoveAt(i);
                affix.OnRemove();
            }
        }
    }

    public List<AffixSaveData> Save() => affixes.ConvertAll(static affix => affix.Save());

    public void RestoreAfterStart(List<AffixSaveData> records)
    {
        for (var i = 0; records != null && i < affixes.Count && i < records.Count; i++)
        {
            affixes[i].RestoreAfterStart(records[i]);
        }
    }
}

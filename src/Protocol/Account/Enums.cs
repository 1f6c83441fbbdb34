/*
 * Fixes the numbers for bag change flags, task states, artifact upgrades and gacha kinds.
 */
using System;

namespace purchase;

/// <summary>Which collections an <see cref="AllItemValue"/> brings.</summary>
[Flags]
public enum AllItemValueChangeType
{
    /// <summary>
    /// No bit set; the others own one bit each, so Item | Mod is 5.
    /// </summary>
    Default = 0,
    Item = 1,
    VoidArtifact = 2,
    Mod = 4,
    AssetLevel = 8,
    HeroUnlock = 16,
    NewUnlockTip = 32,
    Activitys = 64,
}

public enum TaskStatus
{
    InProgress = 0,
    Completed = 1,
    Received = 2,
}

public enum UpgradeVoidArtifactType
{
    Normal = 0,
    Ascend = 1,
    Awake = 2,
}

public enum GachaCountType
{
    Normal = 0,
    AdFodder = 1,
}

namespace GameLogic;

// Unlocks for which it is enough that a thing happens once.

public abstract class UnlockAtOnce<T>(UnlockSlot slot) : UnlockCondition<T>(slot) where T : UnlockConditionData
{
    protected override bool IsMet(Happening e) => true;
}

public sealed class OnBombBossDeadData : UnlockConditionData;

/// <summary>A bomb killed a boss.</summary>
public sealed class OnBombBossDead() : UnlockAtOnce<OnBombBossDeadData>(UnlockSlot.onBombBossDead);

public sealed class DeadByPoisonData : UnlockConditionData;

/// <summary>Poison killed the player.</summary>
public sealed class DeadByPoison() : UnlockAtOnce<DeadByPoisonData>(UnlockSlot.deadByPoison);

public sealed class DeadByEvilHeartHornData : UnlockConditionData;

/// <summary>The horned heart killed the player.</summary>
public sealed class DeadByEvilHeartHorn() : UnlockAtOnce<DeadByEvilHeartHornData>(UnlockSlot.deadByEvilHeartHorn);

public sealed class DeadWithFreezonData : UnlockConditionData;

/// <summary>The player died frozen.</summary>
public sealed class DeadWithFreezon() : UnlockAtOnce<DeadWithFreezonData>(UnlockSlot.deadWithFreezon);

public sealed class DeadByTigerMachineData : UnlockConditionData;

/// <summary>The game of chance killed the player.</summary>
public sealed class DeadByTigerMachine() : UnlockAtOnce<DeadByTigerMachineData>(UnlockSlot.onDeadByTigerMachine);

public sealed class ReliveData : UnlockConditionData;

/// <summary>The player came back to life.</summary>
public sealed class Relive() : UnlockAtOnce<ReliveData>(UnlockSlot.onRelive);

public sealed class OnPlayWithDeveloperData : UnlockConditionData;

/// <summary>The player met one of the game's makers.</summary>
public sealed class OnPlayWithDeveloper() : UnlockAtOnce<OnPlayWithDeveloperData>(UnlockSlot.onPlayerWithDeveloper);

public sealed class MeetBadLuckVendorData : UnlockConditionData
{
    /// <summary>Whom he waits for in the hall does not meet him again.</summary>
    public override bool ShouldCheckUnlockOnGameStart(IUnlockRecord record) => Services.Profile.HasMetBartender;
}

/// <summary>The unlucky vendor was met; the account remembers it.</summary>
public sealed class MeetBadLuckVendor() : UnlockAtOnce<MeetBadLuckVendorData>(UnlockSlot.onMeetBadLuckVendor)
{
    protected override void UnlockEvent()
    {
        Record.OnMeetBadLuckVendor();
        base.UnlockEvent();
    }
}

namespace GameLogic;

// Unlocks for which it is enough that a thing happens once.

public abstract class UnlockAtOnce(UnlockSlot slot) : UnlockCondition<UnlockConditionData>(slot)
{
    protected override bool IsMet(Happening e) => true;
}

[DataFor(typeof(OnBombBossDead))]
public sealed class OnBombBossDeadData : UnlockConditionData;

/// <summary>A bomb killed a boss.</summary>
public sealed class OnBombBossDead() : UnlockAtOnce(UnlockSlot.onBombBossDead);

[DataFor(typeof(DeadByPoison))]
public sealed class DeadByPoisonData : UnlockConditionData;

/// <summary>Poison killed the player.</summary>
public sealed class DeadByPoison() : UnlockAtOnce(UnlockSlot.deadByPoison);

[DataFor(typeof(DeadByEvilHeartHorn))]
public sealed class DeadByEvilHeartHornData : UnlockConditionData;

/// <summary>The horned heart killed the player.</summary>
public sealed class DeadByEvilHeartHorn() : UnlockAtOnce(UnlockSlot.deadByEvilHeartHorn);

[DataFor(typeof(DeadWithFreezon))]
public sealed class DeadWithFreezonData : UnlockConditionData;

/// <summary>The player died frozen.</summary>
public sealed class DeadWithFreezon() : UnlockAtOnce(UnlockSlot.deadWithFreezon);

[DataFor(typeof(DeadByTigerMachine))]
public sealed class DeadByTigerMachineData : UnlockConditionData;

/// <summary>The game of chance killed the player.</summary>
public sealed class DeadByTigerMachine() : UnlockAtOnce(UnlockSlot.onDeadByTigerMachine);

[DataFor(typeof(Relive))]
public sealed class ReliveData : UnlockConditionData;

/// <summary>The player came back to life.</summary>
public sealed class Relive() : UnlockAtOnce(UnlockSlot.onRelive);

[DataFor(typeof(OnPlayWithDeveloper))]
public sealed class OnPlayWithDeveloperData : UnlockConditionData;

/// <summary>The player met one of the game's makers.</summary>
public sealed class OnPlayWithDeveloper() : UnlockAtOnce(UnlockSlot.onPlayerWithDeveloper);

[DataFor(typeof(MeetBadLuckVendor))]
public sealed class MeetBadLuckVendorData : UnlockConditionData;

/// <summary>The unlucky vendor was met; the account remembers it.</summary>
public sealed class MeetBadLuckVendor() : UnlockAtOnce(UnlockSlot.onMeetBadLuckVendor)
{
    protected override void UnlockEvent()
    {
        Record.OnMeetBadLuckVendor();
        base.UnlockEvent();
    }
}

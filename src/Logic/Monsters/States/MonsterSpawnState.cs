/*
 * Keeps the monster invincible and marked as spawning while its action plays; OnExit takes both
 * back, so they end with the state whether the action finished or was cut off.
 */
namespace GameLogic;

public class MonsterSpawnStateData : MonsterStateData
{
    [ActionRef] public string actionData;
}

/// <summary>The monster appears; nothing can hurt it yet.</summary>
public class MonsterSpawnState : MonsterState<MonsterSpawnStateData>
{
    private const string key = "spawn";

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.IsInSpawnState = true;
        Owner.invincible.SetValue(key, true);
        PlayOnce(ConfigData.actionData, Finish);
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue(key, false);
        Owner.IsInSpawnState = false;
        base.OnExit();
    }
}

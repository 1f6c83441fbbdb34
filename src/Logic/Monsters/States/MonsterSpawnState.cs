namespace GameLogic;

[DataFor(typeof(MonsterSpawnState))]
public class MonsterSpawnStateData : MonsterStateData
{
    [ActionRef] public string actionData;

    public override void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad)
    {
        base.GetPreLoadAssetsOriginPath(preLoad);
        preLoad.PreLoadAction(actionData);
    }
}

/// <summary>The monster appears; nothing can hurt it yet.</summary>
public class MonsterSpawnState : MonsterState
{
    private const string key = "spawn";

    public new MonsterSpawnStateData ConfigData => (MonsterSpawnStateData)base.ConfigData;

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

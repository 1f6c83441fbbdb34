using System.Globalization;

namespace GameLogic;

public class DeBuffCrowdControlData : SimpleBuffData;

/// <summary>The owner's shield does not grow again.</summary>
public class DeBuffCrowdControl : SimpleBuff<DeBuffCrowdControlData>
{
    private string Key => "crowd_control_" + ConfigData.DataId.ToString(CultureInfo.InvariantCulture);

    public override void OnStart()
    {
        base.OnStart();
        Owner.disableShieldRecover.SetValue(Key, true);
    }

    public override void OnRemove()
    {
        Owner.disableShieldRecover.SetValue(Key, false);
        base.OnRemove();
    }
}

public class DeBuffForbidHealData : SimpleBuffData;

/// <summary>Nothing heals the owner.</summary>
public class DeBuffForbidHeal : SimpleBuff<DeBuffForbidHealData>
{
    private const string key = "debuff_forbid_heal";

    public override void OnStart()
    {
        base.OnStart();
        Owner.disableHpRecover.SetValue(key, true);
    }

    public override void OnRemove()
    {
        Owner.disableHpRecover.SetValue(key, IsHeldByAnother);
        base.OnRemove();
    }
}

namespace CustomEvents;

/// <summary>One piece of energy has flown to its counter.</summary>
public struct AddOneEnergy;

/// <summary>The last piece of a batch has.</summary>
public struct LastEnergyArrived;

/// <summary>A choice of rewards was touched.</summary>
public struct ChangeSellDataIndex
{
    public int index;
    public bool show;
    public GameLogic.ActorAttribute attr;
}

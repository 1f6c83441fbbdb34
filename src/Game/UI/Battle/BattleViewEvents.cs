namespace CustomEvents;

/// <summary>One piece of energy has flown to its counter.</summary>
public struct AddOneEnergy;

/// <summary>The last piece of a batch has.</summary>
public struct LastEnergyArrived;

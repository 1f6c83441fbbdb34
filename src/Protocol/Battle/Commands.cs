namespace pto;

/// <summary>Anything that travels on a connection.</summary>
public interface NetCommand;

/// <summary>A message of the battle server.</summary>
public interface ICommand : NetCommand;

/// <summary>A message between client and battle server.</summary>
public interface BattleCmd : ICommand;

/// <summary>A command that every client runs in the same logic frame.</summary>
public interface FrameSycCommand : BattleCmd;

/// <summary>A message for finding others to play with.</summary>
public interface LogicCmd : ICommand;

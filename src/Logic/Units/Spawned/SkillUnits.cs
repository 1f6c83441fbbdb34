namespace GameLogic;

/// <summary>One end of the pair of portals that a hero opens.</summary>
public abstract partial class DUPlayerSkillPortal : DynamicUnit;

/// <summary>The likeness that a hero leaves behind.</summary>
public abstract partial class DUPlayerSkillPhantasm : DynamicUnit;

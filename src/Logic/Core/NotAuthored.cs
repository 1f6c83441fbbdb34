namespace GameLogic;

/// <summary>A public field that belongs to the run and never stands in the content.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotAuthoredAttribute : Attribute;

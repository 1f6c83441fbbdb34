namespace GameLogic;

/// <summary>The field holds ids of another database; the content compiler refuses ids that it lacks. 0 means none.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RefAttribute(Type database) : Attribute
{
    public Type database = database;
}

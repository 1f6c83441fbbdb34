namespace GameLogic;

/// <summary>
/// The field holds ids of another database or table, texts of the localisation table or paths of unit templates; the
/// content compiler refuses those that are not there. 0 and nothing mean none.
/// </summary>
/// <param name="database">A database, the row class of a table, or <see cref="PrefabDataManager"/> for template paths.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RefAttribute(Type database) : Attribute
{
    public Type database = database;
}

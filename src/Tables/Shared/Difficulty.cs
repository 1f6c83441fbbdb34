namespace Brindlex.Table;

/// <summary>Battles a row serves. Any value but the first is compared with the battle's own difficulty number, whatever the names say.</summary>
public enum Difficulty
{
    DifficultAll = 0,
    DifficultNormal = 1,
    DifficultHard = 2,
    DifficultOC = 3,
}

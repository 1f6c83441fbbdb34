using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Common;
using GameLogic;
using Lockstead;

namespace Gravenmoor.Headless;

/// <summary>
/// Lets a hero stand still at each free place of each room, before each king and each kind of wave, and names where nobody hits him,
/// where he hits nobody, and fights that hang. What is meant to be so stands in place-reasons.txt.
/// </summary>
/// <param name="only">Ids of kings, or parts of the names of rooms.</param>
/// <param name="weapon">In his hand everywhere; 0 for a gun, a sword and a mortar by turns.</param>
internal sealed class Places(IReadOnlyCollection<string> kinds, string[] only, GameDifficulty difficulty, int weapon, uint seed, int jobs)
{
    /// <summary>Fights after which it tells what it has found.</summary>
    private const int some = 200;

    [Ref(typeof(AssetDatabase))] private static readonly int[] weapons = [101, 111, 161];

    private readonly Reasons reasons = new("place-reasons.txt");

    public static IReadOnlyCollection<string> Kinds { get; } = ["kings", "rooms"];

    /// <summary>True when whoever can be reached can be hit, both ways.</summary>
    public bool Print()
    {
        ContentDatabases.LoadContent();
        var fights = kinds.SelectMany(kind => kind == "kings" ? AgainstKings() : AgainstWaves()).ToArray().MustBeSome(only, string.Join(" or ", kinds));
        var found = new int[Enum.GetValues<StandFault>().Length];
        foreach (var (fight, stand) in fights.Chunk(some).SelectMany(part => part.AsParallel().AsOrdered().WithDegreeOfParallelism(jobs).Select(static fight => (fight, fight.Play()))))
        {
            if (stand.Fault != StandFault.None && !reasons.Excuse(stand.Who, stand.Fault.ToString().ToLowerInvariant()))
            {
                found[(int)stand.Fault]++;
                Console.WriteLine($"{fight.Name} at {fight.Place}: {stand.Fault.ToString().ToUpperInvariant()}, {stand.Who} at {stand.Doing}");
            }
        }

        Console.WriteLine($"{fights.Length} fights: {found[(int)StandFault.Safe]} places are safe, {found[(int)StandFault.Deaf]} deaf, {found[(int)StandFault.Hangs]} fights hang");
        return found.Sum() == 0;
    }

    private IEnumerable<Fight> AgainstKings() => MonsterDatabase.Instance.objects.Values.Where(row => row.IsKing && IsWanted(row.DataId.ToString(), static (id, wanted) => id == wanted)).ToArray().SelectMany(king =>
    {
        var room = StrikeTrial.HomeOf(king);
        return StandingTrial.Explore(room, difficulty).Places.Select((place, i) =>
            new Fight($"{king.DataId} {king.identifyName}, weapon {WeaponAt(i)},", place, () => StandingTrial.Against(king, room, difficulty, place, WeaponAt(i), seed + (uint)i)));
    });

    private IEnumerable<Fight> AgainstWaves() => RoomNames().Where(room => IsWanted(room, static (name, wanted) => name.Contains(wanted, StringComparison.Ordinal))).SelectMany(room =>
    {
        var (places, waves) = StandingTrial.Explore(room, difficulty);
        return places.Where(_ => waves.Count > 0).Select((place, i) =>
            new Fight($"{room}, waves {waves[i % waves.Count]}, weapon {WeaponAt(i)},", place, () => StandingTrial.Against(waves[i % waves.Count], room, difficulty, place, WeaponAt(i), seed + (uint)i)));
    });

    private static IEnumerable<string> RoomNames() => Directory.EnumerateFiles(Path.Combine(((FolderResources)Resources.Source).Root, "BuildScenesData"), "*_Challenge.*")
        .Select(static file => Path.GetFileNameWithoutExtension(file)[RoomFlowCommon.ScenePrefix.Length..]).Order(StringComparer.Ordinal);

    private bool IsWanted(string name, Func<string, string, bool> matches) => only.Length == 0 || Array.Exists(only, wanted => matches(name, wanted));

    private int WeaponAt(int place) => weapon > 0 ? weapon : weapons[place % weapons.Length];

    private sealed record Fight(string Name, LSVector2 Place, Func<Stand> Play);
}

using System;
using System.Collections.Generic;
using System.Text.Json;

namespace Gravenmoor.Servers;

/// <summary>How long may be what anybody brings or leaves, whatever he asks. How much he may ask is up to his <see cref="Budget"/>; how much of a thing the game allows stands with the thing.</summary>
internal static class Limits
{
    // Connections

    /// <summary>Push streams of one player.</summary>
    public const int MostStreams = 4;

    /// <summary>Until a call has told what it is, and until the next one on its connection.</summary>
    public static readonly TimeSpan LongestHead = TimeSpan.FromSeconds(10);

    // Calls in a time

    /// <summary>Bytes of commands that a player may send into a battle at once, and with each frame. Together they stay below what a game takes as one frame, and below what is kept of a battle.</summary>
    public const int MostCommandBytes = 96 << 10;
    public const int CommandBytesAFrame = 128;

    // Bodies, in bytes

    public const int LongestLogin = 64 << 10;
    public const int LongestReport = 5 << 20;
    public const int LongestBattleCall = 4 << 10;

    /// <summary>To the logic server, before the login and after it. The longest are a player's settings.</summary>
    public const int LongestRequestOfStranger = 8 << 10;
    public const int LongestRequest = 200 << 10;

    /// <summary>To the platform services.</summary>
    public const int LongestServiceCall = 1 << 20;

    // Texts, in letters

    /// <summary>Of numbers and names by which something is found.</summary>
    public const int LongestName = 64;
    public const int LongestText = 4096;

    /// <summary>What a player keeps under one heading: the values of a room, what he notes of a friend.</summary>
    public const int MostKept = 64 << 10;

    /// <summary>Bytes of a record of the platform services.</summary>
    public const int LongestRecord = 1 << 20;

    private const int usualCall = 16 << 10;

    /// <summary>Calls that may be longer, and whose texts may be as long as themselves.</summary>
    private static readonly Dictionary<string, int> longCalls = new()
    {
        ["AvatarService.UploadAvatar"] = 520 << 10,
        ["KVStoreService.SetValue"] = 80 << 10,
        ["KVStoreService.SetValues"] = 600 << 10,
        ["MatchmakerService.SetMetadata"] = 256 << 10,
        ["MomentsService.AddMoment"] = 64 << 10,
    };

    // Waiting to be read, in letters

    /// <summary>For one game: who does not read loses its connection, or what is oldest.</summary>
    public const int MostUnread = 1 << 20;

    /// <summary>A player's call to the platform services.</summary>
    public static int LongestCall(string call) => longCalls.GetValueOrDefault(call, usualCall);

    /// <summary>A call to the platform services brings too much, or a text that is too long.</summary>
    public static bool IsTooLong(string call, string body)
    {
        if (body.Length > LongestCall(call))
        {
            return true;
        }

        if (longCalls.ContainsKey(call) || body.Length <= LongestText)
        {
            return false;
        }

        using var read = JsonDocument.Parse(body);
        try
        {
            return HasLongText(read.RootElement);
        }
        catch (InvalidOperationException e)
        {
            throw new JsonException("half a letter", e);
        }
    }

    private static bool HasLongText(JsonElement value)
    {
        switch (value.ValueKind)
        {
            case JsonValueKind.String:
                return value.GetString().Length > LongestText;
            case JsonValueKind.Array:
                foreach (var item in value.EnumerateArray())
                {
                    if (HasLongText(item))
                    {
                        return true;
                    }
                }

                return false;
            case JsonValueKind.Object:
                foreach (var entry in value.EnumerateObject())
                {
                    if (entry.Name.Length > LongestText || HasLongText(entry.Value))
                    {
                        return true;
                    }
                }

                return false;
            default:
                return false;
        }
    }
}

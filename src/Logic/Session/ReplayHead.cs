/*
 * Turns the settings of a recorded battle into bytes and back. The bytes carry no field names, so
 * ToBytes and TryRead have to keep the same order, and a change in one needs the same change in
 * the other. Variable parts go through WriteBytes and ReadBytes, which put a length in front. The
 * developer switches come last and may be missing, which TryRead notices by the bytes that are
 * left.
 */
using System.IO;
using System.Text;
using pto;

namespace GameLogic;

/// <summary>
/// Everything but the frames that a battle's record needs. Numbers are little-endian; a text is its byte count and its
/// bytes in UTF-8.
/// </summary>
public class ReplayHead
{
    public string GameVersion { get; set; }
    public uint Seed { get; set; }
    public BattleMode BattleMode { get; set; }
    public GameManager.GameMode GameMode { get; set; }
    public uint CurrentPlayerIndex { get; set; }

    /// <summary>The battle started after this frame.</summary>
    public uint FirstFrame { get; set; }

    public LogicChaseCheckPoint CheckPoint { get; set; }
    public int WeaponIdCache { get; set; } = -1;
    public string SupplyCache { get; set; } = "";

    /// <summary>Those of the host, told when one is set.</summary>
    public DeveloperSwitches Developer { get; set; } = new();

    /// <summary>Nothing for a player whose record comes with the frames.</summary>
    public CStartBattleData[] StartData { get; set; }

    public byte[] ToBytes()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        WriteText(writer, GameVersion);
        writer.Write(Seed);
        writer.Write((int)BattleMode);
        writer.Write((int)GameMode);
        // StartData must be set by now, with null for a player without a record. The count is
        // written here, well ahead of the records themselves.
        writer.Write(StartData.Length);
        writer.Write(CurrentPlayerIndex);
        writer.Write(FirstFrame);
        // No check point is written as length 0, which TryRead turns back into null.
        WriteBytes(writer, CheckPoint == null ? [] : ContentSerializer.Write(CheckPoint));
        writer.Write(WeaponIdCache);
        WriteText(writer, SupplyCache);
        // A missing record still takes its four length bytes, so the ones after it stay with their
        // slots.
        foreach (var data in StartData)
        {
            WriteBytes(writer, data == null ? [] : CStartBattleData.SerializeToBytes(data));
        }

        // Default switches add no bytes, and the head then ends with the last start record.
        if (Developer != new DeveloperSwitches())
        {
            writer.Write(Developer.GodMode);
            writer.Write(Developer.IsDeveloperBattle);
            WriteText(writer, Developer.Room);
            writer.Write(Developer.LayoutTimes);
            writer.Write(Developer.LayoutSeed);
        }

        return stream.ToArray();
    }

    /// <summary>False for anything that is no head: counts and lengths come from a file and are checked.</summary>
    public static bool TryRead(byte[] bytes, out ReplayHead head)
    {
        // Set again only at the very end, so a failed read never hands out a half-filled head.
        head = null;
        if (bytes == null)
        {
            return false;
        }

        try
        {
            using var reader = new BinaryReader(new MemoryStream(bytes));
            // The initializers run from top to bottom, so their order is the order of the bytes.
            var read = new ReplayHead
            {
                GameVersion = Encoding.UTF8.GetString(ReadBytes(reader)),
                Seed = reader.ReadUInt32(),
                BattleMode = (BattleMode)reader.ReadInt32(),
                GameMode = (GameManager.GameMode)reader.ReadInt32(),
            };
            var players = reader.ReadInt32();
            read.CurrentPlayerIndex = reader.ReadUInt32();
            read.FirstFrame = reader.ReadUInt32();
            var checkPoint = ReadBytes(reader);
            read.CheckPoint = checkPoint.Length == 0 ? null : ContentSerializer.Read<LogicChaseCheckPoint>(checkPoint, "replay");
            read.WeaponIdCache = reader.ReadInt32();
            read.SupplyCache = Encoding.UTF8.GetString(ReadBytes(reader));
            // Checked before the array is made, so its size stays within the player limit. With 2
            // players, only 0 and 1 pass as CurrentPlayerIndex.
            if (players is < 1 or > GameManager.MAX_PLAYER_COUNT || read.CurrentPlayerIndex >= players)
            {
                return false;
            }

            read.StartData = new CStartBattleData[players];
            for (var i = 0; i < players; i++)
            {
                read.StartData[i] = ReadBytes(reader) is { Length: > 0 } data ? CStartBattleData.Deserialize(data) : null;
            }

            // From here on each piece is read only if bytes are left; a head that ends earlier
            // keeps the defaults for the rest.
            if (reader.BaseStream.Position < bytes.Length)
            {
                read.Developer = new DeveloperSwitches(reader.ReadBoolean(), reader.ReadBoolean());
            }

            // An empty room is read past as well, so the layout numbers are found behind it, and
            // Room keeps its default.
            if (reader.BaseStream.Position < bytes.Length && Encoding.UTF8.GetString(ReadBytes(reader)) is { Length: > 0 } room)
            {
                read.Developer = read.Developer with { Room = room };
            }

            if (reader.BaseStream.Position < bytes.Length)
            {
                read.Developer = read.Developer with { LayoutTimes = reader.ReadInt32(), LayoutSeed = reader.ReadInt32() };
            }

            head = read;
            return true;
        }
        catch (Exception e) when (e is IOException or System.Text.Json.JsonException or Brindlex.Table.WireFormatException)
        {
            // EndOfStreamException is an IOException, so bytes that end too soon come out here as
            // false.
            return false;
        }
    }

    /// <summary>
    /// Null is written like an empty text and comes back as one.
    /// </summary>
    private static void WriteText(BinaryWriter writer, string text) => WriteBytes(writer, Encoding.UTF8.GetBytes(text ?? ""));

    private static void WriteBytes(BinaryWriter writer, byte[] bytes)
    {
        writer.Write(bytes.Length);
        writer.Write(bytes);
    }

    private static byte[] ReadBytes(BinaryReader reader)
    {
        var length = reader.ReadInt32();
        // BinaryReader.ReadBytes returns a shorter array at the end of the stream instead of
        // failing, so the length is held against what is left: 10 with 6 bytes remaining throws.
        if (length < 0 || length > reader.BaseStream.Length - reader.BaseStream.Position)
        {
            throw new EndOfStreamException();
        }

        return reader.ReadBytes(length);
    }
}

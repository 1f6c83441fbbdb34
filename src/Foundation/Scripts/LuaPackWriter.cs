/*
 * Lays out the records in the order a reader needs: header, library and root object, the array of
 * references, the script objects, then their contents, then the end mark. Objects point to each
 * other by id, so the ids worked out in Write and WriteArray must agree. The root is 1, the
 * library 2, the array 3, and each script takes three ids from 4 on.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;

namespace Common;

/// <summary>Writes the scripts as one object in the binary remoting format, of which the platform only brings a reader.</summary>
internal static class LuaPackWriter
{
    /// <summary>
    /// Ids are ints and take four bytes, while the kinds below are bytes and take one. BinaryWriter
    /// picks the width by type, so changing a constant's type breaks the layout.
    /// </summary>
    private const int Library = 2;
    private const int Scripts = 3;

    // Kinds of records.
    private const byte ClassWithId = 1;
    private const byte ClassWithMembersAndTypes = 5;
    private const byte BinaryObjectString = 6;
    private const byte BinaryArray = 7;
    private const byte MemberReference = 9;
    private const byte MessageEnd = 11;
    private const byte BinaryLibrary = 12;
    private const byte ArraySinglePrimitive = 15;

    // Kinds of members.
    private const byte Text = 1;
    private const byte Class = 4;
    private const byte PrimitiveArray = 7;
    private const byte Byte = 2;

    public static void Write(Stream to, Dictionary<string, byte[]> scripts)
    {
        // The stream stays open for the caller.
        using var writer = new BinaryWriter(to, Encoding.UTF8, true);
        WriteHead(writer);
        // A fixed array, so that both loops below go through the scripts in the same order and the
        // ids match.
        var files = scripts.ToArray();

        // The objects follow the array that names them: a script, its path and its content.
        var first = Scripts + 1;
        WriteArray(writer, files.Length, first);
        for (var i = 0; i < files.Length; i++)
        {
            // The script's own id; its path has the next and its content the one after. The second
            // script has 7, 8 and 9.
            var id = first + i * 3;
            // Only the first script describes its class. The others name the first one's id and
            // take the description from there.
            if (i == 0)
            {
                writer.Write(ClassWithMembersAndTypes);
                writer.Write(id);
                WriteNames(writer, "LuaParam", "path", "data");
                // The kinds of both members come first, then the element type that the array
                // needs; text needs no such addition.
                writer.Write([Text, PrimitiveArray, Byte]);
                writer.Write(Library);
            }
            else
            {
                writer.Write(ClassWithId);
                writer.Write(id);
                writer.Write(first);
            }

            writer.Write(BinaryObjectString);
            writer.Write(id + 1);
            writer.Write(files[i].Key);
            // The path stands here in full, but the content is only referred to and follows in the
            // next loop.
            writer.Write(MemberReference);
            writer.Write(id + 2);
        }

        for (var i = 0; i < files.Length; i++)
        {
            writer.Write(ArraySinglePrimitive);
            // Must equal the id referred to above: 6 for the first script, 9 for the second.
            writer.Write(first + i * 3 + 2);
            writer.Write(files[i].Value.Length);
            writer.Write(Byte);
            writer.Write(files[i].Value);
        }

        writer.Write(MessageEnd);
    }

    private static void WriteHead(BinaryWriter writer)
    {
        // The stream header: its record kind, the root's id, the header's id, then the major and
        // minor version.
        writer.Write((byte)0);
        writer.Write(1);
        writer.Write(-1);
        writer.Write(1);
        writer.Write(0);
        writer.Write(BinaryLibrary);
        writer.Write(Library);
        writer.Write("Gravenmoor");
        writer.Write(ClassWithMembersAndTypes);
        writer.Write(1);
        WriteNames(writer, nameof(LuaScriptsManager), "mData");
        writer.Write(Class);
        writer.Write("LuaParam[]");
        // Written twice on purpose: first as part of the member's type, then as the library of the
        // root class itself.
        writer.Write(Library);
        writer.Write(Library);
        writer.Write(MemberReference);
        writer.Write(Scripts);
    }

    private static void WriteArray(BinaryWriter writer, int length, int first)
    {
        writer.Write(BinaryArray);
        writer.Write(Scripts);
        // A plain array of one dimension: the zero is its shape, the one its rank.
        writer.Write((byte)0);
        writer.Write(1);
        writer.Write(length);
        writer.Write(Class);
        writer.Write("LuaParam");
        writer.Write(Library);
        for (var i = 0; i < length; i++)
        {
            writer.Write(MemberReference);
            // Steps of three skip the ids of path and content: 4, 7, 10.
            writer.Write(first + i * 3);
        }
    }

    private static void WriteNames(BinaryWriter writer, string type, params string[] members)
    {
        // BinaryWriter puts the byte length before each string, as the format expects.
        writer.Write(type);
        writer.Write(members.Length);
        foreach (var member in members)
        {
            writer.Write(member);
        }
    }
}

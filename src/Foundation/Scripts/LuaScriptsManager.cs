using System;
using System.Collections.Generic;
using System.Formats.Nrbf;
using System.IO;
using System.IO.Compression;

namespace Common;

/// <summary>All scripts of the game by path, in one packed file. Their contents are signed.</summary>
public sealed class LuaScriptsManager : XSingleton<LuaScriptsManager>
{
    public const string PackName = "luaCodes";

    /// <summary>The public half of the key that the scripts are signed with.</summary>
    public const string KeyName = "luaKey";

    private readonly Dictionary<string, byte[]> luaDic = new(StringComparer.Ordinal);

    public int Count => luaDic.Count;

    public void Init() => luaDic.Clear();

    /// <summary>A script of the same path gives way.</summary>
    public void AddFile(string path, byte[] data) => luaDic[path.Replace('\\', '/')] = data;

    public byte[]? GetLua(string path)
    {
        if (luaDic.TryGetValue(path, out var data))
        {
            return data;
        }

        Log.Warning(" Cant found Lua @Path : " + path);
        return null;
    }

    /// <summary>The packed file; the scripts are in it, and no longer here.</summary>
    public byte[] SerializeNow()
    {
        Log.Info("序列化成功：" + Count);
        using var pack = new MemoryStream();
        using (var compressed = new GZipStream(pack, CompressionLevel.Optimal, true))
        {
            LuaPackWriter.Write(compressed, luaDic);
        }

        luaDic.Clear();
        return pack.ToArray();
    }

    /// <summary>Takes the scripts of a packed file as the game's. A damaged one leaves it without scripts.</summary>
    public static void DeSerializeNow(byte[]? pack)
    {
        me = new LuaScriptsManager();
        try
        {
            using var records = new MemoryStream();
            using (var compressed = new GZipStream(new MemoryStream(pack ?? []), CompressionMode.Decompress))
            {
                compressed.CopyTo(records);
            }

            records.Position = 0;
            if (NrbfDecoder.DecodeClassRecord(records).GetArrayRecord("mData") is SZArrayRecord<SerializationRecord> scripts)
            {
                foreach (var record in scripts.GetArray())
                {
                    var script = (ClassRecord)record!;
                    me.AddFile(script.GetString("path")!, ((SZArrayRecord<byte>)script.GetArrayRecord("data")!).GetArray());
                }
            }
        }
        catch (Exception e)
        {
            Log.Warning("Ex:" + e.Message);
        }

        if (me.Count == 0)
        {
            Log.Error("not found lua data!");
        }
    }
}

/*
 * Keeps files in a dictionary under their joined path. Saves and reads take effect at once, but
 * their callbacks are queued until Update or Flush, so that callers see the same order of events
 * as with a storage that works in the background.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Common;

namespace GameLogic;

/// <summary>Forgets everything with the program: for tests, and for runs that must not touch the player's progress.</summary>
public sealed class Storage_Memory : IStorage
{
    /// <summary>
    /// Holds the very arrays it was given, so changing one later changes the file.
    /// </summary>
    private readonly Dictionary<string, byte[]> files = [];
    private readonly Queue<Action> reports = [];

    public string path { get; set; } = "";

    public bool HasLostFolder => false;

    public bool CheckSaveComplete => true;

    public bool WaitsForDisk => false;

    public void TakeFolder()
    {
    }

    public void SaveSync(string fileName, byte[] content) => files[Path.Combine(path, fileName)] = content;

    public void SaveInPlace(string fileName, byte[] content) => SaveSync(fileName, content);

    public byte[] ReadSync(string fileName) => files.GetValueOrDefault(Path.Combine(path, fileName));

    public void SaveAsync(string fileName, Func<byte[]> content, Action<SaveFileState> onSaveComplete)
    {
        SaveSync(fileName, content());
        reports.Enqueue(() => onSaveComplete?.Invoke(SaveFileState.OK));
    }

    public void ReadAsync(string fileName, Action<byte[], ReadFileState> onReadComplete)
    {
        // Taken now: a save between this call and the report does not change what is reported.
        var content = ReadSync(fileName);
        reports.Enqueue(() => onReadComplete(content, content == null ? ReadFileState.FileNotExist : ReadFileState.OK));
    }

    public void Delete(string fileName) => files.Remove(Path.Combine(path, fileName));

    public bool CheckFileExists(string fileName) => files.ContainsKey(Path.Combine(path, fileName));

    public void Update()
    {
        // Reports that a callback adds are run in the same call.
        while (reports.TryDequeue(out var report))
        {
            report();
        }
    }

    public void Flush() => Update();
}

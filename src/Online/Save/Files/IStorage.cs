using System;
using Common;

namespace GameLogic;

public enum SaveFileState
{
    Error = 0,
    OK = 1,
}

/// <summary>Keeps files by name. What it does later it reports on the main thread.</summary>
public interface IStorage
{
    /// <summary>The folder of the names; a full path stands for itself.</summary>
    string path { get; set; }

    /// <summary>The player has logged in: the folder is this window's.</summary>
    void TakeFolder();

    /// <summary>He has logged in from another window since. What this one knows is old, and nothing of it is written any more.</summary>
    bool HasLostFolder { get; }

    void SaveSync(string fileName, byte[] content);

    /// <summary>A few bytes, over those that were there: a full disk takes them too.</summary>
    void SaveInPlace(string fileName, byte[] content);

    /// <param name="content">Made when its turn comes, on another thread.</param>
    void SaveAsync(string fileName, Func<byte[]> content, Action<SaveFileState> onSaveComplete);

    /// <summary>Nothing when there is no such file.</summary>
    byte[] ReadSync(string fileName);

    void ReadAsync(string fileName, Action<byte[], ReadFileState> onReadComplete);

    void Delete(string fileName);

    bool CheckFileExists(string fileName);

    /// <summary>No save waits; one may be under way.</summary>
    bool CheckSaveComplete { get; }

    /// <summary>Something could not be written. It is read as if it had been, and tried again until it is.</summary>
    bool WaitsForDisk { get; }

    /// <summary>Reports what is done; once per rendered frame.</summary>
    void Update();

    /// <summary>Finishes all saves before the program ends.</summary>
    void Flush();
}

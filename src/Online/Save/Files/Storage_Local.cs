using System;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;
using Common;

namespace GameLogic;

/// <summary>Files in a folder of this device. One save and one read are under way at a time, the others wait.</summary>
public sealed class Storage_Local : IStorage
{
    private readonly List<SaveDetail> saveRequestList = [];
    private readonly Queue<ReadDetail> readQueue = [];
    private SaveDetail saving;
    private ReadDetail reading;

    public string path { get; set; } = "";

    public bool CheckSaveComplete => saveRequestList.Count == 0;

    public void SaveSync(string fileName, byte[] content)
    {
        // What was to be saved before must not come out on top.
        if (saving?.fileName == fileName)
        {
            saving.work.Wait();
        }

        saveRequestList.RemoveAll(waiting => waiting.fileName == fileName);
        Write(Path.Combine(path, fileName), content);
    }

    public byte[] ReadSync(string fileName)
    {
        var file = Path.Combine(path, fileName);
        Log.Info("Storage_Local_ReadLocalStart:" + file);
        if (File.Exists(file))
        {
            return File.ReadAllBytes(file);
        }

        Log.Info("Storage_Local_Dose't Exist:" + file);
        return null;
    }

    public void Delete(string fileName)
    {
        var file = Path.Combine(path, fileName);
        if (File.Exists(file))
        {
            Log.Info("Storage_Local_DeleteDataLocal:" + file);
            File.Delete(file);
        }
    }

    public bool CheckFileExists(string fileName) => File.Exists(Path.Combine(path, fileName));

    /// <summary>A save that waits gives way to a later one of the same file.</summary>
    public void SaveAsync(string fileName, byte[] content, Action<SaveFileState> onSaveComplete)
    {
        var request = new SaveDetail(fileName, content, onSaveComplete);
        if (saving == null)
        {
            Start(request);
        }
        else if (saveRequestList.FindIndex(waiting => waiting.fileName == fileName) is >= 0 and var at)
        {
            saveRequestList[at] = request;
        }
        else
        {
            saveRequestList.Add(request);
        }
    }

    public void ReadAsync(string fileName, Action<byte[], ReadFileState> onReadComplete)
    {
        var request = new ReadDetail(fileName, onReadComplete);
        if (reading == null)
        {
            Start(request);
        }
        else
        {
            readQueue.Enqueue(request);
        }
    }

    public void Update()
    {
        if (saving is { work.IsCompleted: true })
        {
            FinishSave();
        }

        if (reading is { work.IsCompleted: true })
        {
            FinishRead();
        }
    }

    public void Flush()
    {
        while (saving != null)
        {
            saving.work.Wait();
            FinishSave();
        }
    }

    /// <summary>The old file stays until the new one is whole.</summary>
    /// <returns>False, with a message in the log, when it cannot be written.</returns>
    internal static bool Write(string file, byte[] content)
    {
        try
        {
            var fresh = file + ".new";
            using (var stream = new FileStream(fresh, FileMode.Create, FileAccess.Write))
            {
                stream.Write(content);
                stream.Flush(true);
            }

            File.Move(fresh, file, true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error(e.Message);
            return false;
        }
    }

    private void Start(SaveDetail request)
    {
        saving = request;
        var file = Path.Combine(path, request.fileName);
        request.work = Task.Run(() => Write(file, request.content));
    }

    /// <summary>The next save is under way before this one is reported.</summary>
    private void FinishSave()
    {
        var done = saving;
        saving = null;
        if (saveRequestList.Count > 0)
        {
            var next = saveRequestList[0];
            saveRequestList.RemoveAt(0);
            Log.Info("NextSave:" + next.fileName);
            Start(next);
        }

        done.onSaveComplete?.Invoke(done.work.Result ? SaveFileState.OK : SaveFileState.Error);
    }

    private void Start(ReadDetail request)
    {
        reading = request;
        Log.Info("SetReadBlock");
        var file = Path.Combine(path, request.fileName);
        request.work = File.Exists(file) ? File.ReadAllBytesAsync(file) : Task.FromResult<byte[]>(null);
    }

    /// <summary>This read is reported before the next one begins.</summary>
    private void FinishRead()
    {
        var (done, work) = (reading.onReadComplete, reading.work);
        if (work.IsFaulted)
        {
            Log.Error(work.Exception.InnerException.Message);
            done(null, ReadFileState.FileReadFail);
        }
        else
        {
            done(work.Result, work.Result == null ? ReadFileState.FileNotExist : ReadFileState.OK);
        }

        reading = null;
        Log.Info("ReleaseReadBlock");
        if (readQueue.TryDequeue(out var next))
        {
            Log.Info("NextRead:" + next.fileName);
            Start(next);
        }
    }

    private sealed record SaveDetail(string fileName, byte[] content, Action<SaveFileState> onSaveComplete)
    {
        public Task<bool> work;
    }

    private sealed record ReadDetail(string fileName, Action<byte[], ReadFileState> onReadComplete)
    {
        public Task<byte[]> work;
    }
}

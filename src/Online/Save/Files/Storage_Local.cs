/*
 * Saves and reads files below path, either at once or through tasks whose ends Update collects,
 * reports and follows with the next request. The lists, the queue and the current requests have no
 * lock, so the public methods belong on one thread; the tasks run Replace and Read, which share
 * only the concurrent maps. Content that could not be written is kept in unwritten, where reads
 * find it and Update and Flush try it again. Callbacks run inside Update or Flush, so without
 * those calls nothing is reported and no waiting request begins.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Common;

namespace GameLogic;

/// <summary>Files in a folder of this device. One save and one read are under way at a time, the others wait.</summary>
public sealed class Storage_Local : IStorage
{
    /// <summary>Milliseconds until a file that could not be written is tried again.</summary>
    private const long Patience = 2000;

    /// <summary>
    /// Without the save under way. SaveAsync keeps at most one entry for a file.
    /// </summary>
    private readonly List<SaveDetail> saveRequestList = [];

    /// <summary>Files that could not be read. They may be whole: the next save does not take their place.</summary>
    private readonly ConcurrentDictionary<string, bool> unread = [];

    /// <summary>What the disk does not take, with the next one to try first.</summary>
    private readonly List<(string File, byte[] Content)> unwritten = [];
    /// <summary>
    /// Tick count in milliseconds at which a write last failed.
    /// </summary>
    private long lastTry;
    private readonly Queue<ReadDetail> readQueue = [];

    /// <summary>Of the players' folders.</summary>
    private readonly ConcurrentDictionary<string, FolderMark> marks = [];
    private SaveDetail saving;
    private ReadDetail reading;

    public string path { get; set; } = "";

    /// <summary>
    /// False for a folder that was not taken with TakeFolder, as it has no mark.
    /// </summary>
    public bool HasLostFolder => IsLost(path);

    public bool CheckSaveComplete => saveRequestList.Count == 0;

    public bool WaitsForDisk => unwritten.Count > 0;

    public void TakeFolder() => marks[path] = new FolderMark(path);

    public void SaveSync(string fileName, byte[] content)
    {
        var file = Path.Combine(path, fileName);

        // First waits for a running save of this file, so that two writers do not meet at the same
        // ".new" file. Keep then drops older unwritten content, or holds on to this one if the
        // write failed.
        Overtake(file);
        Keep(file, content, Replace(file, content));
    }

    public void SaveInPlace(string fileName, byte[] content)
    {
        // Skips Overtake and Keep: a failure is logged and the content is not tried again.
        if (!IsLost(path))
        {
            TryWriteInPlace(Path.Combine(path, fileName), content);
        }
    }

    public byte[] ReadSync(string fileName)
    {
        var file = Path.Combine(path, fileName);
        Log.Info("Storage_Local_ReadLocalStart:" + file);
        // Content that the disk refused is newer than the file there, so it is asked first.
        if (FindUnwritten(file) is { } content)
        {
            return content;
        }

        if (File.Exists(file))
        {
            return Read(file);
        }

        Log.Info("Storage_Local_Dose't Exist:" + file);
        return null;
    }

    public void Delete(string fileName)
    {
        var file = Path.Combine(path, fileName);
        Overtake(file);
        // Otherwise the next try would bring the deleted file back.
        unwritten.RemoveAll(entry => entry.File == file);
        if (File.Exists(file) && !IsLost(Path.GetDirectoryName(file)))
        {
            Log.Info("Storage_Local_DeleteDataLocal:" + file);
            Remove(file);
        }
    }

    public bool CheckFileExists(string fileName) => Path.Combine(path, fileName) is var file && (FindUnwritten(file) != null || File.Exists(file));

    /// <summary>A save that waits gives way to a later one of the same file.</summary>
    public void SaveAsync(string fileName, Func<byte[]> content, Action<SaveFileState> onSaveComplete)
    {
        // The full path is fixed now, so a later change of path does not redirect the save. The
        // content is made when the save runs, on the task's thread, and not at all for a request
        // that is replaced first.
        var request = new SaveDetail(Path.Combine(path, fileName), new Lazy<byte[]>(content), onSaveComplete);
        if (saving == null)
        {
            Start(request);
        }
        else if (saveRequestList.FindIndex(waiting => waiting.file == request.file) is >= 0 and var at)
        {
            // Takes over the older request's turn in the line. The callback of the replaced one is
            // not called.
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

        // A retry uses the same single slot as other saves, so it waits until none is running and
        // more than two seconds have passed since the last failure.
        if (saving == null && WaitsForDisk && Environment.TickCount64 - lastTry > Patience)
        {
            // If it fails again, Keep puts it at the end of the list, so one stubborn file does
            // not hold up the others.
            var (file, content) = unwritten[0];
            Start(new SaveDetail(file, new Lazy<byte[]>(content), null), true);
        }

        if (reading is { work.IsCompleted: true })
        {
            FinishRead();
        }
    }

    public void Flush()
    {
        // FinishSave starts the next waiting save, so this goes on until the line is empty.
        while (saving != null)
        {
            saving.work.Wait();
            FinishSave();
        }

        // The first round runs without a pause. What still fails after the last one stays in
        // unwritten.
        for (var tries = 0; WaitsForDisk && tries < HeldFile.MostTries; tries++)
        {
            Thread.Sleep(tries == 0 ? 0 : HeldFile.Pause);
            // Works on a copy, since Keep changes the list.
            foreach (var (file, content) in unwritten.ToArray())
            {
                Keep(file, content, Replace(file, content, true));
            }
        }
    }

    /// <summary>The old file stays until the new one is whole.</summary>
    /// <param name="again">The log knows already what is wrong.</param>
    /// <returns>False when it cannot be written.</returns>
    internal static bool Write(string file, byte[] content, bool again = false)
    {
        try
        {
            var fresh = file + ".new";

            // Somebody may have deleted the folder since the start.
            Directory.CreateDirectory(Path.GetDirectoryName(file));
            using (var stream = new FileStream(fresh, FileMode.Create, FileAccess.Write))
            {
                stream.Write(content);
                // Forces the bytes to the disk before the move; otherwise the new name could stand
                // for a file whose content is not there yet.
                stream.Flush(true);
            }

            // For "a.sav" the content was written to "a.sav.new", which now replaces it in one
            // step.
            File.Move(fresh, file, true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (!again)
            {
                Log.Error(e.Message);
            }

            return false;
        }
    }

    internal static bool TryWriteInPlace(string file, byte[] content)
    {
        try
        {
            HeldFile.Try(() =>
            {
                // OpenOrCreate does not empty the file: 10 bytes over an old 15 leave 5 behind
                // until the length is set.
                using var stream = new FileStream(file, FileMode.OpenOrCreate, FileAccess.Write);
                stream.Write(content);

                // Nothing of what was there before stays behind it.
                stream.SetLength(content.Length);
            });
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning(e.Message);
            return false;
        }
    }

    /// <summary>What cannot be deleted stays: whoever asked for it has more to do.</summary>
    private static void Remove(string file)
    {
        try
        {
            HeldFile.Try(() => File.Delete(file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error(e.Message);
        }
    }

    private void Start(SaveDetail request, bool again = false)
    {
        saving = request;
        request.work = Task.Run(() => Replace(request.file, request.content.Value, again));
    }

    private byte[] Read(string file)
    {
        try
        {
            var content = HeldFile.Try(() => File.ReadAllBytes(file));
            unread.TryRemove(file, out _);
            return content;
        }
        catch
        {
            // Any failure marks the file, so that Replace moves it aside before writing. The
            // exception goes on to the caller of ReadSync or into the task.
            unread[file] = true;
            throw;
        }
    }

    private bool IsLost(string folder) => marks.TryGetValue(folder, out var mark) && mark.IsOthers;

    private bool Replace(string file, byte[] content, bool again = false)
    {
        // Asked again at the time of writing, as the folder may have changed hands while the
        // request waited.
        if (IsLost(Path.GetDirectoryName(file)))
        {
            return false;
        }

        // A file that could not be read is renamed, "a.sav" to "a.sav.unread", over an earlier one
        // of that name. If it cannot be moved, nothing is written and Keep holds the new content.
        // If it is gone, the save simply goes on; that catch must stand first because
        // FileNotFoundException is an IOException too.
        if (unread.ContainsKey(file))
        {
            try
            {
                File.Move(file, file + ".unread", true);
            }
            catch (FileNotFoundException)
            {
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                return false;
            }

            unread.TryRemove(file, out _);
        }

        return Write(file, content, again);
    }

    /// <summary>What was to be saved before must not come out on top.</summary>
    private void Overtake(string file)
    {
        if (saving?.file == file)
        {
            // The running save cannot be called back, so it is waited for. The mark keeps
            // FinishSave from putting its content over the newer one in unwritten, though its
            // callback is still called.
            saving.work.Wait();
            saving.isOld = true;
        }

        saveRequestList.RemoveAll(waiting => waiting.file == file);
    }

    /// <summary>
    /// With no match, Find returns a default tuple, whose Content is null.
    /// </summary>
    private byte[] FindUnwritten(string file) => unwritten.Find(entry => entry.File == file).Content;

    private void Keep(string file, byte[] content, bool isWritten)
    {
        unwritten.RemoveAll(entry => entry.File == file);
        // Content for a folder that belongs to others now is dropped rather than tried forever.
        if (!isWritten && !IsLost(Path.GetDirectoryName(file)))
        {
            unwritten.Add((file, content));
            lastTry = Environment.TickCount64;
        }
    }

    /// <summary>The next save is under way before this one is reported.</summary>
    private void FinishSave()
    {
        var done = saving;
        // Emptied first, so that Start can fill the slot again. A callback that saves more then
        // finds the next save running and lines up behind it.
        saving = null;
        if (!done.isOld)
        {
            Keep(done.file, done.content.Value, done.work.Result);
        }

        if (saveRequestList.Count > 0)
        {
            var next = saveRequestList[0];
            saveRequestList.RemoveAt(0);
            Log.Info("NextSave:" + Path.GetFileName(next.file));
            Start(next);
        }

        done.onSaveComplete?.Invoke(done.work.Result ? SaveFileState.OK : SaveFileState.Error);
    }

    private void Start(ReadDetail request)
    {
        reading = request;
        Log.Info("SetReadBlock");
        var file = Path.Combine(path, request.fileName);
        // Content still unwritten, the file, or null for a missing one: all three become a task,
        // so the callback comes from Update and not from within ReadAsync.
        request.work = FindUnwritten(file) is { } content ? Task.FromResult(content) : File.Exists(file) ? Task.Run(() => Read(file)) : Task.FromResult<byte[]>(null);
    }

    /// <summary>This read is reported before the next one begins.</summary>
    private void FinishRead()
    {
        var (done, work) = (reading.onReadComplete, reading.work);
        // Result would throw here, so the failure is told by state and with null content.
        if (work.IsFaulted)
        {
            Log.Error(work.Exception.InnerException.Message);
            done(null, ReadFileState.FileReadFail);
        }
        else
        {
            done(work.Result, work.Result == null ? ReadFileState.FileNotExist : ReadFileState.OK);
        }

        // Emptied after the callback, so a read that it asks for is queued and gets its turn in
        // line.
        reading = null;
        Log.Info("ReleaseReadBlock");
        if (readQueue.TryDequeue(out var next))
        {
            Log.Info("NextRead:" + next.fileName);
            Start(next);
        }
    }

    private sealed record SaveDetail(string file, Lazy<byte[]> content, Action<SaveFileState> onSaveComplete)
    {
        /// <summary>
        /// Null while the request waits; Start sets it.
        /// </summary>
        public Task<bool> work;

        /// <summary>Meanwhile the file was saved at once or deleted.</summary>
        public bool isOld;
    }

    private sealed record ReadDetail(string fileName, Action<byte[], ReadFileState> onReadComplete)
    {
        public Task<byte[]> work;
    }
}

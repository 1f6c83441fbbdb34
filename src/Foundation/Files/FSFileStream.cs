using System.IO;

namespace Common;

/// <summary>One file written from its start, as bytes or as lines of text. Others may read it meanwhile, or delete it.</summary>
public sealed class FSFileStream
{
    private FileStream? fileStream;
    private StreamWriter? streamWriter;

    public FSFileStream(string path) => FSOperator.Try(() =>
    {
        // Emptied first: nothing of a longer older file may stay behind the new text.
        fileStream = new FileStream(path, FileMode.Create, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
        streamWriter = new StreamWriter(fileStream);
    }, "FSFileStream fail  " + path);

    public bool IsOpen => streamWriter != null;

    public void WriteBytes(byte[] buffer, int length)
    {
        streamWriter!.Flush();
        fileStream!.Write(buffer, 0, length);
    }

    public void WriteLine(string text) => streamWriter!.WriteLine(text);

    public void Flush() => streamWriter!.Flush();

    public void Close()
    {
        streamWriter?.Dispose();
        streamWriter = null;
        fileStream = null;
    }
}

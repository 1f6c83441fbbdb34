namespace Common;

public enum ReadFileState
{
    FileNotExist = 0,
    FileBroken = 1,
    FileReadFail = 2,
    OK = 3,
}

/// <summary>What came of reading a stored record.</summary>
public struct DataStruct<T>
{
    public T data;
    public ReadFileState fileState;

    public readonly bool IsValid => fileState == ReadFileState.OK;
}

namespace wend_core;

/// <summary>How the push stream stands.</summary>
public enum CometState
{
    CONNECTING,
    OPEN,
    CLOSED,
}

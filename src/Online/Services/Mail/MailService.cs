/*
 * Names the calls of the mailbox and numbers its error codes.
 */
namespace pbs;

/// <summary>The mailbox.</summary>
[Service(
    "SendMail", "GetMailPage", "GetMailPageV2", "GetMail", "GetMailList", "DelMail", "DelMailV2", "DelMailInState", "MarkRead",
    "MarkReceived", "Truncate", "SendCustomMail", "CountMails", "RemoveReadMails")]
public partial class MailService : IService;

public enum ErrMail
{
    MailNotFound = 7001,
}

public enum ErrGMail
{
    /// <summary>
    /// Members count on from here, so SendMail is 7012.
    /// </summary>
    ListMailTask = 7010,
    RevokeMail,
    SendMail,
    NotFoundMailTask,
}

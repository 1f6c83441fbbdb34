using System;
using Common;
using pbs;
using purchase;
using wend_core;

namespace Brindlex.UI;

/// <summary>How many letters wait unread, until the player has looked into the box. What he has left unread there is no news.</summary>
public static class MailBadge
{
    private static Action changed;

    /// <summary>When he has looked last, in the server's seconds.</summary>
    private static long looked;

    public static int Unread { get; private set; }

    /// <summary>Asks anew whenever a letter comes, until it is disposed.</summary>
    public static IDisposable Watch(Action counted)
    {
        Log.Info("Register mail event.");
        changed = counted;
        if (AppsManager.Instance.Invoker != null)
        {
            AppsManager.Instance.Register<OnMailEvent>(OnMail);
            Count();
        }

        return new Watching();
    }

    /// <summary>The box is open. The next letter that comes is news again.</summary>
    public static void Clear()
    {
        (looked, Unread) = (ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime(), 0);
        changed?.Invoke();
    }

    /// <summary>Another account may come.</summary>
    public static void Forget() => looked = 0;

    private static void Count()
    {
        Log.Info("-------------GetMailPageAsync");
        AppsManager.Instance.Service<MailService>().GetMailPageAsync(1, 1, MailState.New, static answer =>
        {
            Log.Info($"-------------GetMailPageAsync done {answer.Code}");
            if (answer.Code == 0)
            {
                Unread = answer.Data.Mails is [var newest, ..] && newest.Time > looked ? answer.Data.Total : 0;
                changed?.Invoke();
            }
        });
    }

    private static void OnMail(OnMailEvent mail)
    {
        if (mail.MailEvent != MailEventType.ME_NewMail)
        {
            return;
        }

        if (PortailtHallUIManager.instance?.GetWindow<UIMobileMail>() is { window.isVisible: true } box)
        {
            Clear();
            box.ShowNewest();
        }
        else
        {
            Count();
        }
    }

    private sealed class Watching : IDisposable
    {
        public void Dispose()
        {
            Log.Info("Unregister mail event.");
            changed = null;
            AppsManager.Instance.Unregister<OnMailEvent>(OnMail);
        }
    }
}

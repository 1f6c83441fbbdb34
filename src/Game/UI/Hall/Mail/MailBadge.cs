using System;
using Common;
using pbs;
using wend_core;

namespace Brindlex.UI;

/// <summary>How many letters wait unread, until the player has looked into the box.</summary>
public static class MailBadge
{
    private static Action changed;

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
        Unread = 0;
        changed?.Invoke();
    }

    private static void Count()
    {
        Log.Info("-------------GetMailPageAsync");
        AppsManager.Instance.Service<MailService>().CountMailsAsync(null, [MailState.New], null, static answer =>
        {
            Log.Info($"-------------GetMailPageAsync done {answer.Code}");
            if (answer.Code == 0)
            {
                Unread = answer.Data.Total;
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

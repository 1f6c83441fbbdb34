using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Switches and rows of choices that change the settings at once. Each change is kept, here and with the server.</summary>
internal static class SettingRows
{
    public static void Bind(Toggle toggle, Action<bool> apply) => toggle.OnChanged += on =>
    {
        apply(on);
        Keep();
    };

    /// <param name="row">One is on; they stand in the order of their values.</param>
    public static void Bind(Toggle[] row, Action<int> apply) => Listen(row, choice =>
    {
        apply(choice);
        Keep();
    });

    /// <summary>For a row that is no setting.</summary>
    public static void Listen(Toggle[] row, Action<int> chosen)
    {
        for (var i = 0; i < row.Length; i++)
        {
            var choice = i;
            row[i].OnChanged += on =>
            {
                if (on)
                {
                    chosen(choice);
                }
            };
        }
    }

    /// <summary>Changes nothing.</summary>
    public static void Show(Toggle[] row, int choice)
    {
        for (var i = 0; i < row.Length; i++)
        {
            row[i].SetSilently(i == choice);
        }
    }

    public static void Keep() => ConfigSaveData.Current.Save();
}

using System;
using System.IO;
using Raylib_cs;

namespace Brindlex;

/// <summary>The game's face in the window's title and the taskbar; "Gravenmoor.ico" has it in several sizes.</summary>
internal static unsafe class WindowIcon
{
    public static void Show()
    {
        if (OperatingSystem.IsMacOS())
        {
            // Windows have none there.
            return;
        }

        using var file = new BinaryReader(typeof(WindowIcon).Assembly.GetManifestResourceStream("icon"));
        file.BaseStream.Position = 4;

        // The last one is large: for folders alone, and it would hold up the first picture.
        var sizes = new Image[file.ReadUInt16() - 1];
        for (var i = 0; i < sizes.Length; i++)
        {
            // Each has 16 bytes at the front, which end with its length and place.
            file.BaseStream.Position = 6 + 16 * i + 8;
            var length = file.ReadInt32();
            file.BaseStream.Position = file.ReadInt32();
            sizes[i] = Raylib.LoadImageFromMemory(".png", file.ReadBytes(length));
        }

        fixed (Image* first = sizes)
        {
            Raylib.SetWindowIcons(first, sizes.Length);
        }

        Array.ForEach(sizes, Raylib.UnloadImage);
    }
}

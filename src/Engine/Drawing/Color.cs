/*
 * Holds a colour as four floats and does its arithmetic through Vector4, all channels at once,
 * opacity included. Hex reads colours from text, and Pack turns a vector into the four bytes that
 * the vertices carry. Only Lerp's share and Pack's input are clamped; products and constructed
 * colours may leave 0 to 1.
 */
using System;
using System.Globalization;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Red, green, blue and opacity from 0 to 1; not premultiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    /// <summary>
    /// White without opacity, so that a fade between it and White doesn't pass through grey.
    /// </summary>
    public static readonly Color Clear = new(1, 1, 1, 0);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA"; anything else gives white.</summary>
    public static Color Hex(string text)
    {
        // The sign may be missing, and null becomes an empty span, which gives white.
        var digits = text.AsSpan().TrimStart('#');
        if ((digits.Length != 6 && digits.Length != 8)
            || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
        {
            return White;
        }

        // Six digits move up to make room for full opacity: 1B1033 becomes 1B1033FF.
        value = digits.Length == 6 ? value << 8 | 255 : value;
        return new Color((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
    }

    public static Color Lerp(Color from, Color to, float at) =>
        FromVector(Vector4.Lerp(from.AsVector(), to.AsVector(), Math.Clamp(at, 0, 1)));

    public static Color operator *(Color left, Color right) => FromVector(left.AsVector() * right.AsVector());

    public Color WithAlpha(float alpha) => new(R, G, B, alpha);

    public Vector4 AsVector() => new(R, G, B, A);

    /// <summary>As the card wants it: one byte a channel, red lowest.</summary>
    internal static uint Pack(Vector4 value)
    {
        // The cast cuts off decimals, so adding a half rounds: 0.5 gives 127.5, then 128. Clamping
        // first keeps a channel from spilling into the next byte.
        value = Vector4.Clamp(value, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return (uint)value.X | (uint)value.Y << 8 | (uint)value.Z << 16 | (uint)value.W << 24;
    }

    private static Color FromVector(Vector4 value) => new(value.X, value.Y, value.Z, value.W);
}

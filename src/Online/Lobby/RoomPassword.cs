using System;
using System.Security.Cryptography;

namespace Brindlex;

/// <summary>Members can read what a lobby tells of itself, so its password stands there sealed. The seal opens it too: an invitation carries it.</summary>
public static class RoomPassword
{
    private const int rounds = 20_000;
    private const int saltLength = 8;
    private const int length = 16;

    /// <returns>Empty for none.</returns>
    public static string Seal(string password)
    {
        if (string.IsNullOrEmpty(password))
        {
            return "";
        }

        var salt = RandomNumberGenerator.GetBytes(saltLength);
        return Convert.ToHexString([.. salt, .. Hash(password, salt)]);
    }

    public static bool Opens(string password, string seal)
    {
        if (string.IsNullOrEmpty(seal) || password == seal)
        {
            return true;
        }

        try
        {
            var known = Convert.FromHexString(seal);
            return known.Length == saltLength + length && CryptographicOperations.FixedTimeEquals(known.AsSpan(saltLength), Hash(password ?? "", known[..saltLength]));
        }
        catch (FormatException)
        {
            return false;
        }
    }

    private static byte[] Hash(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA256, length);
}

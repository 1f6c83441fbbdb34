using System;
using System.Security.Cryptography;

namespace Common;

/// <summary>A signed script begins with its signature.</summary>
public static class LuaSignature
{
    public const int Length = 128;

    public static byte[] Sign(byte[] source, RSA key) => [.. key.SignData(source, HashAlgorithmName.SHA1, RSASignaturePadding.Pkcs1), .. source];

    /// <param name="name">Of the script, for the message.</param>
    /// <returns>The source alone.</returns>
    /// <exception cref="CryptographicException">It was not signed with that key.</exception>
    public static byte[] Open(string name, byte[] signed, RSA key)
    {
        if (signed.Length < Length)
        {
            throw new CryptographicException(name + " length less than 128!");
        }

        var source = signed.AsSpan(Length);
        return key.VerifyData(source, signed.AsSpan(0, Length), HashAlgorithmName.SHA1, RSASignaturePadding.Pkcs1)
            ? source.ToArray()
            : throw new CryptographicException(name + " has invalid signature!");
    }
}

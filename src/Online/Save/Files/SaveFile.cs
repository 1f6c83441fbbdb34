/*
 * Turns a record into text encrypted with AES in CBC mode, and such bytes back into text. Both
 * ways go through CreateAes, which derives the same key and vector from the configuration each
 * time, so a file opens only with the password and salt it was written with.
 */
using System.Security.Cryptography;
using System.Text;

namespace GameLogic;

/// <summary>A record as the content of a file: its text, closed with the password of the build.</summary>
public static class SaveFile
{
    /// <summary>
    /// Another count gives another key, and files already written would no longer open.
    /// </summary>
    private const int Iterations = 50;
    private const int KeyLength = 32;
    private const int VectorLength = 16;

    public static byte[] Write(object record)
    {
        using var aes = CreateAes(out var vector);
        using var writer = new SaveTextWriter(true);
        return aes.EncryptCbc(writer.Write(record), vector);
    }

    /// <param name="text">Empty when the content cannot be opened.</param>
    public static bool TryOpen(byte[] content, out string text)
    {
        text = "";
        try
        {
            using var aes = CreateAes(out var vector);
            text = content.Length == 0 ? "" : Encoding.UTF8.GetString(aes.DecryptCbc(content, vector));
            return content.Length > 0;
        }
        catch (CryptographicException)
        {
            // A length that is no multiple of 16 or wrong padding ends here, with the text still
            // empty.
            return false;
        }
    }

    private static Aes CreateAes(out byte[] vector)
    {
        var config = SaveFileConfig.Instance;
        var bytes = Rfc2898DeriveBytes.Pbkdf2(
            Encoding.UTF8.GetBytes(config.password), Encoding.UTF8.GetBytes(config.salt), Iterations, HashAlgorithmName.SHA1, KeyLength + VectorLength);
        // Of the 48 derived bytes the first 32 are the key and the last 16 the vector, one AES
        // block.
        vector = bytes[KeyLength..];
        var aes = Aes.Create();
        aes.Key = bytes[..KeyLength];
        return aes;
    }
}

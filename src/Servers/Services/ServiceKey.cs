using System;
using System.IO;
using System.Security.Cryptography;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;
using wend_core;

namespace Gravenmoor.Servers;

/// <summary>Signs the tokens of the platform services, and knows them again. The key stands in the servers' folder; a new one there ends all tokens.</summary>
public sealed class ServiceKey
{
    public const string AppId = "gravenmoor_mobile";

    private const string fileName = "service-key.txt";
    private const int hoursValid = 4;

    private static readonly JsonWebTokenHandler reader = new() { MapInboundClaims = false };
    private readonly string key;

    public ServiceKey(string folder)
    {
        var file = Path.Combine(folder, fileName);
        if (!File.Exists(file))
        {
            Directory.CreateDirectory(folder);
            File.WriteAllText(file, Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16)));
            if (!OperatingSystem.IsWindows())
            {
                File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
            }
        }

        key = File.ReadAllText(file).Trim();
    }

    public string Issue(string user) => JwtUtils.genClientJwtToken(AppId, key, user, hoursValid);

    /// <returns>Whom the token speaks for; no user for a bad one.</returns>
    public Caller Read(string token)
    {
        var found = reader.ValidateTokenAsync(token, new TokenValidationParameters
        {
            ValidIssuer = JwtUtils.Issuer,
            ValidateAudience = false,
            IssuerSigningKey = JwtUtils.Key(key),
            ValidAlgorithms = [SecurityAlgorithms.HmacSha256],
        }).GetAwaiter().GetResult();
        return found is { IsValid: true, SecurityToken: JsonWebToken read } && Claim("appid") == AppId && Claim("userid") is { Length: > 0 } user
            ? new Caller(user, Claim("role") == "server")
            : default;

        string Claim(string name) => read.TryGetPayloadValue(name, out string value) ? value : null;
    }
}

using System;
using System.Collections.Generic;
using System.Text;
using System.Text.Json;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;
using pbs;

namespace wend_core;

/// <summary>Tokens of the platform services, signed with the application's key.</summary>
public static class JwtUtils
{
    public const string Issuer = "wend-sdk";

    private static readonly JsonWebTokenHandler tokens = new() { SetDefaultTimesOnTokenCreation = false };

    public static string genClientJwtToken(string appId, string appKey, string userId, int tokenExpireHour, BaseAttrib data = null) =>
        genJwtToken(appId, appKey, userId, "client", tokenExpireHour, data);

    /// <summary>A server may act for every player.</summary>
    public static string genServerJwtToken(string appId, string appKey, string userId, int tokenExpireHour) =>
        genJwtToken(appId, appKey, userId, "server", tokenExpireHour);

    public static string genJwtToken(string appId, string appKey, string userId, string role, int tokenExpireHour, BaseAttrib data = null)
    {
        var claims = new Dictionary<string, object>
        {
            ["iss"] = Issuer,
            ["exp"] = DateTimeOffset.UtcNow.AddHours(tokenExpireHour).ToUnixTimeSeconds(),
            ["role"] = role,
            ["appid"] = appId,
            ["userid"] = userId,
            ["salt"] = Guid.NewGuid().ToString("N"),
            ["x-iat"] = DateTimeOffset.UtcNow.ToUnixTimeSeconds(),
        };
        if (data != null)
        {
            claims["data"] = MessageJson.Write(data);
        }

        return tokens.CreateToken(JsonSerializer.Serialize(claims), new SigningCredentials(Key(appKey), SecurityAlgorithms.HmacSha256));
    }

    public static SymmetricSecurityKey Key(string appKey) => new(Encoding.UTF8.GetBytes(appKey));
}

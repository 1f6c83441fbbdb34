using System;
using System.Security.Cryptography;
using System.Text;
using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;
using wend_core;

namespace Gravenmoor.Servers;

/// <summary>Signs the tokens of the platform services, and knows them again. A new key ends all tokens.</summary>
public sealed class ServiceKey
{
    public const string AppId = "gravenmoor_mobile";

    private const string shelf = "keys";
    private const string name = "services";
    private const int length = 32;
    private const int hoursValid = 4;

    private static readonly JsonWebTokenHandler reader = new() { MapInboundClaims = false };
    private readonly string key;
    private readonly ClosedPlayers closed;

    /// <param name="closed">For them no token is good any more.</param>
    public ServiceKey(RecordStore records, ClosedPlayers closed = null)
    {
        this.closed = closed;
        var kept = records.Read(shelf, name);
        if (kept is not { Length: length })
        {
            kept = Encoding.ASCII.GetBytes(Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(length / 2)));
            records.Write([new StoredRecord(shelf, name, kept)]);
        }

        key = Encoding.ASCII.GetString(kept);
    }

    public string Issue(string user) => JwtUtils.genClientJwtToken(AppId, key, user, hoursValid);

    /// <summary>Who runs the servers does not let him in any more.</summary>
    public bool IsClosed(string user) => closed?.Has(user) == true;

    /// <param name="authorization">What the head of a call says of who asks.</param>
    /// <returns>No user for who has no good token.</returns>
    public Caller Of(string authorization) => authorization?.StartsWith("Bearer ", StringComparison.Ordinal) == true ? Read(authorization["Bearer ".Length..]) : default;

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
        return found is { IsValid: true, SecurityToken: JsonWebToken read } && Claim("appid") == AppId && Claim("userid") is { Length: > 0 } user && !IsClosed(user)
            ? new Caller(user, Claim("role") == "server")
            : default;

        string Claim(string claim) => read.TryGetPayloadValue(claim, out string value) ? value : null;
    }
}

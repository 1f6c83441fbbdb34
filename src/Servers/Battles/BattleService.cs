/*
 * Answers the one HTTP call that makes a battle, and replies in JSON with its id, a token and
 * where to join. Answer turns away whatever is not that call, reads the body and hands http.Reply
 * a function that runs Create and serializes what it returns. Create asks the BattleServer, and
 * turns a null from it into the code for full.
 */
using System;
using System.IO;
using System.Net;
using System.Text.Json;
using System.Threading.Tasks;
using Brindlex;
using Microsoft.AspNetCore.Http;

namespace Gravenmoor.Servers;

/// <summary>Makes battles for lobbies: their owners ask by a POST in JSON.</summary>
internal sealed class BattleService : IDisposable
{
    public const string Call = "/api/v1/json/BattleService.CreateBattle";

    private const int full = 1;

    private readonly BattleServer battles;
    private readonly HttpServer http;

    /// <param name="key">By which players prove who they are. They need not.</param>
    /// <param name="port">0 for any that is free.</param>
    /// <param name="at">Where it listens.</param>
    /// <exception cref="IOException">Another program has the port.</exception>
    public BattleService(BattleServer battles, ServiceKey key, int port, IPAddress at, Callers callers)
    {
        // Set before the HttpServer is made, because Answer, which that is given, reaches this
        // field through Create.
        this.battles = battles;
        http = new HttpServer(port, at, Limits.LongestBattleCall, callers, Answer, key);
    }

    public int Port => http.Port;

    public void Dispose() => http.Dispose();

    private async Task Answer(HttpContext call)
    {
        var (request, response) = (call.Request, call.Response);
        // A call that declares no Content-Length gets 404 as well, so a body is read only when its
        // stated length is within the limit.
        if (request.Method != "POST" || request.Path != Call || request.ContentLength is null or > Limits.LongestBattleCall)
        {
            response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        var wanted = await JsonSerializer.DeserializeAsync<CreateBattleParams>(request.Body, GameServerConfig.Json);
        // A body that is the JSON null leaves wanted null, and the battle is made for 1 player.
        await http.Reply(call, () => JsonSerializer.SerializeToUtf8Bytes(Create(wanted?.battle_num ?? 1, call.Features.Get<Connections.Seat>().Address, call.Features.Get<Caller>().User), GameServerConfig.Json));
    }

    private CreateBattleResult Create(int players, IPAddress maker, string owner)
    {
        var battle = battles.CreateBattle(players, maker, owner);
        return battle == null
            ? new CreateBattleResult { code = full, msg = "full" }
            : new CreateBattleResult { data = new BattleInfo { battle_id = battle.Id, battle_token = battle.TokenOf(0), open_host = IPAddress.Loopback.ToString(), open_port = battles.Address.Port } };
    }
}

using System;
using System.Security.Cryptography;
using System.Text;
using Common;
using Gravenmoor.Engine;
using NLua;
using NLua.Exceptions;
using PewterTools;

namespace Brindlex;

/// <summary>Runs the scripts of the hall: "GameMain" when it opens. Only signed scripts of the pack are run.</summary>
public sealed class XLuaManager : Singleton<XLuaManager>
{
    private const string entry = "GameMain";

    // What scripts print stands in the log. Modules come from the pack and from nowhere else. When a script catches what failed
    // in a function of the game, that function has been left without its end, and the next failure would end the program;
    // a return from the script to the game puts this right. A coroutine could not rest on the way, and what the game failed in
    // there would go unnoticed: so it is the game's function that takes this way, and its failure is raised once more.
    private const string surroundings = """
        local log, load_signed, through_game = ...
        function print(...)
            local words = table.pack(...)
            for i = 1, words.n do words[i] = tostring(words[i]) end
            log(table.concat(words, "\t"))
        end

        local function at_once(call, ...)
            local given, results = table.pack(...), nil
            through_game(function() results = table.pack(call(table.unpack(given, 1, given.n))) end)
            return table.unpack(results, 1, results.n)
        end

        local function in_coroutine() return not select(2, coroutine.running()) end

        for _, name in ipairs { "pcall", "xpcall" } do
            local catch = _G[name]
            _G[name] = function(...)
                if in_coroutine() then return catch(...) end
                return at_once(catch, ...)
            end
        end

        local catch = pcall
        for name, call in pairs(XLuaUtil) do
            XLuaUtil[name] = function(...)
                if in_coroutine() then return select(2, assert(at_once(catch, call, ...))) end
                return call(...)
            end
        end

        package.searchers = { package.searchers[1], function(name)
            local source = load_signed(name)
            if source == nil then return "\n\tno script '" .. name .. "'" end
            return assert(load(source, name))
        end }
        """;

    private Lua luaEnv;

    /// <summary>Key for the signatures, in Base64.</summary>
    public string PUBLIC_KEY { get; set; } = Encoding.ASCII.GetString(Resources.ReadBytes(LuaScriptsManager.KeyName) ?? []);

    public static XLuaManager Create(GameObject scene)
    {
        Log.Info("LuaScriptsManager DeSerializeNow:" + (Resources.FileOf(LuaScriptsManager.PackName) ?? LuaScriptsManager.PackName));
        LuaScriptsManager.DeSerializeNow(Resources.ReadBytes(LuaScriptsManager.PackName));
        return scene.AddComponent<XLuaManager>();
    }

    public void ReStart()
    {
        Dispose();
        luaEnv = new Lua();
        luaEnv.State.Encoding = Encoding.UTF8;
        XLuaUtil.Open(luaEnv);
        ((LuaFunction)luaEnv.LoadString(surroundings, "surroundings")).Call((Action<string>)Log.Info, (Func<string, string>)Load, (Action<LuaFunction>)(function => function.Call()));
        StartGame();
    }

    public void StartGame()
    {
        SafeDoString($"require('{entry}')");
        SafeDoString(entry + ".Start()");
    }

    public void SafeDoString(string text)
    {
        try
        {
            luaEnv?.DoString(text, "chunk");
        }
        catch (LuaException e)
        {
            Log.Error($"{e.InnerException?.Message ?? e.Message}\n{e.StackTrace}");
        }
    }

    public void ReloadScript(string name)
    {
        SafeDoString($"package.loaded['{name}'] = nil");
        SafeDoString($"require('{name}')");
    }

    protected override void Start() => ReStart();

    protected override void OnApplicationQuit() => SafeDoString(entry + ".OnApplicationQuit()");

    protected override void OnDestroy()
    {
        Dispose();
        base.OnDestroy();
    }

    private static byte[] SignatureLoader(string module) => LuaScriptsManager.me.GetLua(module.Replace('.', '/') + ".lua");

    /// <returns>The module's source, or nothing when the pack does not have it.</returns>
    private string Load(string module)
    {
        if (SignatureLoader(module) is not { } signed)
        {
            return null;
        }

        using var key = new RSACryptoServiceProvider();
        key.ImportCspBlob(Convert.FromBase64String(PUBLIC_KEY));
        return Encoding.UTF8.GetString(LuaSignature.Open(module, signed, key));
    }

    private void Dispose()
    {
        luaEnv?.Dispose();
        luaEnv = null;
    }
}

using System;
using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Common;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public sealed class XLuaManagerTests : IDisposable
{
    private readonly RSACryptoServiceProvider key = new(1024);
    private readonly List<string> said = [];
    private readonly XLuaManager manager = new GameObject("scripts").AddComponent<XLuaManager>();

    public XLuaManagerTests() => Log.MessageReceived += Listen;

    public void Dispose()
    {
        Log.MessageReceived -= Listen;
        GameObject.Destroy(manager.GameObject);
        App.Step();
        key.Dispose();
    }

    [Fact]
    public void ScriptsOfThePackRunAndCallTheGame()
    {
        Start(
            ("GameMain.lua", "local words = require('ui.words') GameMain = { Start = function() print(words.hello) print(XLuaUtil.Format('{0}-{1}', 'a', 'b'), nil, 2) end }"),
            (@"ui\words.lua", "return { hello = 'grüß dich' }"));
        Assert.Contains("grüß dich", said);
        Assert.Contains("a-b\tnil\t2", said);
    }

    /// <summary>Whatever fails in the game must not end it, also when a script has caught such a failure before.</summary>
    [Fact]
    public void ScriptsCanCatchWhatFailsInTheGame()
    {
        Start(("GameMain.lua", """
            GameMain = { Start = function()
                for i = 1, 3 do print(i, (pcall(XLuaUtil.Format, '{5}', i, i))) end
                print(pcall(function(...) return select('#', ...), ... end, nil, 'b', nil))
                print(select(2, pcall(error, { code = 7 })).code)
                print((xpcall(XLuaUtil.Format, function() return 'handled' end, '{5}', 1, 1)))
                XLuaUtil.Format('{5}', 'a', 'b')
            end }
            """));
        Assert.Equal(["1\tfalse", "2\tfalse", "3\tfalse", "true\t3\tnil\tb\tnil", "7", "false"], said.Where(words => words.Length < 30).TakeLast(6));
        Assert.Contains(said, words => words.Contains("Index (zero based)"));
    }

    [Fact]
    public void ACoroutineCanRestWhileItCatchesAndHearsOfFailures()
    {
        Start(("GameMain.lua", """
            GameMain = { Start = function()
                local steps = coroutine.wrap(function()
                    print(pcall(function(...) return coroutine.yield('rests'), ... end, nil, 'b'))
                    for i = 1, 3 do print(i, (pcall(XLuaUtil.Format, '{5}', i, i))) end
                    print(XLuaUtil.Format('{0}-{1}', 'a', nil))
                    XLuaUtil.Format('{5}', 'a', 'b')
                end)
                print(steps())
                print(pcall(steps, 'goes on') and 'unnoticed' or 'heard')
                XLuaUtil.Format('{5}', 'a', 'b')
            end }
            """));
        Assert.Equal(["rests", "true\tgoes on\tnil\tb", "1\tfalse", "2\tfalse", "3\tfalse", "a-", "heard"], said.Where(words => words.Length < 30).TakeLast(7));
        Assert.Contains(said, words => words.Contains("Index (zero based)"));
    }

    [Theory]
    [InlineData(true, "has invalid signature!")]
    [InlineData(false, "length less than 128!")]
    public void WhatIsNotSignedWithTheKeyDoesNotRun(bool signed, string problem)
    {
        using var other = RSA.Create(1024);
        var source = Encoding.UTF8.GetBytes("print('ran')");
        Start(new LuaScriptsManager(), "GameMain.lua", signed ? LuaSignature.Sign(source, other) : source);
        Assert.Contains(said, message => message.Contains(problem));
        Assert.DoesNotContain("ran", said);
    }

    /// <summary>The second can be unpacked, but what should be a name in it is no text.</summary>
    [Theory]
    [InlineData("AQID")]
    [InlineData("H4sIAAAAAAACA2NgZGBg+A8EIBoEWEEMxv8AQu/DCRgAAAA=")]
    public void ADamagedPackIsSaidAndLeavesNoScripts(string pack)
    {
        LuaScriptsManager.DeSerializeNow(Convert.FromBase64String(pack));
        Assert.Equal(0, LuaScriptsManager.me.Count);
        Assert.Contains("not found lua data!", said);
    }

    [Fact]
    public void TheHallOfBroadScreensRunsThemToo()
    {
        var hall = PortailtHallUIManager.CreateBroad();
        Assert.NotNull(hall.GetComponent<XLuaManager>());
        GameObject.Destroy(hall.GameObject);
    }

    private void Start(params (string Path, string Source)[] scripts)
    {
        var pack = new LuaScriptsManager();
        foreach (var (path, source) in scripts.SkipLast(1))
        {
            pack.AddFile(path, LuaSignature.Sign(Encoding.UTF8.GetBytes(source), key));
        }

        Start(pack, scripts[^1].Path, LuaSignature.Sign(Encoding.UTF8.GetBytes(scripts[^1].Source), key));
    }

    private void Start(LuaScriptsManager pack, string path, byte[] signed)
    {
        pack.AddFile(path, signed);
        LuaScriptsManager.DeSerializeNow(pack.SerializeNow());
        manager.PUBLIC_KEY = Convert.ToBase64String(key.ExportCspBlob(false));
        App.Step();
    }

    private void Listen(string message, string trace, LogType type) => said.Add(message);
}

using System;
using System.IO;
using System.Security.Cryptography;
using System.Text;
using Common;

namespace Gravenmoor.Content.Steps;

/// <summary>Lua scripts to one pack, each signed with the key of whoever builds the game.</summary>
public sealed class ScriptStep : ContentStep
{
    /// <summary>Names a file with the private key; without it this copy of the project gets a key of its own.</summary>
    private const string KeyVariable = "GRAVENMOOR_SCRIPT_KEY";

    public override string[] Inputs => ["scripts"];

    public override void Run(ContentContext context)
    {
        using var key = new RSACryptoServiceProvider(LuaSignature.Length * 8);
        var keyFile = Environment.GetEnvironmentVariable(KeyVariable) ?? Path.Combine(context.Output, "../script.key");
        if (File.Exists(keyFile))
        {
            key.ImportFromPem(File.ReadAllText(keyFile));
        }
        else
        {
            File.WriteAllText(keyFile, key.ExportPkcs8PrivateKeyPem());
        }

        var scripts = new LuaScriptsManager();
        var folder = Path.Combine(context.Source, "scripts");
        foreach (var file in context.Files("scripts", "*.lua"))
        {
            scripts.AddFile(Path.GetRelativePath(folder, file), LuaSignature.Sign(File.ReadAllBytes(file), key));
        }

        context.Write(LuaScriptsManager.PackName, scripts.SerializeNow());
        Log.Info("序列化完成:" + Path.Combine(context.Output, LuaScriptsManager.PackName));
        context.Write(LuaScriptsManager.KeyName, Encoding.ASCII.GetBytes(Convert.ToBase64String(key.ExportCspBlob(false))));
    }
}

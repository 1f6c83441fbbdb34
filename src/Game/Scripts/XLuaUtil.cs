using System;
using System.Globalization;
using System.Linq;
using Brindlex.UI;
using Common;
using Gravenmoor.Engine;
using NLua;
using purchase;

namespace Brindlex;

/// <summary>What scripts may call, as functions of the table "XLuaUtil".</summary>
public static class XLuaUtil
{
    private const string passWindow = "MP_Main_Battle_Pass";

    public static void Open(Lua lua)
    {
        lua.NewTable(nameof(XLuaUtil));
        foreach (var name in (string[])[nameof(CreatePanel), nameof(GetComponent), nameof(BackgroundBlur), nameof(GetDeltaTime), nameof(GetCountDown),
            nameof(GetDebugTime), nameof(Format), nameof(GetRedDotNum), nameof(GetFirstClickRedDotNum)])
        {
            lua.RegisterFunction($"{nameof(XLuaUtil)}.{name}", null, typeof(XLuaUtil).GetMethod(name));
        }
    }

    /// <summary>Brings up a window of the hall, which the function then gets to work on.</summary>
    /// <param name="path">The window's name; the function itself for the season's pass.</param>
    public static void CreatePanel(object path, LuaFunction func = null)
    {
        var name = path as string ?? passWindow;
        var then = func ?? path as LuaFunction;
        if (then != null)
        {
            PortailtHallUIManager.instance?.CreateWindowAsync<UIWindowBase>(
                name, true, window => then.Call(window.GameObject), () => Log.Error("CreatePanel Failed PrefabName = " + name));
        }
    }

    /// <summary>What does the work in a window or a part of it, by the name of its class, such as "UILuaWindowBase" or "Label".</summary>
    public static Component GetComponent(GameObject part, string name) => part.Components.FirstOrDefault(component => component.GetType().Name == name);

    public static void BackgroundBlur(Image rawImage)
    {
        if (rawImage != null && Camera.Main.GetComponent<UIGaussianBlurManager>() is { } blur)
        {
            blur.rImg = rawImage;
            blur.ReStart();
        }
    }

    public static double GetDeltaTime(DateTime from, DateTime to) => (from - to).TotalSeconds;

    public static string GetCountDown(DateTime from, DateTime to) => (from - to).ToGameCountDown();

    public static long GetDebugTime() => 1611618450;

    public static string Format(string msg, object first, object second) => string.Format(CultureInfo.InvariantCulture, msg, first, second);

    public static int GetRedDotNum() => PortraitUIMobileMainBattlePassPanel.GetRedDotNum();

    public static int GetFirstClickRedDotNum() => RedDotManager.ClickedInHistory(RedDotManager.Path_Root_BattlePass_First) ? 0 : 1;
}

/*
 * Passes the showing, hiding and refreshing of a window on to script functions handed over through
 * SetLuaFunctions. Before that call, or where null was given, the script part is skipped. Call
 * logs a script error instead of letting it reach the window's caller.
 */
using Common;
using NLua;
using NLua.Exceptions;

namespace Brindlex;

/// <summary>A window whose doings are functions of a script. Any of them may be missing.</summary>
public class UILuaWindowBase : UIWindowBase
{
    private LuaFunction luaOnShowFunc;
    private LuaFunction luaOnHideFunc;
    private LuaFunction luaOnRefresFunc;

    public void SetLuaFunctions(LuaFunction show, LuaFunction hide, LuaFunction refresh) => (luaOnShowFunc, luaOnHideFunc, luaOnRefresFunc) = (show, hide, refresh);

    public override void WindowOnShow() => Call(luaOnShowFunc);

    public override void WindowOnHide() => Call(luaOnHideFunc);

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        Call(luaOnRefresFunc);
    }

    public void Close() => window.OnBtnBack();

    private static void Call(LuaFunction function)
    {
        try
        {
            function?.Call();
        }
        catch (LuaException e)
        {
            // The inner exception, where there is one, carries the message of the actual cause.
            Log.Error($"{e.InnerException?.Message ?? e.Message}\n{e.StackTrace}");
        }
    }
}

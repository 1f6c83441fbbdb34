using System;
using Common;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Nickname, avatar, and the copy of the settings that the player's other devices get.</summary>
public static class ProfileRules
{
    /// <summary>Diamonds for every change of the name so far: the first one is free.</summary>
    private const int renamePrice = 100;

    private const int longestName = 16;
    private const int mostSettings = 64 * 1024;

    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestSetNickname, CallbackSetNickname>(SetNickname);
        table.On<PlayerRequestChangeHeadIndex, CallbackChangeHeadIndex>(ChangeHead);
        table.On<PlayerRequestGetConfigData, CallbackGetConfigData>(static (account, _) => new() { data = account.Others.SettingsOf(account.PlayerId).Text });
        table.On<PlayerRequestSaveConfigData, Callback>(SaveSettings);
    }

    private static CallbackSetNickname SetNickname(Account account, PlayerRequestSetNickname request)
    {
        // As others will see it: two who look the same have the same name.
        var name = ForeignText.Name(request.nickname).Trim();
        if (name.Length > longestName || !ForeignText.CanBeSeen(name) || request.nickname.AsSpan().Trim().ContainsAnyInRange('\0', '\x1f'))
        {
            throw new RefusedException(E_Code.E_PlayerRequestNicknameIsInvalid, "not a name");
        }

        var info = account.Info;
        if (name == info.nickname)
        {
            return Reply();
        }

        if (!name.Equals(info.nickname, StringComparison.OrdinalIgnoreCase) && account.Others.IsNameTaken(name))
        {
            throw new RefusedException(E_Code.E_PlayerRequestNicknameIsExist, name);
        }

        // The name that a new player is given is no change.
        if (!string.IsNullOrEmpty(info.nickname))
        {
            account.Pay(Account.Diamond, renamePrice * info.renameCount++);
        }

        info.nickname = name;
        return Reply();

        CallbackSetNickname Reply() => new() { nickname = name, renameCount = info.renameCount, leftDiamond = info.diamond };
    }

    private static CallbackChangeHeadIndex ChangeHead(Account account, PlayerRequestChangeHeadIndex request)
    {
        account.Info.headIndex = request.headIndex;
        return new CallbackChangeHeadIndex();
    }

    private static Callback SaveSettings(Account account, PlayerRequestSaveConfigData request)
    {
        if (request.data is { Length: > mostSettings })
        {
            throw new RefusedException(E_Code.E_BadRequest, "too long");
        }

        account.Others.SettingsOf(account.PlayerId).Text = request.data ?? "";
        return new Callback();
    }
}

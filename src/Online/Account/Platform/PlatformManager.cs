using System;
using System.Collections.Generic;
using purchase;

namespace Brindlex;

/// <summary>The shop that a build came from: who the player is there, how he pays, what he is shown.</summary>
public abstract class PlatformManager
{
    /// <summary>The game's number for the player; 0 until the login server has told it.</summary>
    public long playerid;

    /// <summary>The channel's account.</summary>
    public string uid;

    public string uname;
    public long createTime;

    /// <summary>Set by the title; both run on the main thread.</summary>
    public Action succeedLoginCallback;
    public Action succeedLogoutCallback;

    public static PlatformManager Instance { get; set; }

    /// <summary>False ends the program: it cannot go on without its platform.</summary>
    public abstract bool Setup();

    public abstract bool isSignIn { get; }

    /// <summary>The platform knows the player, not this device.</summary>
    public virtual bool NeedSignIn => false;

    /// <summary>A quick account that can be bound to a real one.</summary>
    public virtual bool VistorAccount => false;

    public virtual bool ShouldShowLoadingAd => false;

    public string GetUserId() => playerid.ToString();

    public string GetUserName() => uname;

    public string GetLanguage() => BuildVersionConfig.Instance.defaultLanguage switch
    {
        SystemLanguage.English => "english",
        SystemLanguage.Japanese => "japanese",
        SystemLanguage.ChineseTraditional => "tchinese",
        _ => "schinese",
    };

    /// <summary>Ends with <see cref="succeedLoginCallback"/>.</summary>
    public abstract void SignIn();

    public abstract void SignOut();

    public abstract void BindAccount(string bindType, Action successCallback);

    public abstract void PlayAd(Action successCallback, Action failedCallback);

    public abstract void Pay(ProductInfo product, int number, Action successCallback, Action failedCallback);

    public abstract void TrackEvent(string eventName, Dictionary<string, string> map);

    // What login requests tell of the device and of the way the player came.
    public abstract string GetDevOS();

    public abstract string GetFromCH();

    public abstract string GetAdChannel();

    public abstract string GetAdSubchannel();

    public abstract string GetDevUuid();
}

public static class PlatformManagerCreator
{
    public static PlatformManager Create() => PlatformManager.Instance = BuildVersionConfig.Instance.channelType switch
    {
        ChannelType.UserPwd => new CommonPlatformManager(),
        _ => new QVUnionPlatformManager(),
    };
}

/*
 * Runs one advert as a chain of two requests, both sent through QVSDKHelper.playAd and told apart
 * by event_type. Ask sends "couldPlayAd"; a good REQ_AD_READY answer sends "playAd", and a good
 * REQ_AD answer queues the success callback. An object serves a single advert, since isPlayed
 * stays set and Forget drops the callbacks at the end.
 */
using System;
using System.Collections.Generic;
using Common;
using GameLogic;

namespace Brindlex;

/// <summary>One advert: asks whether there is any, then has it shown.</summary>
/// <remarks>Until the next call with a result it receives all that the library says, also about the player's time.</remarks>
public sealed class QVUnionPlayADCallback(Action succeedPlayAdCallback, Action failedPlayAdCallback) : IQVSDKEngineCallback
{
    private const string placementId = "e29c04a8d1f6e3";

    private bool isPlayed;

    public void Ask() => Send("couldPlayAd");

    public void onQVSDKResult(int requestCode, int resultCode, string resultData)
    {
        Log.Info("onQVSDKResult PlayAD");
        switch (requestCode, resultCode)
        {
            // isPlayed keeps a repeated ready answer from starting the advert twice, and after
            // Forget the null callback shuts this case and the next one.
            case (QVSDKConst.REQ_AD_READY, QVSDKConst.RET_OK) when succeedPlayAdCallback != null && !isPlayed:
                Log.Info("广告可以播放，开始播放广告");
                isPlayed = true;
                Send("playAd");
                break;
            case (QVSDKConst.REQ_AD, QVSDKConst.RET_OK) when succeedPlayAdCallback != null:
                // The delegate is handed over before Forget clears it here, so the queued action
                // still runs, and a second REQ_AD answer finds nothing to call.
                GlobalActionManager.Instance.AddAction(succeedPlayAdCallback);
                Forget();
                Log.Info("成功播放广告");
                Log.Info("AD:" + resultData);
                break;
            case (QVSDKConst.REQ_AD_READY, QVSDKConst.RET_FAIL):
                GlobalActionManager.Instance.AddAction(failedPlayAdCallback);
                GlobalActionManager.Instance.AddAction(static () => ServiceNetworkManager.Instance.View.ShowHint(Localization.Get("Error_Hint_ADReady_Fail")));
                Forget();
                Log.Info("AD READY FAILED");
                Log.Info("AD:" + resultData);
                break;
            case (QVSDKConst.REQ_AD, QVSDKConst.RET_FAIL):
                Forget();
                Log.Info("AD PLAY FAILED");
                break;
        }
    }

    private void Forget() => succeedPlayAdCallback = failedPlayAdCallback = null;

    private void Send(string eventType) =>
        QVSDKHelper.playAd(new Dictionary<string, string> { ["placement_id"] = placementId, ["adType"] = "1", ["event_type"] = eventType }, this);
}

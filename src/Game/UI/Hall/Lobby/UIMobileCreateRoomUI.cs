using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>How hard the run will be and who chooses the way, before a room opens or strangers are looked for.</summary>
public sealed class UIMobileCreateRoomUI : UIWindowBase, ISampled
{
    // One is on in each row: the difficulties from 1 on, the kinds of votes from 0 on.
    public Toggle[] difficultyToggles;
    public Toggle[] voteModeToggles;

    /// <summary>The hardest opens to whoever has mastered the one before.</summary>
    public GameObject occLockedDetail;
    public GameObject hardLock;

    public GameObject createBtn;
    public GameObject matchBtn;

    public override void Init()
    {
        if (!Inited)
        {
            base.Init();
            Difficulties.Bind(difficultyToggles);
            SettingRows.Listen(voteModeToggles, static choice => GameManager.ChangeVoteType((VoteType)choice));
        }
    }

    /// <param name="isMatch">Strangers are looked for; otherwise the room is for friends.</param>
    public void Show(bool isMatch)
    {
        Difficulties.Show(difficultyToggles, hardLock);
        SettingRows.Show(voteModeToggles, (int)VoteManager.Instance.RoomVoteType);
        occLockedDetail.SetActive(Difficulties.IsHardLocked);
        createBtn.SetActive(!isMatch);
        matchBtn.SetActive(isMatch);
    }

    public void ShowSample() => Show(false);

    private void CreateRoom()
    {
        Close();
        UIMobileMultiplayerUI.CreatePrivateRoom();
    }

    private void StartMatchGame()
    {
        Close();
        UIMobileMultiplayerUI.JoinMatch();
    }

    private void Close() => window.OnBtnBack();
}

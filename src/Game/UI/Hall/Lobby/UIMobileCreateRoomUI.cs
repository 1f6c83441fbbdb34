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

    public GameObject createBtn;
    public GameObject matchBtn;

    private static GameDifficulty Difficulty => GameLogic.GameManager.Instance.CurrGameDifficulty;

    public override void Init()
    {
        if (!Inited)
        {
            base.Init();
            SettingRows.Bind(difficultyToggles, static choice => GameManager.ChangeGameDifficulty((GameDifficulty)(choice + 1)));
            SettingRows.Bind(voteModeToggles, static choice => GameManager.ChangeVoteType((VoteType)choice));
        }
    }

    /// <param name="isMatch">Strangers are looked for; otherwise the room is for friends.</param>
    public void Show(bool isMatch)
    {
        GameManager.ChangeGameDifficulty(GameManager.ChosenDifficulty);
        SettingRows.Show(difficultyToggles, (int)Difficulty - 1);
        SettingRows.Show(voteModeToggles, (int)VoteManager.Instance.PreVoteType);
        occLockedDetail.SetActive(UIMobileSingleplayUI.IsHardLocked);
        createBtn.SetActive(!isMatch);
        matchBtn.SetActive(isMatch);
    }

    public void ShowSample() => Show(false);

    private void CreateRoom()
    {
        if (IsOpen())
        {
            Close();
            UIMobileMultiplayerUI.CreatePrivateRoom();
        }
    }

    private void StartMatchGame()
    {
        if (IsOpen())
        {
            Close();
            UIMobileMultiplayerUI.JoinMatch();
        }
    }

    private static bool IsOpen()
    {
        if (Difficulty != GameDifficulty.DifficultyHard || !UIMobileSingleplayUI.IsHardLocked)
        {
            return true;
        }

        UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("Menu_Not_Yet"));
        return false;
    }

    private void Close() => window.OnBtnBack();
}

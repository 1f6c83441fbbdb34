/*
 * Lists the invitations that the invite manager holds, one row each, and passes on the player's
 * answer. The window listens to ReceiveInvite only while it is shown; a new invitation or a
 * refusal leads to Refresh, which redraws the whole list from the manager. A row keeps the
 * invitation it was last given and hands it to Answer on the window above it. Accepting closes the
 * window and leaves the joining to UIMobileMultiplayerUI.
 */
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Friends who have called the player into their lobbies.</summary>
public sealed class UIMobileAcceptFriendInvite : UIWindowBase, ISampled
{
    public UIMobileInvitation template;
    public GameObject emptyView;

    private CellPool<UIMobileInvitation> rows;

    private static MatchmakingInviteManager Invitations => MatchmakingInviteManager.Instance;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Invitations.ReceiveInvite += Refresh;
        ShowAll();
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        Invitations.ReceiveInvite -= Refresh;
    }

    public void ShowSample() => Show([new() { lobbySimpleData = new() { chapter = 2, numLobbyMembers = 1, lobbyMemberLimit = 4, ownerPlayerLevel = 12, ownerName = "Ash" } }]);

    /// <summary>The player goes there, or not.</summary>
    public void Answer(InviteDataWrap invitation, bool accept)
    {
        if (accept)
        {
            Close();
            UIMobileMultiplayerUI.Accept(invitation);
        }
        else
        {
            Invitations.SetInviteWrap(invitation);
            Refresh();
        }
    }

    /// <summary>
    /// Covers a window that is destroyed without being hidden first; taking off a handler that is
    /// no longer there does nothing.
    /// </summary>
    protected override void OnDestroy() => Invitations.ReceiveInvite -= Refresh;

    /// <summary>Other friends move into the rows: the next press may still be meant for those who stood there.</summary>
    private void Refresh()
    {
        UIEvents.HoldBack();
        ShowAll();
    }

    private void ShowAll() => Show([.. Invitations.ReveiveInviteList]);

    private void Show(InviteDataWrap[] invitations)
    {
        // The pool is made on the first call, whether that comes from WindowOnShow or ShowSample.
        // Invitations are read by cell index, so it must give no more cells than asked for.
        var cells = (rows ??= new(template)).Show(invitations.Length);
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].Show(invitations[i]);
        }

        emptyView.SetActive(invitations.Length == 0);
    }

    private void Close() => window.OnBtnBack();
}

/// <summary>A lobby into which a friend calls.</summary>
public sealed class UIMobileInvitation : Component
{
    public Label levelName;
    public Label ownerName;
    public Label ownerLevel;
    public Label ownerProgress;
    public Image ownerHead;
    public Label lobbyPlayerValue;

    private InviteDataWrap invitation;

    private UIMobileAcceptFriendInvite List => GetComponentInParent<UIMobileAcceptFriendInvite>();

    public void Show(InviteDataWrap received)
    {
        invitation = received;
        var lobby = received.lobbySimpleData;
        levelName.Text = Planet.PlaceOf(lobby.chapter);
        ownerName.Text = lobby.ownerName;
        ownerLevel.Text = StringPool.GetCachedString(lobby.ownerPlayerLevel);
        ownerProgress.Text = UIElementLobbyNew.ProgressOf(lobby);
        ownerHead.Sprite = FriendTexts.Face(lobby.ownerHeadIndex);
        lobbyPlayerValue.Text = $"{lobby.numLobbyMembers}/{lobby.lobbyMemberLimit}";
    }

    private void AcceptInvite()
    {
        // Checked before Answer, which would close the list: without enough stamina the player
        // gets the hint and the invitation stays in its row. RejectInvite asks for none.
        if (UIMobileMultiplayerUI.HasStamina("NoticeError_NoEnoughStamina_To_AccpetBattle_Apply"))
        {
            List.Answer(invitation, true);
        }
    }

    private void RejectInvite() => List.Answer(invitation, false);
}

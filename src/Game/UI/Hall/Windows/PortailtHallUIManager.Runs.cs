using GameLogic;

namespace Brindlex;

// The ways into a run.
public sealed partial class PortailtHallUIManager
{
    /// <param name="chapter">Counted through all planets.</param>
    public static void EnterChapter(int chapter)
    {
        var game = GameManager.Instance;
        game.GameStartPresetDataInstance.PresetChapter = chapter;
        game.GameStartPresetDataInstance.SelectedHeroIndex = PlayerSaveData.Current.lastSelectIndex;
        UIManager.Instance.StartSinglePlayerPrepare(_ => game.HallToGame(), null);
    }

    public static void EnterChapter(int planet, int chapterindex) => EnterChapter(ChapterDataManager.Instance.GetConvertedChapter(planet, chapterindex));
}

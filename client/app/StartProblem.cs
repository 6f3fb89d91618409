/*
 * Picks a sentence by the kind of lack and the language, puts the name into it and shows it in a
 * system message. Program hands Show to Game.Run as a callback. The texts stand in the code
 * because no bundle has been read at that point.
 */
namespace Vorrelund;

/// <summary>Tells the player why the game cannot open its window. The tables with its texts are not there yet.</summary>
internal static class StartProblem
{
    public static void Show(Lack lack, string name)
    {
        // The first matching arm wins, so the general ones must stay last. The OpenGL sentences
        // have no {0}, and string.Format then leaves the name out.
        var text = (lack, Settings.Instance.Language) switch
        {
            (Lack.OpenGL, Language.ChineseSimplified) => "游戏需要 OpenGL 3.3，请安装或更新显卡驱动程序。",
            (Lack.OpenGL, Language.ChineseTraditional) => "遊戲需要 OpenGL 3.3，請安裝或更新顯示卡驅動程式。",
            (Lack.OpenGL, _) => "The game needs OpenGL 3.3: please install or update the driver of your graphics card.",
            (Lack.Library, Language.ChineseSimplified) => "游戏需要系统库 {0}，请先安装。",
            (Lack.Library, Language.ChineseTraditional) => "遊戲需要系統程式庫 {0}，請先安裝。",
            (Lack.Library, _) => "The game needs the library {0}, which this computer lacks: please install it.",
            (_, Language.ChineseSimplified) => "文件缺失或损坏：{0}。请重新安装游戏。",
            (_, Language.ChineseTraditional) => "檔案遺失或損壞：{0}。請重新安裝遊戲。",
            _ => "Missing or damaged files: {0}. Please reinstall the game.",
        };
        SystemMessage.Show("Vorrelund", string.Format(text, name));
    }
}

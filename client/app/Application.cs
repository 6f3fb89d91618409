namespace Vorrelund;

/// <summary>
/// Starts, runs and stops the parts of the game, always in the same order: what the servers sent is there before the stage looks,
/// a window that the stage opens is updated in the same frame, and what anybody asks to be loaded begins at its end.
/// </summary>
public class Application
{
    public static Application Instance => Game.Current.Single<Application>();

    public void Setup()
    {
        Game.FinePicture = Settings.Instance.FinePicture ?? Game.FinePicture;
        Text.Traditional = Settings.Instance.Language == Language.ChineseTraditional;
        Text.Translate = kind => uint.TryParse(kind, out uint number) ? Utility.GetText(number) : kind;
        Environment.Instance.ReadArguments();
        SoundSystem.Instance.Initialise();
        GUISystem.Instance.Initialise();
        PlayerSettingManager.ReadPrefers();
        StageManager.Instance.SetCurrentStage<StageLogin>();
    }

    public void Update(float deltaTime)
    {
        ServerProxyManager.Instance.Update(deltaTime);
        StageManager.Instance.Update(deltaTime);
        GUISystem.Instance.Update(deltaTime);
        SoundSystem.Instance.Update();
        AssetBundleManager.Instance.Update(deltaTime);
    }

    public void LateUpdate(float deltaTime)
    {
        StageManager.Instance.LateUpdate(deltaTime);
        GUISystem.Instance.LateUpdate(deltaTime);
        ScreenTrace.Instance.Update();
    }

    public void FixedUpdate(float deltaTime)
    {
        StageManager.Instance.FixedUpdate(deltaTime);
        GUISystem.Instance.FixedUpdate(deltaTime);
    }

    /// <summary>Closes the connections first, so that the loss of one does not open the login stage.</summary>
    public void Shutdown()
    {
        ServerProxyManager.Instance.Shutdown();
        StageManager.Instance.Shutdown();
        PlayerSettingManager.SavePrefers();
    }

    public void Quit() => Game.Quit();
}

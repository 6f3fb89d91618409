using System.Collections;
using Step = Vorrelund.BattleTutorial.Step;

namespace Vorrelund;

/// <summary>What the tutorial tells the player, one panel at a time. Those that wait for a click are typed out first.</summary>
public class GUIEntityBattleTutorial : GUIEntity
{
    public enum Panel { Welcome, Move, OpenDoor, WaitOpenDoor, Loot, WaitLoot, LootEnd, SafeZone, SafeZoneEnd, Enemy, Congratulation, Count }

    private const uint TextFirstInstruction = 15072;
    private const float LetterTime = 0.03f, PulseTime = 0.8f, CongratulationDelay = 1;

    private readonly StateMachine mStateMachine = new();
    private Node[] mPanels = [];
    private Panel mPanel;

    public override void Initialise()
    {
        Open("BattleTutorial");
        mPanels = [.. Enumerable.Range(0, (int)Panel.Count).Select(index => mWindow.Get($"Panel{index}"))];
        foreach (var panel in mPanels.Where(panel => panel.Find("Click") != null)) panel.AddButton("Click", HandlePanelClicked);
        SetPanel(Panel.Welcome);
    }

    public override void Update(float deltaTime) => mStateMachine.Update();

    public void SetPanel(Panel panel)
    {
        mPanel = panel;
        foreach (var (index, node) in mPanels.Index()) node.Active = index == (int)panel;
        mStateMachine.Clear();

        var shown = mPanels[(int)panel];
        string instruction = Utility.GetText(TextFirstInstruction + (uint)panel);
        var text = shown.Get<Text>("Background/Text");
        var click = shown.Find("Click");
        text.Content = click == null ? instruction : "";
        if (click == null) return;
        click.Active = false;
        if (panel == Panel.Congratulation)
        {
            shown.Active = false;
            mStateMachine.PushState(UtilityStates.Delay(CongratulationDelay));
        }
        mStateMachine.PushState(Type(shown, text, instruction, click));
    }

    /// <summary>True while the panel waits for a click. The keys do not walk meanwhile.</summary>
    public bool IsBlockAll() => mPanels[(int)mPanel].Find("Click") != null;

    /// <summary>The panel's button; null unless it is offered now.</summary>
    public Node? GetButton() => mPanels[(int)mPanel].Find("Click") is { ActiveInScene: true } button ? button : null;

    // ---------- typing

    /// <summary>Types the text by the clock, so that it takes as long on a slow machine.</summary>
    private static IEnumerable Type(Node panel, Text text, string instruction, Node click)
    {
        panel.Active = true;
        float ahead = 0;
        foreach (string typed in GetTypingSteps(instruction))
        {
            text.Content = typed;
            ahead += LetterTime;
            while (ahead > 0)
            {
                yield return StateMachine.InnerState.OnUpdate;
                ahead -= Game.FrameTime;
            }
        }

        click.Active = true;
        var caption = click.Get("Text");
        new TweenRunner(caption).StartTween(
            new EaseTween(0, 1, PulseTime, value => caption.Opacity = value) { ease = Ease.EaseOutCirc, loopStyle = LoopStyle.Pingpong });
    }

    /// <summary>Ever longer beginnings of the text. A colour tag comes whole and is always closed; a "&lt;" that begins none is a letter.</summary>
    public static IEnumerable<string> GetTypingSteps(string text)
    {
        bool colored = false;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == '<' && text.IndexOf('>', i) is >= 0 and var end)
            {
                colored = text[i + 1] != '/';
                i = end;
            }
            yield return text[..(i + 1)] + (colored ? "</color>" : "");
        }
    }

    // ---------- going on

    private void HandlePanelClicked()
    {
        if (Utility.GetBattle() is not BattleTutorial battle) return;
        switch (mPanel)
        {
            case Panel.Welcome: battle.SetStep(Step.STEP_MOVE_TO_DOOR); break;
            case Panel.OpenDoor: SetPanel(Panel.WaitOpenDoor); break;
            case Panel.Loot: SetPanel(Panel.WaitLoot); break;
            case Panel.LootEnd: Begin(Step.STEP_SAFE_ZONE); break;
            case Panel.SafeZoneEnd: Begin(Step.STEP_ENEMY); break;
            case Panel.Congratulation:
                mPanels[(int)mPanel].Active = false;
                Begin(Step.STEP_END);
                break;
        }

        void Begin(Step step)
        {
            RequestTutorialStep(step);
            battle.SetStep(step);
        }
    }

    /// <summary>Tells the battle's server, which brings what the step needs.</summary>
    public static void RequestTutorialStep(Step step)
        => ServerProxyManager.Instance.GetBattleTcpServerProxy()?.Send(new NetPacket(NetMessage.MSG_TUTORIAL_STEP).Push((ushort)step));

    /// <summary>Tells the account, which remembers how far the player has come.</summary>
    public static void RequestTutorialMark(Step step) => Send(new NetPacket(NetMessage.MSG_TUTORIAL_MARK).Push((ushort)step));
}

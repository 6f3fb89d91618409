namespace Vorrelund.Server;

/// <summary>Learning to play. The game tells how far somebody has come, and hears nothing back.</summary>
internal static class Tutorial
{
    [Answers(NetMessage.MSG_TUTORIAL_MARK)]
    internal static void Mark(Visitor visitor, Request request)
        => visitor.Player.TutorialStep = Math.Max(visitor.Player.TutorialStep, request.U16());
}

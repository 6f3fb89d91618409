namespace Vorrelund;

/// <summary>The rest of a message cannot be understood. It is left out; the connection goes on with the next message.</summary>
public class UnreadableMessageException(string message) : Exception(message);

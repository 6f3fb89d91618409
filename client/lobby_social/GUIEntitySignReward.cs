namespace Vorrelund;

/// A present for each day.
public class GUIEntitySignReward() : GUIEntityComing(15070);

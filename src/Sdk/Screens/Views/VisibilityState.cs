namespace TovraSDK;

/// <summary>How much there is to see of a view.</summary>
public enum VisibilityState { Visible, NotVisible, Hiding, Showing }

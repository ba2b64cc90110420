/// <summary>Why states go to war. The rows before belong to the reasons by their numbers. Rows of <c>gwn_war_reason</c>.</summary>
public enum WarReasonText
{
    Caption = 12,
}

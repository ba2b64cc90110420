/// <summary>What befell a place; stands between two names. Rows of <c>gwn_mail</c>.</summary>
public enum MailText
{
    AttackedYour = 0,
    Revolted = 2,
    BesiegedYour = 3,
}

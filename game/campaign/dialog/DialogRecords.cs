/// <summary>One conversation. It begins at the first entry whose condition holds.</summary>
public class ClassDialog
{
    public string name = "";
    public ClassDialogElement[] element = [];
}

/// <summary>One node of a conversation.</summary>
public class ClassDialogElement
{
    public string name = "";
    public EnumDialogCommander command;
    public EnumDialogType type;
    /// <summary>Runs whenever the node is reached.</summary>
    public ClassDialogFunction function = new();
    public ClassDialogCondition condition = new();
    /// <summary>What the respondent says here.</summary>
    public ClassAnswer[] answer = [];
    /// <summary>What the player says to come here.</summary>
    public ClassAnswer[] question = [];
    /// <summary>The player's replies, or the candidates of a node that chooses by itself.</summary>
    public ClassDialogElement[] element = [];
}

/// <summary>One block of speech; silent unless its condition holds.</summary>
public class ClassAnswer
{
    public EnumDialogElementType type;
    public ClassDialogCondition condition = new();
    public ClassAnswerElement[] element = [];
}

/// <summary>One text of a block.</summary>
public class ClassAnswerElement
{
    public string name = "";
    /// <summary>A row, or a position in the respondent's life story.</summary>
    public int text;
    public EnumDialogTextType type;
    public ClassDialogInsert insert = new();
    public ClassDialogCondition condition = new();
}

/// <summary>What fills the marks of a row: one of the inserts at random, or all in order.</summary>
public class ClassDialogInsert
{
    public EnumDialogElementType type;
    public ClassDialogInsertElement[] insert = [];
}

/// <summary>What fills one mark. A number comes before a text, and a text before the kind.</summary>
public class ClassDialogInsertElement
{
    public EnumAnswerInsert insert;
    public EnumInsertUnit unit;
    public int insert_int;
    public string insert_text = "";
    public string symbol = "*";
}

public class ClassDialogCondition
{
    public EnumDialogConditionType type;
    public ClassDialogConditionElement[] element = [];
}

public class ClassDialogConditionElement
{
    public EnumInsertUnit unit;
    public EnumAnswerCondition condition;
    public EnumDialogParam dialog_param;
    public EnumBotTownDialog dialog_param_bot;
    public EnumCompareType compare;
    public int param;
    /// <summary>The outcome for which the element holds.</summary>
    public bool value_bool;
    public int value_int;
    public float value_float;
}

public class ClassDialogFunction
{
    public ClassDialogFunctionElement[] element = [];
}

public class ClassDialogFunctionElement
{
    public EnumDialogFunction type;
    public EnumDialogParam dialog_param;
    public EnumBotTownDialog dialog_param_bot;
    public EnumInsertUnit unit;
    public bool value_bool;
    public int value_int;
    public float value_float;
}

/// <summary>A reply with a function of its own, in the form that came before the nodes.</summary>
public class ClassQuestion
{
    public EnumDialogElementType type;
    public EnumDialogFunction function;
    public ClassAnswerElement[] element = [];
}

/// <summary>One reply on display.</summary>
public class sc_dialog_button : Component
{
    public sc_dialog? script_dialog;
    public ClassDialogFunctionElement function = new();
    /// <summary>Runs in place of the function when the condition fails.</summary>
    public ClassDialogFunctionElement condition_function = new();
    public ClassDialogConditionElement condition = new();
    /// <summary>The child of the displayed node that the reply leads to.</summary>
    public int index;
    public UiButton button;
    public UiText text;
    /// <summary>Shows the key that chooses the reply.</summary>
    public UiText text_key;

    public void Press()
    {
        if (script_dialog.Alive())
        {
            script_dialog.PressButton(this);
        }
    }
}

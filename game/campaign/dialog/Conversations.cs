using System.Globalization;

namespace Oathfield.Content;

/// <summary>Makes the conversation trees from <c>content/conversations</c>, whose README tells how they are written.</summary>
public sealed class Conversations
{
    public const string Folder = "conversations";

    private readonly Dictionary<string, Line> lines = [];
    private readonly Dictionary<string, Node> written = [];
    private readonly Dictionary<string, ClassDialogElement> made = [];
    private readonly HashSet<string> reached = [];
    private readonly HashSet<string> spoken = [];

    /// <exception cref="InvalidDataException">Names the record that is written twice, or that names what does not exist.</exception>
    public Conversations(IEnumerable<Line> allLines, IEnumerable<Node> allNodes)
    {
        foreach (var line in allLines)
        {
            Require(lines.TryAdd(line.Id, line), $"the line '{line.Id}' is written twice");
        }

        foreach (var node in allNodes)
        {
            Require(written.TryAdd(node.Id, node), $"the node '{node.Id}' is written twice");
        }

        Trees = [.. Enum.GetNames<EnumDialog>().Select(name => new ClassDialog { name = name, element = Replies(name) })];
    }

    /// <summary>By <see cref="EnumDialog"/>.</summary>
    public ClassDialog[] Trees { get; }

    /// <summary>Every node that some conversation leads to.</summary>
    public IReadOnlyCollection<ClassDialogElement> Nodes => made.Values;

    /// <summary>The nodes and lines that none does.</summary>
    public IEnumerable<string> Unused => written.Keys.Except(reached).Concat(lines.Keys.Except(spoken));

    public static Conversations Read() => new(ReadLines(), ReadNodes());

    public static Line[] ReadLines() => ContentJson.Read<Line[]>($"{Folder}/lines.json");

    public static Node[] ReadNodes() =>
    [
        .. Directory.GetFiles(ContentFolder.PathOf($"{Folder}/trees"), "*.json").Order()
            .SelectMany(path => ContentJson.Read<Node[]>($"{Folder}/trees/{Path.GetFileName(path)}")),
    ];

    /// <summary>"[not] [my|their] Kind [Which] [=|&gt;|&lt;] [number]".</summary>
    public static ClassDialogConditionElement Condition(string text)
    {
        var words = new Phrase(text);
        var asked = new ClassDialogConditionElement { value_bool = !words.Take("not"), unit = words.Side() };
        asked.condition = words.Name<EnumAnswerCondition>();
        switch (asked.condition)
        {
            case EnumAnswerCondition.Memory:
                asked.dialog_param = words.Name<EnumDialogParam>();
                break;
            case EnumAnswerCondition.Townsman:
                asked.dialog_param_bot = words.Name<EnumBotTownDialog>();
                break;
            case EnumAnswerCondition.Whim:
                asked.param = (int)words.Name<EnumDialogMove>();
                break;
            case EnumAnswerCondition.SawVisitor:
                asked.param = words.Number();
                break;
        }

        if (!words.Take("="))
        {
            asked.compare = words.Take(">") ? EnumCompareType.Greater : words.Take("<") ? EnumCompareType.Less : EnumCompareType.Equal;
        }

        asked.value_float = asked.value_int = words.Number();
        words.End();
        return asked;
    }

    /// <summary>"[my|their] Kind [Which] [number]".</summary>
    public static ClassDialogFunctionElement Function(string text)
    {
        var words = new Phrase(text);
        var function = new ClassDialogFunctionElement { unit = words.Side(), type = words.Name<EnumDialogFunction>() };
        if (function.type == EnumDialogFunction.Remember)
        {
            function.dialog_param = words.Name<EnumDialogParam>();
        }

        if (function.type == EnumDialogFunction.SetTownsman)
        {
            function.dialog_param_bot = words.Name<EnumBotTownDialog>();
        }

        function.value_int = function.type == EnumDialogFunction.OpenWindow ? (int)words.Name<EnumGWN>() : words.Number();
        words.End();
        return function;
    }

    /// <summary>"[my|their] Kind", or a number.</summary>
    public static ClassDialogInsertElement Insert(string mark, string text)
    {
        var words = new Phrase(text);
        var insert = new ClassDialogInsertElement { symbol = mark, unit = words.Side(), insert_int = words.Number() };
        if (insert.insert_int == 0)
        {
            insert.insert = words.Name<EnumAnswerInsert>();
        }

        words.End();
        return insert;
    }

    private static void Require(bool holds, string fault)
    {
        if (!holds)
        {
            throw new InvalidDataException($"{Folder}: {fault}");
        }
    }

    private static ClassDialogCondition Conditions(Conditional record)
    {
        Require(record.When.Length == 0 || record.Any.Length == 0, $"'{record.Id}' has both 'when' and 'any'");
        return record.Any.Length > 0
            ? new() { type = EnumDialogConditionType.One, element = [.. record.Any.Select(Condition)] }
            : new() { element = [.. record.When.Select(Condition)] };
    }

    private Node Written(string id)
    {
        Require(written.ContainsKey(id), $"there is no node '{id}'");
        return written[id];
    }

    private ClassDialogElement[] Replies(string id)
    {
        reached.Add(id);
        return [.. Written(id).Next.SelectMany(next => next is ['@', .. var other] ? Replies(other) : [Make(next)])];
    }

    private ClassDialogElement Make(string id)
    {
        if (made.TryGetValue(id, out var element))
        {
            return element;
        }

        // Listed before its replies are made, for they may lead back to it.
        var node = Written(id);
        element = made[id] = new()
        {
            name = id,
            type = node.Type,
            condition = Conditions(node),
            function = new() { element = [.. node.Do.Select(Function)] },
            question = [.. node.Ask.Select(Block)],
            answer = [.. node.Say.Select(Block)],
        };
        element.element = Replies(id);
        return element;
    }

    private ClassAnswer Block(string id)
    {
        Require(lines.ContainsKey(id), $"there is no line '{id}'");
        spoken.Add(id);
        var line = lines[id];
        var inserts = new ClassDialogInsert
        {
            type = EnumDialogElementType.Append,
            insert = [.. line.Fill.Select(fill => Insert(fill.Key, fill.Value))],
        };
        return new()
        {
            condition = Conditions(line),
            element = [.. line.Rows.Select(row => new ClassAnswerElement { name = id, text = row, type = line.From, insert = inserts })],
        };
    }

    public abstract class Conditional
    {
        public string Id = "";
        public string[] When = [];
        public string[] Any = [];
    }

    /// <summary>Something that can be said: one of its rows at random.</summary>
    public sealed class Line : Conditional
    {
        public int[] Rows = [];
        public EnumDialogTextType From;
        public Dictionary<string, string> Fill = [];
    }

    public sealed class Node : Conditional
    {
        public EnumDialogType Type;
        public string[] Ask = [];
        public string[] Do = [];
        public string[] Say = [];
        public string[] Next = [];
    }

    /// <summary>The words of a condition, a function or an insert, taken from the front.</summary>
    private sealed class Phrase(string text)
    {
        private readonly Queue<string> words = new(text.Split(' '));

        private string Next => words.TryPeek(out string? word) ? word : "";

        public bool Take(string word) => Next == word && words.TryDequeue(out _);

        public EnumInsertUnit Side() => !Take("my") && Take("their") ? EnumInsertUnit.Respondent : EnumInsertUnit.Player;

        public int Number() => int.TryParse(Next, CultureInfo.InvariantCulture, out int number) && Take(Next) ? number : 0;

        public T Name<T>() where T : struct, Enum
        {
            Require(Enum.IsDefined(typeof(T), Next), $"'{Next}' in '{text}' is no {typeof(T).Name}");
            return Enum.Parse<T>(words.Dequeue());
        }

        public void End() => Require(words.Count == 0, $"'{Next}' in '{text}' is a word too many");
    }
}

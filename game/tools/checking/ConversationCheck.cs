/*
 * Walks the dialog trees and reports texts without a row, marks that nothing fills, faulty choices
 * and talks that the player could not leave. Faults collects everything through three overloads of
 * FaultsOf: one for a line of text, one for a node and one for a whole tree. The first two look at
 * their subject alone. The third gathers all nodes that a tree can reach and works back from the
 * ones that end a talk. Nothing is changed, and the faults come back as readable lines.
 */
using Oathfield.Content;

namespace Oathfield.Tools;

/// <summary>Proves that the conversations name only rows that exist, leave no mark unfilled, and never hold the player fast.</summary>
public static class ConversationCheck
{
    /// <summary>
    /// Characters in a text that stand for something put in when it is shown; each one used needs
    /// an insert with that symbol.
    /// </summary>
    private const string Marks = "*&$";

    /// <summary>What is wrong with the conversations, a line for each fault.</summary>
    public static List<string> Faults(Conversations talks, sc_info info)
    {
        // Each such hero brings his own list of text rows, and a line of type History points into
        // all of them.
        var stories = info.unit.Where(person => person.unit_info > 0).Select(hero => hero.history).ToList();
        var texts = talks.Nodes.SelectMany(node => node.answer.Concat(node.question)).SelectMany(block => block.element);
        return
        [
            .. talks.Unused.Select(id => $"nothing leads to '{id}'"),
            .. texts.SelectMany(text => FaultsOf(text, stories)).Distinct(),
            .. talks.Nodes.SelectMany(FaultsOf),
            .. talks.Trees.SelectMany(FaultsOf),
        ];
    }

    /// <summary>
    /// A History line holds a position in each hero's story, another line holds the row itself.
    /// Position 2 with stories of three and two entries gives the third row of the first hero and 0
    /// for the second, who is reported.
    /// </summary>
    private static IEnumerable<string> FaultsOf(ClassAnswerElement text, List<int[]> stories)
    {
        var table = TextLibrary.Shared[text.type == EnumDialogTextType.unit_name ? "unit_name" : "gwn_dialog"];
        bool told = text.type == EnumDialogTextType.History;
        foreach (int row in told ? stories.Select(story => story.ElementAtOrDefault(text.text)) : [text.text])
        {
            // Row 0 in a story means that the hero has nothing there. The first column alone
            // decides whether a row exists.
            if (told && row == 0 || table[0].text.ElementAtOrDefault(row) is not { Length: > 0 })
            {
                yield return $"the line '{text.name}' names the missing row {row}";
                // The marks are read by indexing with this row, which must not happen when it is
                // missing.
                continue;
            }

            // Every language is searched, since a translation may use a mark that the others do
            // not. The same fault from two languages is merged by Distinct in Faults.
            foreach (char mark in table.SelectMany(column => column.text[row].Intersect(Marks)))
            {
                if (!text.insert.insert.Any(insert => insert.symbol == $"{mark}"))
                {
                    yield return $"the line '{text.name}' leaves the {mark} of row {row} unfilled";
                }
            }
        }
    }

    private static IEnumerable<string> FaultsOf(ClassDialogElement node)
    {
        if (node.type == EnumDialogType.Condition)
        {
            // The first candidate without a condition must be the last of all. At position 1 of 3
            // it would hide the third; with none, no candidate might fit.
            if (Array.FindIndex(node.element, Always) is var sure && (sure < 0 || sure != node.element.Length - 1))
            {
                yield return $"of the candidates of '{node.name}' the last, and no other, must be without a condition";
            }
        }
        else if (node.type == EnumDialogType.Normal && node.element.Length > 0)
        {
            if (node.answer.Length == 0)
            {
                yield return $"'{node.name}' says nothing";
            }

            foreach (var reply in node.element.Where(reply => reply.question.Length == 0 && !HasStockLabel(reply)))
            {
                yield return $"the reply '{reply.name}' has no words";
            }
        }
        else if (node.type == EnumDialogType.Normal && (node.answer.Length > 0 || node.function.element.Length == 0))
        {
            // A node without replies is allowed only if it is silent and has a function, which
            // then carries the talk on.
            yield return $"'{node.name}' has no replies";
        }
    }

    private static IEnumerable<string> FaultsOf(ClassDialog tree)
    {
        if (!tree.element.Any(Always))
        {
            yield return $"'{tree.name}' may have no entry to begin at";
        }

        HashSet<ClassDialogElement> nodes = [.. tree.element];
        // Adds what the known nodes lead to until nothing new turns up. Leaving out known nodes
        // makes this end even when replies run in circles.
        while (nodes.SelectMany(node => node.element).Except(nodes).ToList() is [_, ..] further)
        {
            nodes.UnionWith(further);
        }

        // Grown from the ends backwards, so that a circle of nodes never counts as its own way out.
        HashSet<ClassDialogElement> open = [];
        // Each round adds the nodes whose way out is proved by those found before, until a round
        // finds none.
        while (nodes.Except(open).Where(LeadsOut).ToList() is [_, ..] found)
        {
            open.UnionWith(found);
        }

        foreach (var node in nodes.Except(open))
        {
            yield return $"in '{tree.name}' there is no sure way out of '{node.name}'";
        }

        // Where the game picks the next node, all choices must lead out; where the player picks,
        // one reply that is always offered is enough. A fight ends the talk whatever the node's
        // type.
        bool LeadsOut(ClassDialogElement node) => StartsFight(node) || node.type switch
        {
            EnumDialogType.Close or EnumDialogType.CloseAsBack or EnumDialogType.Books or EnumDialogType.Melodies => true,
            EnumDialogType.Condition or EnumDialogType.Random => node.element.All(open.Contains),
            EnumDialogType.Normal when node.element.Length > 0 => node.element.Where(Always).Any(open.Contains),

            // Lists, going back and functions that answer by themselves all return to where the talk has been.
            _ => tree.element.All(open.Contains),
        };
    }

    /// <summary>
    /// All conditions must hold and there are none, so it is met every time.
    /// </summary>
    private static bool Always(ClassDialogElement node) => node.condition is { type: EnumDialogConditionType.All, element: [] };

    private static bool HasStockLabel(ClassDialogElement node) =>
        node.type is EnumDialogType.Back or EnumDialogType.Restart or EnumDialogType.Close or EnumDialogType.CloseAsBack;

    private static bool StartsFight(ClassDialogElement node) =>
        node.function.element.Any(function => function is { type: EnumDialogFunction.OpenWindow, value_int: (int)EnumGWN.fight });
}

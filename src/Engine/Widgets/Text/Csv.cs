/*
 * Splits a text into rows of cells in one pass, gathering characters into a cell, cells into a row
 * and rows into the result.
 */
using System.Text;

namespace Ostrelle.Engine;

/// <summary>Comma-separated rows; quoted cells may hold commas, line breaks and doubled quotes. "\n" reads as a line break.</summary>
public static class Csv
{
    public static List<string[]> Read(string text)
    {
        var rows = new List<string[]>();
        var row = new List<string>();
        var cell = new StringBuilder();
        var isQuoted = false;
        for (var i = 0; i <= text.Length; i++)
        {
            // One step past the end reads as a line break, which stores a last row that lacks one,
            // even when its quote is still open.
            var c = i < text.Length ? text[i] : '\n';
            if (isQuoted && i < text.Length)
            {
                if (c != '"') cell.Append(c);
                else if (i + 1 < text.Length && text[i + 1] == '"') cell.Append(text[i++]);
                else isQuoted = false;
            }
            else if (c == '"' && cell.Length == 0) isQuoted = true;
            else if (c is ',' or '\n')
            {
                row.Add(cell.Replace("\\n", "\n").ToString());
                cell.Clear();
                if (c == ',') continue;
                // A blank line makes one empty cell and is dropped, while "," makes two and stays,
                // so a returned row has at least one cell.
                if (row.Count > 1 || row[0].Length > 0) rows.Add([.. row]);
                row.Clear();
            }
            else if (c != '\r') cell.Append(c);
        }
        return rows;
    }
}

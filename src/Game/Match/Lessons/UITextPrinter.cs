namespace Ostrelle.Game;

/// <summary>Types a label's text out, piece by piece.</summary>
public sealed class UITextPrinter : Component
{
    public enum PrintingFormat
    {
        NONE, LETTER_BY_LETTER, WORD_BY_WORD, LINE_BY_LINE,
    }

    public Action _OnPrintingDone;

    /// <summary>Seconds between two pieces.</summary>
    public float _Delay = 0.3f;
    public PrintingFormat _PrintingFormat;

    private Label mLabel;
    private string mText = "";

    /// <summary>The label forgets its key as soon as its text is changed.</summary>
    private string mKey = "";
    private string[] mSplittedString;
    private float mElapsedTime;
    private int mIndex;

    /// <summary>Takes the label's text and begins anew. One that is being typed already goes on.</summary>
    public void CacheText()
    {
        if (_PrintingFormat == PrintingFormat.NONE)
        {
            OnDone();
            return;
        }
        var text = mLabel.ProcessedText;
        if (text == mText || text.Length <= 1) return;
        (mText, mKey) = (text, mLabel.Key);
        mLabel.Text = "";
        (mElapsedTime, mIndex, mSplittedString) = (0, 0, null);
        Enabled = true;
    }

    /// <summary>Types a text from its beginning, also one that has just been typed.</summary>
    public void Print(string text)
    {
        (mText, mLabel.Text) = ("", text);
        CacheText();
    }

    /// <summary>Shows the rest at once.</summary>
    public void Complete()
    {
        mLabel.Text = mText;
        OnDone();
    }

    public void PrintFormattedText()
    {
        switch (_PrintingFormat)
        {
            case PrintingFormat.LETTER_BY_LETTER when mIndex < mText.Length: Append(mText[mIndex].ToString()); break;
            case PrintingFormat.WORD_BY_WORD: AppendPart(' '); break;
            case PrintingFormat.LINE_BY_LINE: AppendPart('\n'); break;
            default: OnDone(); break;
        }
    }

    public void OnTextLocalized()
    {
        if (mKey.Length > 0) mLabel.Key = mKey;
        CacheText();
    }

    public void Clear() => mLabel.Text = "";

    protected override void OnWake()
    {
        mLabel = Get<Label>();
        Localization.Changed.Add(OnTextLocalized);
        CacheText();
    }

    protected override void OnSwitchedOn()
    {
        CacheText();
        PrintFormattedText();
    }

    protected override void OnFrame()
    {
        if (mText.Length == 0) Enabled = false;
        // A slow frame has room for several pieces, or a text would take ages.
        for (mElapsedTime -= Clock.Delta; mElapsedTime <= 0 && Enabled;) PrintFormattedText();
    }

    private void AppendPart(char separator)
    {
        mSplittedString ??= mText.Split(separator);
        if (mIndex < mSplittedString.Length) Append((mIndex == 0 ? "" : " ") + mSplittedString[mIndex]);
        else OnDone();
    }

    private void Append(string part)
    {
        mLabel.Text += part;
        mElapsedTime += _Delay;
        mIndex++;
    }

    private void OnDone()
    {
        (mElapsedTime, mSplittedString) = (0, null);
        _OnPrintingDone?.Invoke();
        Enabled = false;
    }
}

import { AppError } from '../../core/utils/AppError';

/** How many characters an error message quotes from each side of the place where reading failed. */
const MAX_EXCERPT = 20;

/** Matches a number up to its exponent, even an incomplete one like "1.", so that the error can quote it. */
const NUMBER = /-?(?:0|[1-9]\d*)(?:\.\d*)?|\.\d*|-/y;
const EXPONENT = /[eE][+-]?\d*/y;

/**
 * Reads a JSON text from start to end, piece by piece as a `JsonType` requests it. If the text is malformed,
 * the error says exactly where and why.
 */
export class RecordReader {
  position = 0;

  /** @param isConfidential Error messages must not quote the text, only say where the error is. */
  constructor(
    readonly text: string,
    readonly isConfidential = false,
  ) {}

  /** Skips white space. Control characters count as white space, too. */
  skipSpace(): void {
    while (this.text.charCodeAt(this.position) < 33) this.position++;
  }

  /** Moves past `token` if it comes next. Returns whether it did. */
  take(token: string): boolean {
    if (!this.text.startsWith(token, this.position)) return false;
    this.position += token.length;
    return true;
  }

  require(token: string, reason = `Expected ${token}`): void {
    this.skipSpace();
    if (!this.take(token)) this.failReading(reason);
  }

  readText(reason = 'Expected string'): string {
    const content = this.readRawText(reason);
    return content.includes('\\') ? JSON.parse(`"${content}"`) : content;
  }

  /** Reads a text in quotation marks, but leaves its escape sequences as they are. */
  readRawText(reason: string): string {
    this.require('"', reason);
    const start = this.position;
    let end = start;
    for (;;) {
      end = this.text.indexOf('"', end);
      if (end < 0) this.failReading('unterminated string', start);
      this.position = end + 1;
      if (!this.#isEscaped(end, start)) return this.text.slice(start, end);
      end++;
    }
  }

  #isEscaped(position: number, start: number): boolean {
    let first = position;
    while (first > start && this.text[first - 1] === '\\') first--;
    return (position - first) % 2 === 1;
  }

  /** Returns the characters of a number. Unlike in standard JSON, ".5" is allowed and "0e5" is not. */
  readNumber(): string {
    this.skipSpace();
    const start = this.position;
    if (!/[-.\d]/.test(this.text.charAt(start))) this.failReading('number expected');
    const digits = this.#match(NUMBER);
    const number = /[1-9]/.test(digits) && /\d$/.test(digits) ? digits + this.#match(EXPONENT) : digits;
    if (/\d$/.test(number) && !/[-+.\deE]/.test(this.text.charAt(this.position))) return number;

    this.position = Math.min(this.position + 1, this.text.length);
    return this.failReading(
      `Invalid number ${this.quote(this.text.slice(start, this.position))}`,
      start,
      this.position,
    );
  }

  #match(part: RegExp): string {
    part.lastIndex = this.position;
    const found = part.exec(this.text)?.[0] ?? '';
    this.position += found.length;
    return found;
  }

  readBoolean(): boolean {
    this.skipSpace();
    const isTrue = this.take('true');
    if (!isTrue && !this.take('false')) this.failReading('expected boolean value');
    return isTrue;
  }

  /** Reads a list in brackets. `readElement` is called for each element and has to read it. */
  readList(readElement: () => void): void {
    this.require('[');
    this.skipSpace();
    if (this.take(']')) return;
    do {
      readElement();
      this.skipSpace();
    } while (this.take(','));
    this.require(']');
  }

  /** Skips a value of any kind. */
  skipAnyValue(): void {
    this.skipSpace();
    const first = this.text.charAt(this.position);
    switch (first) {
      case '"':
        this.readRawText('Expected string');
        return;
      case '[':
        this.readList(() => this.skipAnyValue());
        return;
      case '{':
        this.#skipObject();
        return;
      case 't':
        this.#skipWord('true');
        return;
      case 'f':
        this.#skipWord('false');
        return;
      case 'n':
        this.#skipWord('null');
        return;
    }
    if (/[-.\d]/.test(first)) {
      this.readNumber();
      return;
    }
    const code = (first.charCodeAt(0) || 0).toString(16).toUpperCase().padStart(2, '0');
    this.failReading(`invalid char ${this.quote(code)}`);
  }

  #skipObject(): void {
    this.require('{');
    this.skipSpace();
    if (this.take('}')) return;
    do {
      this.readRawText('expected string');
      this.require(':');
      this.skipAnyValue();
      this.skipSpace();
    } while (this.take(','));
    this.require('}');
  }

  #skipWord(word: string): void {
    this.position++;
    if (!this.take(word.slice(1))) this.failReading(`Expected ${word.slice(1)}`);
  }

  /** Throws an error about the text between `start` and `end`, and quotes what is around it. */
  failReading(reason: string, start = this.position, end = this.position): never {
    const { text } = this;
    const stop = Math.max(end, start + 1);
    const place = stop > start + 1 ? `characters ${start} - ${stop}` : `character ${start}`;
    if (this.isConfidential) throw new AppError(422, `${reason} at ${place}`);

    const middle = Math.floor((start + stop) / 2);
    const excerpt = [
      endOf(text.slice(0, start)),
      '  ---->  ',
      beginningOf(text.slice(start, middle)),
      endOf(text.slice(middle, stop)),
      '  <----  ',
      beginningOf(text.slice(stop)),
    ].join('');
    throw new AppError(422, `${reason} at ${place} in ${excerpt}`, { source: text, start, end: stop });
  }

  /** Throws an error about a value that is valid JSON, but not what was expected. */
  rejectValue(message: string): never {
    throw new AppError(422, message);
  }

  /** Returns a piece of the text for an error message, or "…" if the text is confidential. */
  quote(piece: string): string {
    return this.isConfidential ? '…' : piece;
  }
}

const beginningOf = (text: string) =>
  text.length > MAX_EXCERPT ? `${text.slice(0, MAX_EXCERPT)} ...` : text;
const endOf = (text: string) => (text.length > MAX_EXCERPT ? `... ${text.slice(-MAX_EXCERPT)}` : text);

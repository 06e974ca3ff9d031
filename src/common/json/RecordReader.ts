import { AppError } from '../../core/utils/AppError';

/** The longest piece of the text that a failure quotes on either side. */
const MAX_EXCERPT = 20;

/** As much of a number as stands at a place, also one that breaks off after a sign, a point or an exponent. */
const NUMBER = /-?(?:0|[1-9]\d*)(?:\.\d*)?|\.\d*|-/y;
const EXPONENT = /[eE][+-]?\d*/y;

/**
 * Goes forward once through a JSON text and tells exactly where and why it cannot go on. What the text means
 * is the business of the `JsonType` that reads it.
 */
export class RecordReader {
  position = 0;

  /** @param isConfidential failures tell the place alone and quote nothing of the text */
  constructor(
    readonly text: string,
    readonly isConfidential = false,
  ) {}

  /** White space is every character up to the blank, control characters included. */
  skipSpace(): void {
    while (this.text.charCodeAt(this.position) < 33) this.position++;
  }

  /** Passes `token` if it stands right here. */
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

  /** What stands between the quotation marks, its escapes as they are. */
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

  /** The characters of a number. A point may lead it; an exponent after nothing but zeros may not follow. */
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

  /** Reads a list in brackets; `readElement` takes each of its elements. */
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

  /** Passes over a value of any kind. */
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

  /** Fails over the form of the text, with the place and an excerpt. */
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

  /** Fails over a well-formed value that is not among those expected. */
  rejectValue(message: string): never {
    throw new AppError(422, message);
  }

  /** A piece of the text as a failure may show it. */
  quote(piece: string): string {
    return this.isConfidential ? '…' : piece;
  }
}

const beginningOf = (text: string) =>
  text.length > MAX_EXCERPT ? `${text.slice(0, MAX_EXCERPT)} ...` : text;
const endOf = (text: string) => (text.length > MAX_EXCERPT ? `... ${text.slice(-MAX_EXCERPT)}` : text);

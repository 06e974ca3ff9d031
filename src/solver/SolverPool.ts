/** Solves one position at a time. */
export interface SolverUnit {
  solve(text: string): Promise<string>;
  /** Gives the running position up: its promise rejects, if it had not ended by itself. */
  stop(): void;
}

export interface SolveOptions {
  /** Calls the question off: it rejects with the signal's reason, and its solver is soon free. */
  readonly signal?: AbortSignal;
  /** The question waits while any other does. */
  readonly background?: boolean;
  /** A solver takes the position up; until then it has only waited. */
  readonly onStart?: () => void;
}

interface Question {
  readonly text: string;
  readonly options: SolveOptions;
  readonly resolve: (reply: string) => void;
  readonly reject: (reason: unknown) => void;
  /** Who works on it now. */
  unit?: SolverUnit;
}

/** How long a position that was called off may still run, in ms. Nearly all are solved by then. */
const STOP_DELAY = 200;

/** Shares positions out among solvers, which are made when they are first needed. */
export class SolverPool {
  readonly #waiting: Question[] = [];
  readonly #running = new Set<Question>();
  readonly #idle: SolverUnit[] = [];
  readonly #followed = new WeakSet<AbortSignal>();
  #unmade: number;

  constructor(
    private readonly createUnit: () => SolverUnit,
    size: number,
  ) {
    this.#unmade = size;
  }

  async solve(text: string, options: SolveOptions = {}): Promise<string> {
    const { signal } = options;
    signal?.throwIfAborted();
    if (signal) this.#follow(signal);
    return new Promise<string>((resolve, reject) => this.#queue({ text, options, resolve, reject }));
  }

  /** A decision asks hundreds of questions with one signal: it gets one listener. */
  #follow(signal: AbortSignal): void {
    if (this.#followed.has(signal)) return;
    this.#followed.add(signal);
    signal.addEventListener('abort', () => {
      for (const question of [...this.#waiting, ...this.#running]) {
        if (question.options.signal === signal) this.#callOff(question);
      }
    });
  }

  #queue(question: Question): void {
    const place = question.options.background
      ? -1
      : this.#waiting.findIndex((other) => other.options.background);
    this.#waiting.splice(place < 0 ? this.#waiting.length : place, 0, question);
    this.#next();
  }

  #callOff(question: Question): void {
    question.reject(question.options.signal!.reason);
    const place = this.#waiting.indexOf(question);
    if (place >= 0) this.#waiting.splice(place, 1);
    else setTimeout(() => question.unit?.stop(), STOP_DELAY);
  }

  #next(): void {
    while (this.#waiting.length > 0) {
      const unit = this.#idle.pop() ?? this.#makeUnit();
      if (!unit) return;
      void this.#run(this.#waiting.shift()!, unit);
    }
  }

  #makeUnit(): SolverUnit | undefined {
    if (this.#unmade === 0) return undefined;
    this.#unmade--;
    return this.createUnit();
  }

  async #run(question: Question, unit: SolverUnit): Promise<void> {
    question.unit = unit;
    this.#running.add(question);
    question.options.onStart?.();
    await unit.solve(question.text).then(question.resolve, question.reject);
    question.unit = undefined;
    this.#running.delete(question);
    this.#idle.push(unit);
    this.#next();
  }
}

/** Solves one position at a time. */
export interface SolverUnit {
  solve(text: string): Promise<string>;
  /** Abandons the current position. Its promise rejects unless it has already been solved. */
  stop(): void;
}

export interface SolveOptions {
  /** Aborting this signal abandons the position. The promise then rejects with the signal's reason. */
  readonly signal?: AbortSignal;
  /** Whether to let all other positions go first, because nobody is waiting for this one. */
  readonly background?: boolean;
  /** Called when a solver starts to work on the position. Before that, the position may wait in a queue. */
  readonly onStart?: () => void;
}

/** A position that is being solved or waits for a solver. */
interface Question {
  readonly text: string;
  readonly options: SolveOptions;
  readonly resolve: (reply: string) => void;
  readonly reject: (reason: unknown) => void;
  /** The solver that is working on the position, or `undefined` while the position waits for its turn. */
  unit?: SolverUnit;
}

/**
 * How long a solver may go on with an abandoned position before it is stopped, in ms. It usually finishes in
 * time, which saves starting a new worker.
 */
const STOP_DELAY = 200;

/** Distributes positions among several solvers, which are created when they are first needed. */
export class SolverPool {
  readonly #waiting: Question[] = [];
  readonly #running = new Set<Question>();
  readonly #idle: SolverUnit[] = [];
  readonly #followed = new WeakSet<AbortSignal>();
  /** How many solvers may still be created. */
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

  /**
   * Waits for a signal to be aborted. Each signal gets only one listener, because a bot's decision uses the
   * same one for hundreds of positions.
   */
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

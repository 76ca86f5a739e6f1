/** Milliseconds of processor time that a client may use at once. */
const AT_ONCE = 1000;
/** The part of all time that a client may use once it has used up `AT_ONCE`. */
const OWN_PART = 0.1;

/**
 * Passes a client's messages on to the server. A client that has used too much processor time waits, so that others
 * have their turn. Some requests take a thousand times as long as others, and one client could send nothing else.
 */
export class Hearing {
  private spent = 0;
  private at = performance.now();
  private isResting = false;
  private waiting: Buffer[] = [];

  constructor(
    readonly hear: (bytes: Buffer) => void,
    /** Pauses the client's messages, or lets them come again. */
    readonly hold: (isHeld: boolean) => void,
  ) {}

  take(bytes: Buffer): void {
    if (this.isResting) this.waiting.push(bytes);
    else this.handle(bytes);
  }

  private handle(bytes: Buffer): void {
    const before = process.cpuUsage();
    this.hear(bytes);
    const { user, system } = process.cpuUsage(before);
    const now = performance.now();
    this.spent = Math.max(0, this.spent - (now - this.at) * OWN_PART) + (user + system) / 1000;
    this.at = now;
    if (this.spent <= AT_ONCE) return;
    this.rest();
    setTimeout(() => this.goOn(), (this.spent - AT_ONCE) / OWN_PART).unref();
  }

  /** Keeps the client's messages until `goOn`. */
  rest(): void {
    this.isResting = true;
    this.hold(true);
  }
  goOn(): void {
    this.isResting = false;
    while (this.waiting.length && !this.isResting) this.handle(this.waiting.shift()!);
    if (!this.isResting) this.hold(false);
  }
}

/**
 * Lets clients sign in one by one. Signing in takes long, and a hundred clients may come at once. Others have their
 * turn in between.
 */
export class Door {
  private waiting: (() => void)[] = [];

  enter(letIn: () => void): void {
    if (this.waiting.push(letIn) === 1) setImmediate(() => this.open());
  }
  private open(): void {
    const [letIn] = this.waiting;
    letIn();
    this.waiting.shift();
    if (this.waiting.length) setImmediate(() => this.open());
  }
}

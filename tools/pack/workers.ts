import { type ChildProcess, fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import type { Entry, Job, Plan } from './plan';

export interface Answer {
  sources?: Plan[];
  entries?: Entry[];
  error?: string;
}

interface Waiting extends Job {
  answer(answer: Answer): void;
}

/**
 * Milliseconds until one more process helps with a module. It has to read that first, which may take longer than the
 * rest.
 */
const HELP_DELAY = 1000;
/** How many jobs may wait for each process before another one starts at once. */
const MOST_WAITING = 5;

/** Processes that do the jobs: one after a small change, and in the end one on each core when much is to do. */
export class Workers {
  /** All processes, with the modules that each has read. */
  private all = new Map<ChildProcess, Set<string>>();
  private idle = new Set<ChildProcess>();
  private waiting: Waiting[] = [];
  /** Modules that a process reads or has read, and those that one has read. */
  private begun = new Set<string>();
  private read = new Set<string>();
  private helper?: NodeJS.Timeout;

  do(job: Job): Promise<Answer> {
    return new Promise((answer) => {
      this.waiting.push({ ...job, answer });
      this.helper ??= setInterval(() => this.help(), HELP_DELAY);
      if (this.waiting.length > this.all.size * MOST_WAITING && this.all.size < availableParallelism()) this.start();
      for (const worker of this.idle) this.giveJob(worker);
    });
  }

  end(): void {
    clearInterval(this.helper);
    for (const worker of this.all.keys()) worker.disconnect();
  }

  private help(): void {
    if (!this.waiting.length) return;
    const [free] = this.idle;
    if (free) this.giveJob(free, true);
    else if (this.all.size < availableParallelism()) this.start();
  }

  private start(): void {
    const worker = fork(fileURLToPath(new URL('./worker.ts', import.meta.url)), { execArgv: ['--import', 'tsx'] });
    this.all.set(worker, new Set());
    this.giveJob(worker, true);
  }

  /**
   * Gives a process a job: first of a module that it has read, then of one that nobody has; a helper takes what others
   * have read.
   */
  private giveJob(worker: ChildProcess, helps = false): void {
    const known = this.all.get(worker)!;
    const choices = [known, { has: (module: string) => !this.begun.has(module) }, ...(helps ? [this.read] : [])];
    const next = choices.map((choice) => this.waiting.find(({ module }) => choice.has(module))).find(Boolean);
    if (!next) {
      this.idle.add(worker);
      return;
    }
    this.idle.delete(worker);
    this.waiting.splice(this.waiting.indexOf(next), 1);
    const { answer, ...job } = next;
    known.add(job.module);
    this.begun.add(job.module);
    const ended = () => {
      this.all.delete(worker);
      this.begun.delete(job.module);
      answer({ error: 'its process ended' });
      if (this.waiting.length) this.start();
    };
    worker.once('exit', ended);
    worker.once('message', (message) => {
      worker.off('exit', ended);
      this.read.add(job.module);
      answer(message as Answer);
      this.giveJob(worker);
    });
    worker.send(job);
  }
}

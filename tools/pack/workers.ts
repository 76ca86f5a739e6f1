import { type ChildProcess, fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import type { Entry, Job, Plan } from './plan';

interface Answer {
  sources?: Plan[];
  entries?: Entry[];
  error?: string;
}

interface Waiting extends Job {
  answer(answer: Answer): void;
}

/**
 * Milliseconds until another process helps with a module. It has to load the module first, which may take longer than
 * the remaining jobs.
 */
const HELP_DELAY = 1000;
/** How many jobs may wait for each process. If there are more, another process starts at once. */
const MOST_WAITING = 5;

/**
 * Processes that do the jobs. A small change needs only one of them. If there is much to do, there is one for each
 * core.
 */
export class Workers {
  /** All processes, with the modules that each has loaded. */
  private all = new Map<ChildProcess, Set<string>>();
  private idle = new Set<ChildProcess>();
  private waiting: Waiting[] = [];
  /** `begun` are modules that a process loads or has loaded. `read` are those that are loaded. */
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
   * Gives a process its next job. Modules that it has loaded come first, then those that nobody has begun. With `helps`
   * it may also take a module that another process has loaded.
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

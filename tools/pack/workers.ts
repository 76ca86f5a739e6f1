import { type ChildProcess, fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { fileURLToPath } from 'node:url';
import type { Entry, Job } from './plan';

export interface Answer {
  sources?: { name: string; sources: string[] }[];
  entries?: Entry[];
  error?: string;
}

/** Processes that do the jobs, one on each core; they start when there is something to do. */
export class Workers {
  private all: ChildProcess[] = [];
  private idle: ChildProcess[] = [];
  private waiting: ((worker: ChildProcess) => void)[] = [];

  async do(job: Job): Promise<Answer> {
    const worker = await this.take();
    const answer = await new Promise<Answer>((resolve) => {
      const ended = () => {
        this.all = this.all.filter((one) => one !== worker);
        resolve({ error: 'its process ended' });
      };
      worker.once('exit', ended);
      worker.once('message', (message) => {
        worker.off('exit', ended);
        resolve(message as Answer);
      });
      worker.send(job);
    });
    const next = this.waiting.shift();
    const free = this.all.includes(worker);
    if (next) next(free ? worker : this.start());
    else if (free) this.idle.push(worker);
    return answer;
  }

  end(): void {
    for (const worker of this.all) worker.disconnect();
  }

  private take(): Promise<ChildProcess> | ChildProcess {
    const free = this.idle.pop();
    if (free) return free;
    if (this.all.length === availableParallelism()) return new Promise((resolve) => this.waiting.push(resolve));
    return this.start();
  }

  private start(): ChildProcess {
    const worker = fork(fileURLToPath(new URL('./worker.ts', import.meta.url)), { execArgv: ['--import', 'tsx'] });
    this.all.push(worker);
    return worker;
  }
}

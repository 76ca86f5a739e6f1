import { DefaultReporter } from 'vitest/node';

const MOST_LINES = 20;

/**
 * Prints what the client has logged in failed tests at the end, with one line for each message. So the test's own
 * message comes first.
 */
export default class Reporter extends DefaultReporter {
  private logs = new Map<string, string[]>();

  override onUserConsoleLog(...[log, state]: Parameters<DefaultReporter['onUserConsoleLog']>): void {
    if (state !== 'failed') {
      super.onUserConsoleLog(log, state);
      return;
    }
    const task = this.ctx.state.idMap.get(log.taskId ?? '');
    const lines = this.logs.get(task?.name ?? '') ?? [];
    const [first, ...more] = log.content.trimEnd().split('\n');
    this.logs.set(task?.name ?? '', [...lines, `  ${first.slice(0, 160)}${more.length ? ' …' : ''}`]);
  }

  override onTestRunEnd(...run: Parameters<DefaultReporter['onTestRunEnd']>): void {
    super.onTestRunEnd(...run);
    for (const [test, lines] of this.logs) this.log(`Logged in "${test}":\n${lines.slice(-MOST_LINES).join('\n')}\n`);
    this.logs.clear();
  }
}

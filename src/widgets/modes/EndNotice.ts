import { timeLeft } from '../../core/time/countdown';
import { TimerUtil } from '../../core/time/TimerUtil';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { GetGameTishiPanel } from '../log/GetGameTishiPanel';

/**
 * Tells the player that something has finished, such as a trip. It stays quiet in fights, and while the player sees the
 * window anyway.
 */
export class EndNotice {
  private end = 0;

  /** `kind` is the kind of news, and `window` the window that it is about. */
  constructor(
    private kind: number,
    private window: string,
  ) {}

  /** Waits until `end` and then shows the notice. If `end` is over already, nothing is shown. */
  wait(end: number): void {
    this.end = end;
    if (timeLeft(end) > 0) TimerUtil.addFun(this.second);
    else TimerUtil.delFun(this.second);
  }

  private second = (): void => {
    if (timeLeft(this.end) > 0) return;
    TimerUtil.delFun(this.second);
    const isBusy = SceneManager.instance.isFighting || UIManager.instance.hasModule(this.window);
    if (!isBusy) GetGameTishiPanel.instance.show(0, this.kind);
  };
}

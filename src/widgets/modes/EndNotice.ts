import { SCENE_ID_WAR } from '../../core/constants';
import { timeLeft } from '../../core/time/countdown';
import { TimerUtil } from '../../core/time/TimerUtil';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { GetGameTishiPanel } from '../log/GetGameTishiPanel';

/** Calls the player back when something is done that goes on by itself: not in a fight, nor where it is seen anyway. */
export class EndNotice {
  private end = 0;

  /** The kind of news, and the window that it is about. */
  constructor(
    private kind: number,
    private window: string,
  ) {}

  /** Waits for the end, and tells of it. What is over, or was never begun, is not told of. */
  wait(end: number): void {
    this.end = end;
    if (timeLeft(end) > 0) TimerUtil.addFun(this.second);
    else TimerUtil.delFun(this.second);
  }

  private second = (): void => {
    if (timeLeft(this.end) > 0) return;
    TimerUtil.delFun(this.second);
    const isBusy = SceneManager.instance.nowSceneId === SCENE_ID_WAR || UIManager.instance.hasModule(this.window);
    if (!isBusy) GetGameTishiPanel.instance.show(0, this.kind);
  };
}

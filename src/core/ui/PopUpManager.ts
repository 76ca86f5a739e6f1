import { clock } from '../../engine/clock';
import { single } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { Common } from '../Common';
import { SCENE_ID_LOGIN, SCENE_ID_WAR } from '../constants';
import { fromFeatures } from '../feature';
import { Dialog } from './Dialog';
import { LoadManager } from './LoadManager';
import { SceneManager } from './SceneManager';
import { type UIComponent, UIPanel } from './UIComponent';
import { UIPop } from './UIPop';

/**
 * Milliseconds between two checks whether the player is free for a popup. `CALM_CHECKS` checks in a row must say so, as
 * lessons of the tutorial begin a little late.
 */
const CHECK_INTERVAL = 300;
const CALM_CHECKS = 2;

/** Shows the popups that have an id. It also lets popups that open by themselves wait for their turn. */
export class PopUpManager {
  static get instance(): PopUpManager {
    return single(PopUpManager);
  }

  private popUpList = new Map<string, UIComponent>();
  /** Functions that wait to show something. The same function can wait only once. */
  private waiting = new Set<() => void>();
  private calm = 0;
  private timer = 0;

  showPopUp(id: string): void {
    const known = this.popUpList.get(id);
    if (known) {
      this.attach(known);
      return;
    }
    const make = fromFeatures('popups', id);
    if (make) LoadManager.instance.loadViews(id, () => this.build(id, make));
  }

  private build(id: string, make: () => UIComponent | undefined): void {
    const popup = make();
    if (!popup) return;
    this.popUpList.set(id, popup);
    popup.once('destroyed', () => this.popUpList.delete(id));
    LoadManager.instance.loadGroup(id, () => this.attach(popup));
  }

  hidePopUp(id: string): void {
    this.popUpList.get(id)?.hide();
  }

  /** Whether a window or popup lies over the scene. Popups that open by themselves then wait. */
  get isBusy(): boolean {
    return this.hasPopup || !SceneManager.instance.sceneVisible;
  }
  /** Whether a popup lies over the scene and the windows. */
  get hasPopup(): boolean {
    const isOver = (panel: unknown) => (panel instanceof Dialog ? !panel.touchThrough : panel instanceof UIPanel);
    return Common.instance.popLayer.children.length > 0 || Stage.instance.children.some(isOver);
  }

  /** Shows news that the player hasn't asked for. They wait until the player has closed everything else. */
  showInTurn(show: () => void): void {
    if (!this.waiting.size) this.lookSoon();
    this.waiting.add(show);
  }

  /** Forgets news that still wait. The next login has its own. */
  forgetNews(): void {
    this.waiting.clear();
    clock.cancel(this.timer);
  }

  private look = (): void => {
    const isAway = [undefined, SCENE_ID_LOGIN, SCENE_ID_WAR].includes(SceneManager.instance.nowSceneId);
    this.calm = isAway || this.isBusy ? 0 : this.calm + 1;
    if (this.calm < CALM_CHECKS) {
      this.lookSoon();
      return;
    }
    this.calm = 0;
    const [show] = this.waiting;
    this.waiting.delete(show);
    if (this.waiting.size) this.lookSoon();
    show();
  };
  private lookSoon(): void {
    this.timer = clock.after(CHECK_INTERVAL, this.look);
  }

  private attach(popup: UIComponent): void {
    const { popLayer } = Common.instance;
    if (popup instanceof UIPop) popup.show();
    else {
      popLayer.addChild(popup);
      popup.create();
    }
    const share = popLayer.getChildByLabel('SharePop');
    if (share) popLayer.addChild(share);
  }
}

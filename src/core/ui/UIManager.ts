import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { fadePage } from '../anim/motion';
import { Common } from '../Common';
import { UI_ID_BOTTOM_UI, UI_ID_TOP_UI } from '../constants';
import { fromFeatures, mayEnter, tellFeatures } from '../feature';
import { SocketService } from '../net/SocketService';
import { Dialog } from './Dialog';
import { LoadManager } from './LoadManager';
import { UIComponent } from './UIComponent';
import { hidePopPanel } from './UIPop';

/** The bars that frame the screen: nothing that closes windows closes them, and the scene stays visible under them. */
const bars = [UI_ID_TOP_UI, UI_ID_BOTTOM_UI];

/** The scene that lies under all windows. */
interface Ground {
  showNowScene(): void;
  hideNowScene(): void;
  /** Back to the main scene from those beside it; tells whether it was one. */
  leaveScene(): boolean;
}

/** Opens the features' windows by id. A window is built once and kept; later requests show it again. */
export class UIManager {
  static get instance(): UIManager {
    return single(UIManager);
  }

  ground?: Ground;
  private uiList = new Map<string, UIComponent>();
  /** Windows that were asked for, and whose pictures are on their way. */
  private coming = new Set<string>();

  showUI(id: string): void {
    hidePopPanel();
    const entry = fromFeatures('windows', id);
    if (!mayEnter(entry?.gate) || entry?.isReady?.() === false) return;
    if (entry?.forgetsPlayers) tellFeatures('forgetPlayers');
    const known = this.uiList.get(id);
    if (known) {
      this.attach(id, known);
      return;
    }
    fromFeatures('actions', id)?.();
    if (!entry) return;
    // The bars stand on the first screen, which doesn't wait for the code of windows.
    if (bars.includes(id)) this.build(id, entry.view);
    else LoadManager.instance.loadViews(id, () => this.build(id, entry.view));
  }

  private build(id: string, view: () => UIComponent): void {
    const window = view();
    // The window is known before its pictures are there: a second call meanwhile shows it at once.
    this.uiList.set(id, window);
    this.coming.add(id);
    window.once('destroyed', () => {
      this.uiList.delete(id);
      this.coming.delete(id);
      resources.releaseGroup(id);
    });
    const open = () => {
      this.coming.delete(id);
      if (!window.parent) this.attach(id, window);
    };
    LoadManager.instance.loadGroup(id, open, !bars.includes(id));
  }

  hideUI(id: string): void {
    const window = this.uiList.get(id);
    if (!window) return;
    window.hide();
    this.ground?.showNowScene();
  }

  hideAll(): void {
    for (const id of [...this.uiList.keys()]) if (!bars.includes(id)) this.hideUI(id);
  }

  windowOf(id: string): UIComponent | undefined {
    return this.uiList.get(id);
  }

  /** Whether the window is shown. */
  hasModule(id: string): boolean {
    return !!this.uiList.get(id)?.parent;
  }

  /** The window that lies above all others. */
  get top(): string | undefined {
    const depth = (id: string): number => this.uiList.get(id)?.parent?.getChildIndex(this.uiList.get(id)!) ?? -1;
    const shown = [...this.uiList.keys()].filter((id) => !bars.includes(id) && this.hasModule(id));
    return shown.sort((a, b) => depth(b) - depth(a))[0];
  }

  /** Whether a window is about to open: it may take the place of one that is gone already. */
  get isOpening(): boolean {
    return this.coming.size > 0;
  }

  /** Whether any window is shown. */
  get hasWindow(): boolean {
    return [...this.uiList.keys()].some((id) => !bars.includes(id) && this.hasModule(id));
  }

  /**
   * The phone's back key: closes the uppermost thing and tells whether there was one. A lesson points into what is open:
   * then it only answers questions.
   */
  hasOtherModule(isTaught = false): boolean {
    const popup = this.popups.at(-1);
    if (isTaught && !isQuestion(popup)) return false;
    const hadPopup = hidePopPanel();
    if (popup) {
      popup.pressBack();
      return true;
    }
    if (hadPopup) return true;
    if (this.hasWindow) {
      this.hideAll();
      return true;
    }
    return !!this.ground?.leaveScene();
  }

  /** Clears the screen of popups, so that a window can open. Questions stay until they are answered. */
  defList(): void {
    hidePopPanel();
    for (const popup of this.popups) if (!isQuestion(popup)) popup.removeFromParent();
  }

  private attach(id: string, window: UIComponent): void {
    void resources.wakeGroup(id);
    if (!bars.includes(id) && !window.parent) fadePage(window);
    // Requests that read for an open window are kept while any window is open, so that they can be read again.
    if (!this.hasWindow) SocketService.instance.forgetReadings();
    Common.instance.uiLayer.addChild(window);
    if (!bars.includes(id)) this.ground?.hideNowScene();
    window.create();
    if (!bars.includes(id) && fromFeatures('windows', id)?.bottomBar !== false) this.showUI(UI_ID_BOTTOM_UI);
  }

  /** Whether something stands above the windows. */
  get hasPopup(): boolean {
    return Common.instance.popLayer.children.length > 0 || this.popups.length > 0;
  }

  /** All popups, from the lowest to the uppermost. */
  private get popups(): UIComponent[] {
    return Stage.instance.children.filter((panel) => panel instanceof UIComponent && panel.isPopup) as UIComponent[];
  }
}

const isQuestion = (popup?: UIComponent): boolean => popup instanceof Dialog && popup.isQuestion;

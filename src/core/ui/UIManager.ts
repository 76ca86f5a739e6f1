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

/** The top bar and the bottom bar. They stay when all windows close, and they don't hide the scene. */
const bars = [UI_ID_TOP_UI, UI_ID_BOTTOM_UI];

/** The part of the scene manager that windows need. It shows and hides the scene below them. */
interface Ground {
  showNowScene(): void;
  hideNowScene(): void;
  /** Returns to the main screen from the city or the country. Returns false if the player was in neither. */
  leaveScene(): boolean;
}

/** Opens windows by their id. Each window is made once and then kept. */
export class UIManager {
  static get instance(): UIManager {
    return single(UIManager);
  }

  ground?: Ground;
  private uiList = new Map<string, UIComponent>();
  /** Windows that wait for their pictures before they open. */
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
    // The bars belong to the first screen, so their code is already loaded.
    if (bars.includes(id)) this.build(id, entry.view);
    else LoadManager.instance.loadViews(id, () => this.build(id, entry.view));
  }

  private build(id: string, view: () => UIComponent): void {
    const window = view();
    // The window is registered before its pictures are loaded. A second request then shows it at once.
    this.uiList.set(id, window);
    this.coming.add(id);
    window.once('destroyed', () => {
      this.uiList.delete(id);
      this.coming.delete(id);
      resources.release(id);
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

  /** Whether the window is open. */
  hasModule(id: string): boolean {
    return !!this.uiList.get(id)?.parent;
  }

  /** Id of the window above all others. */
  get top(): string | undefined {
    const depth = (id: string): number => this.uiList.get(id)?.parent?.getChildIndex(this.uiList.get(id)!) ?? -1;
    const shown = [...this.uiList.keys()].filter((id) => !bars.includes(id) && this.hasModule(id));
    return shown.sort((a, b) => depth(b) - depth(a))[0];
  }

  /** Whether a window is about to open. */
  get isOpening(): boolean {
    return this.coming.size > 0;
  }

  get hasWindow(): boolean {
    return [...this.uiList.keys()].some((id) => !bars.includes(id) && this.hasModule(id));
  }

  /**
   * Handles the phone's back key. It closes the topmost popup, or else all windows. Returns whether it has closed
   * anything.
   */
  hasOtherModule(): boolean {
    const popup = this.popups.at(-1);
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

  /** Closes all popups, so that a window can open. Questions stay until the player answers them. */
  defList(): void {
    hidePopPanel();
    for (const popup of this.popups) if (!isQuestion(popup)) popup.removeFromParent();
  }

  private attach(id: string, window: UIComponent): void {
    // The files may be there while their pictures sleep.
    if (resources.hasCome(id)) void resources.load(id);
    if (!bars.includes(id) && !window.parent) fadePage();
    // The requests for data of open windows are kept while any window is open, so that they can be repeated.
    if (!this.hasWindow) SocketService.instance.forgetReadings();
    Common.instance.uiLayer.addChild(window);
    if (!bars.includes(id)) this.ground?.hideNowScene();
    window.create();
    if (!bars.includes(id) && fromFeatures('windows', id)?.bottomBar !== false) this.showUI(UI_ID_BOTTOM_UI);
  }

  /** All popups on the stage, from the lowest to the topmost. */
  private get popups(): UIComponent[] {
    return Stage.instance.children.filter((panel) => panel instanceof UIComponent && panel.isPopup) as UIComponent[];
  }
}

const isQuestion = (popup?: UIComponent): boolean => popup instanceof Dialog && popup.isQuestion;

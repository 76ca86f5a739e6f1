import { fromFeatures } from '../core/feature';
import { PopUpManager } from '../core/ui/PopUpManager';
import { SceneManager } from '../core/ui/SceneManager';
import { UIManager } from '../core/ui/UIManager';
import { ShownTab } from './TabRender';

/** Follows links from tables, such as "1,216,2". They name the kind of place, its id and a tab. */
export class GuideManager {
  static show(link: string): void {
    const [kind, id, tab] = link.split(',');
    if (kind === '0') SceneManager.instance.showScene(id);
    else if (kind === '1') {
      // Only windows have tabs. Others, such as the chat, open over a window that keeps its tab.
      if (!fromFeatures('actions', id)) ShownTab.instance.curIdx = Number(tab) || 0;
      UIManager.instance.showUI(id);
    } else if (kind === '2') PopUpManager.instance.showPopUp(id);
  }

  static leads(link: string): boolean {
    const [kind, id] = link.split(',');
    const places =
      ({ 0: ['scenes'], 1: ['windows', 'actions'], 2: ['popups'] } as const)[kind as '0' | '1' | '2'] ?? [];
    return places.some((table) => fromFeatures(table, id));
  }
}

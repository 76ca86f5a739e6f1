import { single } from '../../engine/single';
import { Common } from '../Common';
import { fromFeatures } from '../feature';
import { LoadManager } from './LoadManager';
import type { UIComponent } from './UIComponent';
import { UIPop } from './UIPop';

/** The few popups that have an id. */
export class PopUpManager {
  static get instance(): PopUpManager {
    return single(PopUpManager);
  }

  private popUpList = new Map<string, UIComponent>();

  showPopUp(id: string): void {
    const known = this.popUpList.get(id);
    if (known) {
      this.attach(known);
      return;
    }
    const popup = fromFeatures('popups', id)?.();
    if (!popup) return;
    this.popUpList.set(id, popup);
    popup.once('destroyed', () => this.popUpList.delete(id));
    LoadManager.instance.loadGroup(id, () => this.attach(popup));
  }

  hidePopUp(id: string): void {
    this.popUpList.get(id)?.hide();
  }

  /** Hides every modal popup of a layer. */
  hidePopPanel(layer = Common.instance.popLayer): void {
    for (const popup of [...layer.children]) if (popup instanceof UIPop) popup.hide();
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

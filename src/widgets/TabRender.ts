import { isOpen } from '../core/feature';
import { getLanguage } from '../core/text/LanguageManager';
import { ListRenderer } from '../core/ui/ListRenderer';
import { redDot } from '../core/ui/style';
import { button, image } from '../engine/kit';
import { single } from '../engine/single';
import { skin, skinned } from '../engine/skin';

export interface TabRecord {
  idx: number;
  /** Text id of the label. */
  txt: string;
  /** Function that has to be open. */
  fun?: number;
}

/** The chosen tab of the window that is shown; who opens a window on a tab sets it before. */
export class ShownTab {
  static get instance(): ShownTab {
    return single(ShownTab);
  }
  curIdx = 0;
}

const whole = { kind: 'tab', percentWidth: 100, percentHeight: 100 } as const;

export const TabRenderSkin = skin(
  'TabRenderSkin',
  { width: 118, height: 64 },
  button('btn', whole),
  button('btn0', whole, image({ source: 'kit_json.lock', right: 6, top: 4, width: 22, height: 26 })),
  redDot('pic1', { right: 4, top: 0 }),
);

/** A tab of a window. A locked one can be tapped too, and says then what opens it. */
export class TabRender extends skinned(ListRenderer<TabRecord>, TabRenderSkin) {
  /** Where the choice is kept that this tab belongs to. */
  protected get curIdx(): number {
    return ShownTab.instance.curIdx;
  }

  protected refresh(): void {
    this.show(false);
    this.btn.text = this.btn0.text = getLanguage(this.data.txt);
    this.showState();
  }

  /** Shows whether it is chosen, and whether it is open. */
  showState(): void {
    const { idx, fun } = this.data;
    this.btn.selected = this.btn0.selected = idx === this.curIdx;
    this.btn.visible = isOpen(fun);
    this.btn0.visible = !this.btn.visible;
  }

  /** Shows or hides the red dot. */
  show(noted: boolean): void {
    this.pic1.visible = noted;
  }
}

import { isOpen } from '../core/feature';
import { getLanguage } from '../core/text/LanguageManager';
import { ListRenderer } from '../core/ui/ListRenderer';
import { redDot } from '../core/ui/style';
import { button, image, label } from '../engine/kit';
import { single } from '../engine/single';
import { bundle, skin, skinned } from '../engine/skin';

export interface TabRecord {
  idx: number;
  /** Text id of the label; a place without one stays empty. */
  txt?: string;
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

const tab = () =>
  bundle(
    button('btn', whole),
    button('btn0', whole, image({ source: 'kit_json.lock', right: 6, top: 4, width: 22, height: 26 })),
    redDot('pic1', { right: 4, top: 0 }),
  );

export const TabRenderSkin = skin('TabRenderSkin', { width: 118, height: 64 }, tab());

/** A tab of a window. A locked one can be tapped too, and says then what opens it. */
export class TabRender extends skinned(ListRenderer<TabRecord>, TabRenderSkin) {
  /** Where the choice is kept that this tab belongs to. */
  protected get curIdx(): number {
    return ShownTab.instance.curIdx;
  }

  protected refresh(): void {
    this.show(false);
    this.showText(this.data.txt ? getLanguage(this.data.txt) : '');
    this.showState();
  }

  /** Shows whether it is chosen, and whether it is open. */
  showState(): void {
    const { idx, fun, txt } = this.data;
    this.btn.selected = this.btn0.selected = idx === this.curIdx;
    this.btn.visible = !!txt && isOpen(fun);
    this.btn0.visible = !!txt && !this.btn.visible;
  }

  protected showText(text: string): void {
    this.btn.text = this.btn0.text = text;
  }

  /** Shows or hides the red dot. */
  show(noted: boolean): void {
    this.pic1.visible = noted;
  }
}

export const TabRender1Skin = skin(
  'TabRender1Skin',
  { width: 118, height: 64 },
  tab(),
  label('nameLb', {
    look: 'tab',
    left: 8,
    right: 8,
    top: 0,
    bottom: 4,
    align: 'center',
    verticalAlign: 'middle',
    fit: true,
    touchEnabled: false,
  }),
);

/** Its name lies on it, in a colour that tells its state. */
export class TabRender1 extends skinned(TabRender, TabRender1Skin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    if (globalThis.isOrnPfWidth) this.scaleY = 0.9;
  }

  override showState(): void {
    super.showState();
    const isLocked = this.btn0.visible;
    const isDark = isLocked || this.btn.selected;
    const color = isLocked ? 0x000000 : isDark ? 0x300000 : 0xffffff;
    this.nameLb.setLooks({ color, strokeColor: isDark ? '#e9d4a4' : '#2a1608' });
  }

  protected override showText(text: string): void {
    this.nameLb.text = text;
  }
}

export const TabRender2Skin = skin('TabRender2Skin', { width: 150, height: 64 }, tab());

/** Wider, for windows with few tabs. */
export class TabRender2 extends skinned(TabRender, TabRender2Skin) {}

export const TabRender3Skin = skin('TabRender3Skin', { width: 136, height: 64 }, tab());

/** Between the two, also for popups. */
export class TabRender3 extends skinned(TabRender, TabRender3Skin) {}

import { come } from '../core/anim/motion';
import { isOpen, mayEnter } from '../core/feature';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { ListRenderer } from '../core/ui/ListRenderer';
import { filling, lacquer, redDot } from '../core/ui/style';
import { UIUtil } from '../core/util/UIUtil';
import { Button, type ButtonProps } from '../engine/button';
import { closest, TAP, type Touch } from '../engine/component';
import { button, label, list, row } from '../engine/kit';
import type { List } from '../engine/list';
import { single } from '../engine/single';
import { bundle, holder, part, skin, skinned, View } from '../engine/skin';

export interface TabRecord {
  idx: number;
  /** The id of a text, or the text itself. A tab without a text is an empty place. */
  txt?: number | string;
  /** The function that opens the tab. */
  fun?: number;
  /** The id of the message that tells why the tab can't be chosen yet. */
  early?: number;
}

/** The chosen tab of the open window. To open a window on a certain tab, set it before. */
export class ShownTab {
  static get instance(): ShownTab {
    return single(ShownTab);
  }
  curIdx = 0;
}

/** Alpha of tabs that can't be chosen yet. */
const PALE_ALPHA = 0.5;

/** Place of the bonus sign, between the left edge and the name. */
const BONUS = { x: 15, y: 27, scale: 0.42 };

class TabButton extends Button {
  /** Lets the paper of the chosen tab slide here from the tab that was chosen before. */
  comeFrom(x: number): void {
    come(this.picture, { x }, 140);
  }
}
const tabButton = holder<TabButton, ButtonProps>(TabButton);

const tab = (kind: 'tab' | 'word' = 'tab') => {
  const whole = { kind, percentWidth: 100, percentHeight: 100 };
  return bundle(
    tabButton('btn', whole),
    button('lockedBtn', { ...whole, locked: true }),
    // Words fill nearly the whole tab.
    redDot('dot', kind === 'word' ? { right: -2, top: -8 } : { right: 4, top: 0 }),
  );
};

const TabRenderSkin = skin('TabRenderSkin', { width: 118, height: 64 }, tab());

/** A tab of a window. A tap on a locked one tells what opens it. */
export class TabRender extends skinned(ListRenderer<TabRecord>, TabRenderSkin) {
  /** The chosen tab. Subclasses can take the choice from elsewhere. */
  protected get curIdx(): number {
    return ShownTab.instance.curIdx;
  }

  protected refresh(): void {
    this.show(false);
    this.showText(this.data.txt ? getLanguage(this.data.txt) : '');
    this.showState();
  }

  /** Shows whether the tab is chosen, and whether it is open. */
  showState(): void {
    const { idx, fun, txt, early } = this.data;
    this.btn.selected = this.lockedBtn.selected = idx === this.curIdx;
    this.btn.visible = !!txt && isOpen(fun);
    this.lockedBtn.visible = !!txt && !this.btn.visible;
    this.alpha = early ? PALE_ALPHA : 1;
  }

  protected showText(text: string): void {
    this.btn.text = this.lockedBtn.text = text;
  }

  /** Lets the paper of the chosen tab slide from one tab to another. */
  static turn(tabs: List, from: number, to: number): void {
    const [last, next] = [from, to].map((wanted) => tabs.cellsOf(TabRender).find(({ data }) => data.idx === wanted));
    if (last && next) next.btn.comeFrom(last.x - next.x);
  }

  /** Shows or hides the red dot. A locked tab has none. */
  show(noted: boolean): void {
    this.dot.visible = noted && isOpen(this.data.fun);
  }

  /** Shows a sign on the tab while its feature gives a bonus. Locked tabs have none. */
  showBonus(isOn: boolean): void {
    const clip = isOn && isOpen(this.data.fun) ? 'huodongAdd' : '';
    UIUtil.showMc(this, clip, { ...BONUS, name: 'bonus', animation: 'dianji' });
  }
}

const TabRender1Skin = skin(
  'TabRender1Skin',
  { width: 118, height: 64 },
  tab(),
  label('nameLb', {
    look: 'tab',
    ...filling(8, 4),
    touchEnabled: false,
  }),
);

/** A tab with its name on it. The colour of the name shows its state. */
export class TabRender1 extends skinned(TabRender, TabRender1Skin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    if (globalThis.isOrnPfWidth) this.scaleY = 0.9;
  }

  override showState(): void {
    super.showState();
    const isLocked = this.lockedBtn.visible;
    const isDark = isLocked || this.btn.selected;
    const color = isLocked ? 0x000000 : isDark ? 0x300000 : 0xffffff;
    this.nameLb.setLooks({ color, strokeColor: isDark ? '#e9d4a4' : '#2a1608' });
  }

  protected override showText(text: string): void {
    this.nameLb.text = text;
  }
}

const TabRender2Skin = skin('TabRender2Skin', { width: 150, height: 64 }, tab());

/** A wider tab, for windows with few tabs. */
export class TabRender2 extends skinned(TabRender, TabRender2Skin) {}

const TabRender3Skin = skin('TabRender3Skin', { width: 136, height: 64 }, tab());

/** A tab of medium width, also for popups. */
export class TabRender3 extends skinned(TabRender, TabRender3Skin) {}

const WordTabSkin = skin('WordTabSkin', { width: 118, height: 48 }, tab('word'));

/** A tab that is only a text. */
class WordTab extends skinned(TabRender, WordTabSkin) {
  protected override get curIdx(): number {
    return closest(this, TabStrip)?.curIdx ?? 0;
  }
}

const TabStripSkin = skin(
  'TabStripSkin',
  { width: 616, height: 60, touchThrough: true },
  lacquer({ left: 0, right: 0, top: 0, bottom: 0 }),
  list('list', { x: 8, y: 6, layout: row({ hgap: 0 }), itemRenderer: () => WordTab }),
);

/**
 * A strip of texts to choose from, for panels and popups: `tabStrip('tabList', { x: 12, y: 108 })`, `this.tabList.tabs
 * = […]`. It emits 'choose' when the player chooses another text.
 */
export class TabStrip extends skinned(View, TabStripSkin) {
  private chosen = 0;

  protected override childrenCreated(): void {
    this.list.on(TAP, ({ target }: Touch) => {
      const tab = closest(target, TabRender)?.data;
      if (tab?.early) ErrorCode.addCode(tab.early);
      if (!tab || tab.early || tab.idx === this.chosen || !mayEnter(tab.fun)) return;
      const last = this.chosen;
      this.curIdx = tab.idx;
      TabRender.turn(this.list, last, tab.idx);
      this.emit('choose', tab.idx);
    });
  }

  /** Sets the tabs. They share the width of the strip. */
  set tabs(tabs: TabRecord[]) {
    this.list.dataProvider = tabs;
    for (const cell of this.cells) cell.width = (this.width - 16) / tabs.length;
    this.list.arrange();
  }
  get cells(): TabRender[] {
    return this.list.cellsOf(TabRender);
  }

  get curIdx(): number {
    return this.chosen;
  }
  set curIdx(idx: number) {
    this.chosen = idx;
    for (const cell of this.cells) cell.showState();
  }
}
export const tabStrip = part(TabStrip);
